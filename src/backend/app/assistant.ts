/*
 * Creates the assistant's repository once, on a client that shares the session's options.
 */
import { clientOptions } from '@/backend/app/session';
import { createHttpClient } from '@/backend/client/http';
import { createAiRepository } from '@/backend/repositories/assistant';

export const mobileAiRepository = createAiRepository(createHttpClient(clientOptions));
