/*
 * Provides the full-page states that stand in for the checkout form while there is nothing to
 * edit: loading, a failed cart, an order being placed, a draft being removed and an empty
 * selection. None of them reads a store or decides when it is shown; that is up to the caller.
 * Three hand their words to FlowFeedback, and the other two draw their own centred layout.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import { checkoutCopy } from '@/features/checkout/copy';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Action, LinkButton } from '@/ui/commerce/controls';
import { FlowFeedback } from '@/ui/commerce/FlowFeedback';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { useTexts } from '@/ui/hooks/useTexts';
import { goBack, leaveTo, openPage } from '@/ui/navigation/openPage';

/**
 * The customer may leave while the items load, so the action goes back, unlike the one in
 * Submitting.
 */
export function Preparing() {
  const { title } = useTexts(checkoutCopy);
  return (
    <FlowFeedback
      page={title}
      status="Loading"
      title="Preparing your order"
      description="Loading the items and saved selections from your cart."
      busy
      onAction={goBack}
    />
  );
}

/** Without this, a customer with a bad connection would see an empty cart. */
export function CartFailed({ error, onRetry }: { error: string; onRetry: () => void }) {
  const { title } = useTexts(checkoutCopy);
  // The error is shown as the caller words it. The action tries again, and the back button is a
  // separate way out for when retrying doesn't help.
  return (
    <FlowFeedback
      page={title}
      status="Needs attention"
      title="Could not load your cart"
      description={error}
      action="Try again"
      onAction={onRetry}
      onBack={goBack}
    />
  );
}

/** Its back button does nothing, because the order is being placed. */
export function Submitting() {
  const { title } = useTexts(checkoutCopy);
  return (
    <FlowFeedback
      page={title}
      status="Submitting"
      title="Submitting your order"
      description="Saving your items, service choices, notes and final order amount."
      busy
      onAction={() => {}}
    />
  );
}

/** Shown until another customer's draft has been removed. */
export function Restoring() {
  // The text below is a polite live region, so a screen reader announces it without interrupting
  // what it is saying.
  const text = useTexts(TEXTS);
  return (
    <View style={[ui.page, styles.centre]}>
      <Text accessibilityLiveRegion="polite" style={ui.muted}>
        {text.restoring}
      </Text>
    </View>
  );
}

export function NothingSelected() {
  const text = useTexts(TEXTS);
  // The title and both button labels come from the copy shared by the checkout; only the words for
  // the empty state are local.
  const { title, returnToCart, orders } = useTexts(checkoutCopy);
  return (
    <View style={checkoutLayout.page}>
      <CommerceHeader title={title} titleStyle={headerTitle} />
      <View style={styles.centre}>
        <FeatherIcon name="package" size={44} color={commerceColors.muted} />
        <Text role="heading" style={ui.heading}>
          {text.emptyTitle}
        </Text>
        <Text style={[ui.muted, styles.words]}>{text.emptyDescription}</Text>
        <Action label={returnToCart} onPress={() => leaveTo('/cart')} />
        {/* perhaps the customer has ordered them on another phone */}
        <LinkButton label={orders} onPress={() => openPage('/orders')} />
      </View>
    </View>
  );
}

/**
 * Exported and kept out of the stylesheet below, so that another header can use the same title
 * size.
 */
export const headerTitle = { fontSize: 20, lineHeight: 28 };

const TEXTS = texts({
  restoring: ['RESTORING ACCOUNT…', '正在恢复账户…'],
  emptyTitle: ['No selected items', '未选择商品'],
  emptyDescription: [
    'Select at least one cart item before confirming your purchase.',
    '请先在购物车选择至少一件商品，再确认购买。',
  ],
});

/**
 * `centre` serves both Restoring and NothingSelected. Its `flex: 1` fills the whole page in the
 * first and the space left under the header in the second.
 */
const styles = StyleSheet.create({
  centre: { flex: 1, padding: 32, gap: 16, alignItems: 'center', justifyContent: 'center' },
  words: { textAlign: 'center' },
});
