/*
 * Creates the screenshot sharing repository once, on its own HTTP client with the shared session
 * options.
 */
import { clientOptions } from '@/backend/app/session';
import { createHttpClient } from '@/backend/client/http';
import { createScreenshotSharingRepository } from '@/backend/repositories/screenshotSharing';

export const mobileScreenshotSharing = createScreenshotSharingRepository(createHttpClient(clientOptions));
