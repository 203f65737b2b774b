/*
 * Puts the cart behind the account gate, which is also told to wait for the cart. Until then a
 * loading page is shown, with an action that leads home.
 */
import { GatedPage } from '@/features/auth/AccountGate';
import { CartContentsScreen } from '@/features/cart/CartContentsScreen';
import { FlowFeedback } from '@/ui/commerce/FlowFeedback';
import { openPage } from '@/ui/navigation/openPage';

export const CartScreen = () => (
  <GatedPage
    nextPath="/cart"
    waitForCart
    loadingFallback={
      <FlowFeedback
        page="Shopping Cart"
        status="Loading"
        title="Loading your cart"
        description="Checking saved items, current prices and availability."
        busy
        onAction={() => openPage('/')}
      />
    }
  >
    <CartContentsScreen />
  </GatedPage>
);
