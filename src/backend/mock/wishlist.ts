import { createCommerceRepository } from '@/backend/mock/commerce';
import { createDatabase } from '@/backend/mock/database';
import { waitForLatency } from '@/backend/mock/frame';

/** The backend stores no wishlist, so this part of the in-memory shop is always used. */
export const wishlist = createCommerceRepository(createDatabase(), () => waitForLatency(180));
