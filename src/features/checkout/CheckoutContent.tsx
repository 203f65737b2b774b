import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { AccountRepository } from '@/core/contracts/account';
import type { ContentRepository } from '@/core/contracts/content';
import { texts } from '@/core/rules/texts';
import type { CartStore } from '@/core/state/cart';
import type { CheckoutStore } from '@/core/state/checkoutDraft';
import type { CheckoutService } from '@/core/state/checkoutService';
import { cloudCartStatus } from '@/core/state/cloudCart';
import type { SessionStore } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';
import { asStored } from '@/features/addresses/checkoutAddress';
import type { AddressRepository } from '@/features/addresses/useAddressBook';
import { PublishedTerms } from '@/features/agreements/PublishedTerms';
import { CheckoutDock } from '@/features/checkout/CheckoutDock';
import { CheckoutItems } from '@/features/checkout/CheckoutItems';
import { CheckoutLayers, type Layer } from '@/features/checkout/CheckoutLayers';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import { headerTitle, NothingSelected, Preparing, Restoring, Submitting } from '@/features/checkout/CheckoutStatus';
import { checkoutCopy } from '@/features/checkout/copy';
import { DeliveryCard } from '@/features/checkout/DeliveryCard';
import { SummaryCard } from '@/features/checkout/SummaryCard';
import { TermsCard } from '@/features/checkout/TermsCard';
import { useCheckoutEdits } from '@/features/checkout/useCheckoutEdits';
import { useDeliveryAddress } from '@/features/checkout/useDeliveryAddress';
import { type RetailSource, useOrder } from '@/features/checkout/useOrder';
import { useSubmission } from '@/features/checkout/useSubmission';
import { useTerms } from '@/features/checkout/useTerms';
import { PaymentGuaranteeCard } from '@/features/payments/PaymentGuaranteeCard';
import { CheckoutNotification } from '@/ui/commerce/CheckoutNotification';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { Notice } from '@/ui/commerce/controls';
import { commerceMoney } from '@/ui/commerce/money';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { useTexts } from '@/ui/hooks/useTexts';

export type CheckoutSources = {
  cartStore: CartStore;
  checkoutStore: CheckoutStore;
  checkoutService: Pick<CheckoutService, 'start' | 'confirm'>;
  retailRepository: RetailSource;
  /** Without all that an address book needs, addresses are typed and not kept. */
  accountRepository: Pick<AccountRepository, 'listAddresses'> & Partial<AddressRepository>;
  contentRepository: Pick<ContentRepository, 'getAgreement'>;
  sessionStore: SessionStore;
  editsStorage: KeyValueStorage;
};

