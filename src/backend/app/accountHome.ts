/*
 * Creates the account home repository once, on an HTTP client with the shared session options.
 */
import { clientOptions } from '@/backend/app/session';
import { createHttpClient } from '@/backend/client/http';
import { createAccountHomeRepository } from '@/backend/repositories/accountHome';

export const mobileAccountHome = createAccountHomeRepository(createHttpClient(clientOptions));
