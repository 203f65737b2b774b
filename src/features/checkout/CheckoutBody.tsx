import { useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, Text, View, type ViewInstance } from 'react-native';
import { texts } from '@/core/rules/texts';
import { CheckoutItems } from '@/features/checkout/CheckoutItems';
import type { Layer } from '@/features/checkout/CheckoutLayers';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import { checkoutCopy } from '@/features/checkout/copy';
import { DeliveryCard } from '@/features/checkout/DeliveryCard';
import { SummaryCard } from '@/features/checkout/SummaryCard';
import { TermsCard } from '@/features/checkout/TermsCard';
import type { useCheckoutEdits } from '@/features/checkout/useCheckoutEdits';
import type { DeliveryAddress } from '@/features/checkout/useDeliveryAddress';
import type { Order } from '@/features/checkout/useOrder';
import { PaymentGuaranteeCard } from '@/features/payments/PaymentGuaranteeCard';
import { Notice } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';

type Props = {
  order: Order;
  edits: ReturnType<typeof useCheckoutEdits>;
  delivery: DeliveryAddress;
  hasAddressBook: boolean;
  isEditing: boolean;
  refusals: number;
  /** Why the last order was not placed. */
  error: string;
  onEdit: (isEditing: boolean) => void;
  /** The address was changed. */
  onChange: () => void;
  onOpen: (layer: Layer) => void;
  onReadTerms: () => void;
};

/** The scrolling part: lines, delivery address, amounts and terms. */
export function CheckoutBody({ order, edits, delivery, hasAddressBook, error, onChange, onOpen, onReadTerms, ...editor }: Props) {
  const text = useTexts(TEXTS);
  const { retry } = useTexts(checkoutCopy);
  const { services, toReview } = order;
  /** Choices that could not be loaded must not be overwritten. */
  const change = (layer: Layer) => {
    if (!edits.failed) onOpen(layer);
  };
  const editable: DeliveryAddress = {
    ...delivery,
    type: (changes) => {
      onChange();
      delivery.type(changes);
    },
    select: (id) => {
      onChange();
      delivery.select(id);
    },
  };
  const scroller = useRef<ScrollViewInstance>(null);
  const content = useRef<ViewInstance>(null);
  const reveal = (part: ViewInstance) => {
    if (content.current) part.measureLayout(content.current, (_x, y) => scroller.current?.scrollTo({ y: y - 16 }));
  };
  return (
    <ScrollView ref={scroller} keyboardShouldPersistTaps="handled">
      <View ref={content} style={[checkoutLayout.content, styles.end]}>
        {services.failed && <Notice message={text.servicesFailed} retryLabel={text.reloadServices} onRetry={services.retry} />}
        {edits.failed && <Notice message={text.editsFailed} retryLabel={retry} onRetry={edits.retry} />}
        <CheckoutItems
          lines={order.shownLines}
          services={order.catalogue}
          selections={edits.services}
          notes={edits.notes}
          onViewServices={(line, serviceId) => change({ kind: 'services', line, serviceId })}
          onEditNote={(line) => change({ kind: 'note', line })}
        />
        <DeliveryCard
          {...editor}
          delivery={editable}
          onReveal={reveal}
          onSave={hasAddressBook ? () => onOpen({ kind: 'address' }) : undefined}
        />
        <SummaryCard
          amounts={order.amounts}
          currency={order.currency}
          count={order.count}
          couponCode={order.shownCouponCode}
          isCouponUnusable={order.isCouponUnusable}
          onCoupon={() => onOpen({ kind: 'coupons' })}
        />
        {toReview && (
          <Notice
            message={text.servicesChanged}
            retryLabel={retry}
            onRetry={() => change({ kind: 'services', line: toReview })}
          />
        )}
        <PaymentGuaranteeCard />
        <TermsCard onOpen={onReadTerms} />
        {error !== '' && (
          <Text role="alert" accessibilityLiveRegion="polite" style={styles.error}>
            {error}
          </Text>
        )}
      </View>
    </ScrollView>
  );
}

const TEXTS = texts({
  servicesFailed: ['Inspection services could not be loaded. Retry before paying.', '检查服务加载失败，请重试后再付款。'],
  reloadServices: ['Reload services', '重新加载服务'],
  editsFailed: ['Could not restore your checkout draft. Try again.', '备注与服务草稿读取失败，请重试。'],
  servicesChanged: [
    'Services or quantity limits have changed. Review and confirm your selections.',
    '服务目录或数量已更新，请重新确认所选服务。',
  ],
});

const styles = StyleSheet.create({
  end: { paddingBottom: 24 },
  error: { ...ui.body, paddingHorizontal: 16, color: commerceColors.danger },
});
