/*
 * Lays out the checkout's content from state that the parent passes in, and holds nothing itself
 * but two refs for scrolling. Most presses don't edit anything here: they put a layer into the
 * page's state, and the parent draws the sheet for it. Failed services and failed edits are
 * reported above the lines, each with its own retry, while the error of the page comes at the very
 * end.
 */
import { useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, Text, View, type ViewInstance } from 'react-native';
import { texts } from '@/core/rules/texts';
import { CheckoutItems } from '@/features/checkout/CheckoutItems';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import type { CheckoutPage, CheckoutPageState, Layer } from '@/features/checkout/checkoutPage';
import { checkoutCopy } from '@/features/checkout/copy';
import { DeliveryCard } from '@/features/checkout/DeliveryCard';
import { SummaryCard } from '@/features/checkout/SummaryCard';
import { TermsCard } from '@/features/checkout/TermsCard';
import type { useCheckoutEdits } from '@/features/checkout/useCheckoutEdits';
import type { Checkout } from '@/features/checkout/useCheckoutPage';
import type { Order } from '@/features/checkout/useOrder';
import { PaymentGuaranteeCard } from '@/features/payments/PaymentGuaranteeCard';
import { Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  page: CheckoutPage;
  order: Order;
  edits: ReturnType<typeof useCheckoutEdits>;
  delivery: Checkout['delivery'];
  isEditing: boolean;
  /**
   * A key of checkoutCopy. The parent leaves it out when the dock already explains the failure,
   * but still passes message.
   */
  error: CheckoutPageState['error'];
  message: CheckoutPageState['message'];
  /**
   * When false, DeliveryCard gets no onSave, so the address layer can't be opened from it.
   */
  hasAddressBook: boolean;
};

/** The scrolling part: lines, delivery address, amounts and terms. */
export function CheckoutBody({ page, order, edits, delivery, isEditing, error, message, hasAddressBook }: Props) {
  const text = useTexts(TEXTS);
  const copy = useTexts(checkoutCopy);
  // toReview becomes the line of the services layer, so the notice near the end leads straight to
  // the choices of that line.
  const { services, toReview } = order;
  // The state has room for one layer, so opening one takes the place of another.
  const open = (layer: Layer) => page.show({ layer });
  /** Choices that could not be loaded must not be overwritten. */
  const change = (layer: Layer) => {
    // After a failed load, presses on services and notes do nothing, and the notice with
    // edits.retry is the way on. Coupons, address and terms call open directly and still work.
    if (!edits.failed) open(layer);
  };
  const scroller = useRef<ScrollViewInstance>(null);
  const content = useRef<ViewInstance>(null);
  // Scrolls to a part that DeliveryCard hands over. Its position is measured against the content
  // and not the window, so the result is the scroll offset itself, however far the page is
  // scrolled already. The 16 leave a gap above the part: one at 300 scrolls to 284.
  const reveal = (part: ViewInstance) => {
    if (content.current) part.measureLayout(content.current, (_x, y) => scroller.current?.scrollTo({ y: y - 16 }));
  };
  return (
    <ScrollView ref={scroller} keyboardShouldPersistTaps="handled">
      <View ref={content} style={[checkoutLayout.content, styles.end]}>
        {services.failed && <Notice message={text.servicesFailed} retryLabel={text.reloadServices} onRetry={services.retry} />}
        {edits.failed && <Notice message={text.editsFailed} retryLabel={copy.retry} onRetry={edits.retry} />}
        <CheckoutItems
          lines={order.shownLines}
          services={order.catalogue}
          loading={services.loading}
          selections={edits.services}
          notes={order.notes}
          onViewServices={(line, serviceId) => change({ kind: 'services', line, serviceId })}
          onEditNote={(line) => change({ kind: 'note', line })}
        />
        <DeliveryCard
          page={page}
          delivery={delivery}
          isEditing={isEditing}
          onReveal={reveal}
          onSave={hasAddressBook ? () => open({ kind: 'address' }) : undefined}
        />
        <SummaryCard
          amounts={order.amounts}
          currency={order.currency}
          count={order.count}
          couponCode={order.couponCode}
          isCouponUnusable={order.isCouponUnusable}
          onCoupon={() => open({ kind: 'coupons' })}
        />
        {toReview && (
          <Notice
            message={text.servicesChanged}
            retryLabel={copy.retry}
            onRetry={() => change({ kind: 'services', line: toReview })}
          />
        )}
        <PaymentGuaranteeCard />
        <TermsCard onOpen={() => open({ kind: 'terms' })} />
        {error && (
          // the message above the dock is read aloud already, and can have the same words
          <Text role="alert" accessibilityLiveRegion={error === message ? 'none' : 'polite'} style={styles.error}>
            {copy[error]}
          </Text>
        )}
      </View>
    </ScrollView>
  );
}

/**
 * The place in a pair decides the language, English first and Chinese second, so the two can't be
 * swapped.
 */
const TEXTS = texts({
  servicesFailed: ['Inspection services could not be loaded. Retry before paying.', '检查服务加载失败，请重试后再付款。'],
  reloadServices: ['Reload services', '重新加载服务'],
  editsFailed: ['Could not restore your checkout draft. Try again.', '备注与服务草稿读取失败，请重试。'],
  servicesChanged: [
    'Services or quantity limits have changed. Review and confirm your selections.',
    '服务目录或数量已更新，请重新确认所选服务。',
  ],
});

/**
 * The shared body style is spread first, so that the danger colour wins over a colour it may set.
 */
const styles = StyleSheet.create({
  end: { paddingBottom: 24 },
  error: { ...ui.body, paddingHorizontal: 16, color: commerceColors.danger },
});