export function CheckoutContent({ customerId, ...sources }: CheckoutSources & { customerId: string }) {
  const { checkoutStore, sessionStore, accountRepository, contentRepository } = sources;
  const text = useTexts(TEXTS);
  const copy = useTexts(checkoutCopy);
  const draft = useStore(checkoutStore);
  const isCartLoading = useStore(cloudCartStatus, ({ loading }) => loading);
  const edits = useCheckoutEdits(sources.editsStorage, sessionStore, customerId);
  const delivery = useDeliveryAddress(accountRepository);
  const terms = useTerms(contentRepository);
  const order = useOrder({
    cartStore: sources.cartStore,
    retail: sources.retailRepository,
    customerId,
    edits,
    address: asStored(delivery.address, delivery.selected),
    draft,
  });
  const addressBook = isAddressBook(accountRepository) ? accountRepository : undefined;

  const [layer, setLayer] = useState<Layer>();
  const [showsTerms, setShowsTerms] = useState(false);
  const [showsConsent, setShowsConsent] = useState(true);
  const [isEditing, setIsEditing] = useState(false);
  const [refusals, setRefusals] = useState(0);
  const [toast, setToast] = useState<{ message: string; tone: 'error' | 'success' }>();

  const submission = useSubmission({
    service: sources.checkoutService,
    sessionStore,
    customerId,
    addressBook,
    delivery,
    onNewAmounts: order.trustDraft,
    onUnaccepted: () => setShowsConsent(true),
    onAddress: () => {
      setIsEditing(true);
      setRefusals(refusals + 1);
    },
    onToast: (message) => setToast({ message, tone: 'error' }),
  });

  const isOthers = draft.ownerCustomerId !== null && draft.ownerCustomerId !== customerId;
  const isOver = draft.step === 'succeeded' && !submission.busy;
  useEffect(() => {
    // what can't be written now is told by the store, and written with the next change
    if (isOthers || isOver) void checkoutStore.getState().resetDraft().catch(() => {});
  }, [checkoutStore, isOthers, isOver]);
  useBackLayers([{ open: submission.busy, close: () => {} }]);
  const keyboard = useKeyboardSpace();

  if (isOthers) return <Restoring />;
  if (edits.loading || (isCartLoading && order.lines.length === 0 && !submission.busy)) return <Preparing />;
  if (order.lines.length === 0 && !submission.busy) return <NothingSelected />;

  const { agreement } = terms;
  const { amounts, currency, services } = order;
  const isComplete = agreement !== undefined && !delivery.loading && !edits.failed && order.isComplete;
  const submit = () =>
    submission.submit(
      { isAccepted: terms.isAccepted, needsReview: order.toReview !== undefined, isComplete, address: delivery.address },
      agreement && {
        address: delivery.address,
        currency,
        ...order.choices,
        inspectionFeeMinor: amounts.inspectionFeeMinor,
        agreementAcceptance: { id: agreement.id, versionNo: agreement.versionNo, contentHash: agreement.contentHash },
        expectedPayableMinor: amounts.payableMinor,
      },
    );
  const open = (next: Layer) => {
    if (!edits.failed) setLayer(next);
  };
  const reloadOrder = () => {
    if (edits.failed) edits.retry();
    if (services.failed) services.retry();
  };
  const openAddressBook = addressBook && (() => setLayer({ kind: 'address' }));

  return (
    <View style={checkoutLayout.page}>
      {/* While the order is placed the page stays, so that after a failure everything is where it was. */}
      <View aria-hidden={submission.busy} style={[checkoutLayout.page, { paddingBottom: keyboard }]}>
        <CommerceHeader title={copy.title} titleStyle={headerTitle} />
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={[checkoutLayout.content, styles.end]}>
          {services.failed && <Notice message={text.servicesFailed} retryLabel={text.reloadServices} onRetry={services.retry} />}
          {edits.failed && <Notice message={text.editsFailed} retryLabel={copy.retry} onRetry={edits.retry} />}
          <CheckoutItems
            lines={order.shownLines}
            services={order.catalogue}
            selections={edits.services}
            notes={edits.notes}
            onViewServices={(line, serviceId) => open({ kind: 'services', line, serviceId })}
            onEditNote={(line) => open({ kind: 'note', line })}
          />
          <DeliveryCard
            delivery={{
              ...delivery,
              type: (changes) => {
                submission.clearError();
                delivery.type(changes);
              },
            }}
            isEditing={isEditing}
            refusals={refusals}
            onEdit={setIsEditing}
            onSave={openAddressBook}
          />
          <SummaryCard
            amounts={amounts}
            currency={currency}
            count={order.count}
            couponCode={order.couponCode}
            isCouponUnusable={order.isCouponUnusable}
            onCoupon={() => setLayer({ kind: 'coupons' })}
          />
          {order.toReview && (
            <Notice
              message={text.servicesChanged}
              retryLabel={copy.retry}
              onRetry={() => order.toReview && open({ kind: 'services', line: order.toReview })}
            />
          )}
          <PaymentGuaranteeCard />
          <TermsCard onOpen={() => setShowsTerms(true)} />
          {submission.error !== '' && (
            <Text role="alert" accessibilityLiveRegion="polite" style={styles.error}>
              {submission.error}
            </Text>
          )}
        </ScrollView>
        <View style={styles.anchor}>
          {toast ? (
            <CheckoutNotification bottom={8} {...toast} onDismiss={() => setToast(undefined)} />
          ) : (
            (edits.failed || services.failed) && <CheckoutNotification bottom={8} message={text.orderFailed} onRetry={reloadOrder} />
          )}
        </View>
        {/* The keyboard leaves a small phone no room for both a field and the dock. */}
        {keyboard === 0 && (
          <CheckoutDock
            isOpen={showsConsent}
            isAccepted={terms.isAccepted}
            isReady={agreement !== undefined}
            onFold={setShowsConsent}
            onAccept={terms.setIsAccepted}
            onRead={() => setShowsTerms(true)}
            termsFailed={terms.failed}
            onReloadTerms={terms.reload}
            total={commerceMoney(amounts.payableMinor, currency)}
            disabled={!isComplete || draft.step === 'paying'}
            onSubmit={submit}
          />
        )}
      </View>
      {submission.busy && (
        <View style={StyleSheet.absoluteFill}>
          <Submitting />
        </View>
      )}
      <CheckoutLayers
        layer={layer}
        customerId={customerId}
        order={order}
        edits={edits}
        delivery={delivery}
        addressBook={addressBook}
        // a sheet that has just slid away must not close the one that was opened meanwhile
        onClose={() => setLayer((current) => (current === layer ? undefined : current))}
        onSaved={(message) => setToast({ message, tone: 'success' })}
        onAddress={(isFound) => {
          submission.clearError();
          setIsEditing(!isFound);
        }}
      />
      <PublishedTerms
        visible={showsTerms}
        repository={contentRepository}
        onClose={() => setShowsTerms(false)}
        onAccept={terms.acceptRead}
      />
    </View>
  );
}

const isAddressBook = (repository: CheckoutSources['accountRepository']): repository is AddressRepository =>
  [repository.createAddress, repository.updateAddress, repository.deleteAddress, repository.setDefaultAddress].every(Boolean);

const TEXTS = texts({
  servicesFailed: ['Inspection services could not be loaded. Retry before paying.', '检查服务加载失败，请重试后再付款。'],
  reloadServices: ['Reload services', '重新加载服务'],
  editsFailed: ['Could not restore your checkout draft. Try again.', '备注与服务草稿读取失败，请重试。'],
  servicesChanged: [
    'Services or quantity limits have changed. Review and confirm your selections.',
    '服务目录或数量已更新，请重新确认所选服务。',
  ],
  orderFailed: [
    'Order details could not load.\nYour selections are kept. Please retry.',
    '订单信息加载失败，已保留选择，请重试。',
  ],
});

const styles = StyleSheet.create({
  end: { paddingBottom: 24 },
  anchor: { height: 0, zIndex: 1 },
  error: { ...ui.body, paddingHorizontal: 16, color: commerceColors.danger },
});
