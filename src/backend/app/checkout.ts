import { createCheckoutStore } from '@/core/state/checkoutDraft';
import { mobileStorage } from '@/core/state/privacy';

export const mobileCheckoutStore = createCheckoutStore(mobileStorage);
