/*
 * The path given to gated also names link, in square brackets.
 */
import { gated } from '@/features/auth/gated';
import { BuyForMeScreen } from '@/features/procurement/request/BuyForMeScreen';

export default gated('/buy-for-me[?link]', BuyForMeScreen);
