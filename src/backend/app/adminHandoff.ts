/*
 * Creates the admin handoff repository once; its client takes address and token from
 * clientOptions.
 */
import { clientOptions } from '@/backend/app/session';
import { createHttpClient } from '@/backend/client/http';
import { createAdminHandoffRepository } from '@/backend/repositories/adminHandoff';

export const mobileAdminHandoff = createAdminHandoffRepository(createHttpClient(clientOptions));
