import { createCommerceRepository } from '@/backend/mock/commerce';
import { createDatabase } from '@/backend/mock/database';
import { waitForLatency } from '@/backend/mock/frame';

/** The one part of the shop in memory that serves beside the backend, which keeps no wishes. */
export const wishlist = createCommerceRepository(createDatabase(), () => waitForLatency(180));
