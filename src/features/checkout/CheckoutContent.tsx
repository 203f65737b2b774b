import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileCloudCart } from '@/backend/app/cart';
import type { AccountRepository } from '@/core/contracts/account';
import type { ContentRepository } from '@/core/contracts/content';
import type { CartStore } from '@/core/state/cart';
import type { CheckoutStore } from '@/core/state/checkoutDraft';
import type { CheckoutService } from '@/core/state/checkoutService';
import { cloudCartStatus } from '@/core/state/cloudCart';
import type { SessionStore } from '@/core/state/session';
import type { KeyValueStorage } from '@/core/state/storage';
import { asStored } from '@/features/addresses/checkoutAddress';
import type { AddressRepository } from '@/features/addresses/useAddressBook';
import { PublishedTerms } from '@/features/agreements/PublishedTerms';
import { CheckoutBody } from '@/features/checkout/CheckoutBody';
import { CheckoutDock } from '@/features/checkout/CheckoutDock';
import { CheckoutLayers, type Layer } from '@/features/checkout/CheckoutLayers';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import { CartFailed, headerTitle, NothingSelected, Preparing, Restoring, Submitting } from '@/features/checkout/CheckoutStatus';
import { CheckoutToast, type Toast } from '@/features/checkout/CheckoutToast';
import { checkoutCopy } from '@/features/checkout/copy';
import { useCheckoutEdits } from '@/features/checkout/useCheckoutEdits';
import { useDeliveryAddress } from '@/features/checkout/useDeliveryAddress';
import { type RetailSource, useOrder } from '@/features/checkout/useOrder';
import { useSubmission } from '@/features/checkout/useSubmission';
import { useTerms } from '@/features/checkout/useTerms';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { commerceMoney } from '@/ui/commerce/money';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { useTexts } from '@/ui/hooks/useTexts';

export type CheckoutSources = {
  cartStore: CartStore;
  checkoutStore: CheckoutStore;
  checkoutService: Pick<CheckoutService, 'start' | 'confirm'>;
  retailRepository: RetailSource;
  /** Without the address book operations, the address of the order is not saved. */
  accountRepository: Pick<AccountRepository, 'listAddresses'> & Partial<AddressRepository>;
  contentRepository: Pick<ContentRepository, 'getAgreement'>;
  sessionStore: SessionStore;
  editsStorage: KeyValueStorage;
};

export function CheckoutContent({ customerId, ...sources }: CheckoutSources & { customerId: string }) {
  const { checkoutStore, sessionStore, accountRepository, contentRepository } = sources;
  const copy = useTexts(checkoutCopy);
  const draft = useStore(checkoutStore);
  const cart = useStore(cloudCartStatus);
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
  const [toast, setToast] = useState<Toast>();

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
      setRefusals((count) => count + 1);
    },
    onToast: (message) => setToast({ message, tone: 'error' }),
  });

  const belongsToOther = draft.ownerCustomerId !== null && draft.ownerCustomerId !== customerId;
  const isDone = draft.step === 'succeeded' && !submission.busy;
  useEffect(() => {
    // the store reports a failed write itself, and writes again with the next change
    if (belongsToOther || isDone)
      void checkoutStore
        .getState()
        .resetDraft()
        .catch(() => {});
  }, [checkoutStore, belongsToOther, isDone]);
  useBackLayers([{ open: submission.busy, close: () => {} }]);
  const keyboardSpace = useKeyboardSpace();
  // when a sheet is open, the keyboard belongs to the sheet
  const keyboard = layer ? 0 : keyboardSpace;

  if (belongsToOther) return <Restoring />;
  const isEmpty = order.lines.length === 0 && !submission.busy;
  if (edits.loading || (isEmpty && cart.loading)) return <Preparing />;
  if (isEmpty && order.isCartEmpty && cart.error) {
    return <CartFailed error={cart.error} onRetry={() => void mobileCloudCart?.refresh().catch(() => {})} />;
  }
  if (isEmpty) return <NothingSelected />;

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
  const reloadOrder = () => {
    if (edits.failed) edits.retry();
    if (services.failed) services.retry();
  };
  const toasts = (
    <CheckoutToast
      toast={toast}
      loadFailed={edits.failed || services.failed}
      isKeyboardOpen={keyboard > 0}
      onDismiss={() => setToast(undefined)}
      onReload={reloadOrder}
    />
  );

  return (
    <View style={checkoutLayout.page}>
      {/* Stays mounted while the order is placed, so that a failure changes nothing on the page. */}
      <View aria-hidden={submission.busy} style={[checkoutLayout.page, { paddingBottom: keyboard }]}>
        <CommerceHeader title={copy.title} titleStyle={headerTitle} />
        {keyboard > 0 && toasts}
        <CheckoutBody
          order={order}
          edits={edits}
          delivery={delivery}
          isEditing={isEditing}
          refusals={refusals}
          error={submission.error}
          onEdit={setIsEditing}
          onChange={submission.clearError}
          onOpen={setLayer}
          onReadTerms={() => setShowsTerms(true)}
          hasAddressBook={addressBook !== undefined}
        />
        {keyboard === 0 && toasts}
        {/* On small phones, the keyboard, the field and the dock don't fit together. */}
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
        // another sheet may have opened while this one was closing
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
