/*
 * Decides what the checkout shows: a status screen while the draft, the edits or the cart can't be
 * used yet, and otherwise the body, dock, toast and layers. useCheckoutPage supplies the state and
 * the actions, which are handed down to these children. They answer through page.show, and the
 * changed state arrives here with the next render. The hooks stand before the first early return,
 * because React needs the same ones in the same order at each render.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { mobileCloudCart } from '@/backend/app/cart';
import { cloudCartStatus } from '@/core/state/cloudCart';
import { PublishedTerms } from '@/features/agreements/PublishedTerms';
import { CheckoutBody } from '@/features/checkout/CheckoutBody';
import { CheckoutDock } from '@/features/checkout/CheckoutDock';
import { CheckoutLayers } from '@/features/checkout/CheckoutLayers';
import { checkoutLayout } from '@/features/checkout/checkoutLayout';
import { CartFailed, headerTitle, NothingSelected, Preparing, Restoring, Submitting } from '@/features/checkout/CheckoutStatus';
import { CheckoutToast } from '@/features/checkout/CheckoutToast';
import { checkoutCopy } from '@/features/checkout/copy';
import { Shortage } from '@/features/checkout/Shortage';
import { type CheckoutSources, useCheckoutPage } from '@/features/checkout/useCheckoutPage';
import { CommerceHeader } from '@/ui/commerce/CommerceHeader';
import { commerceMoney } from '@/ui/commerce/money';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { useTexts } from '@/ui/hooks/useTexts';

export function CheckoutContent(props: CheckoutSources & { customerId: string }) {
  const { checkoutStore, contentRepository, customerId } = props;
  const copy = useTexts(checkoutCopy);
  const cart = useStore(cloudCartStatus);
  const { page, state, draft, order, edits, terms, delivery, addressBook, isComplete, isAnother, submit } =
    useCheckoutPage(props);
  const { busy, layer } = state;

  // A draft without an owner counts as this customer's. The draft of somebody else is not drawn:
  // Restoring stays on the screen until the effect below has reset it.
  const belongsToOther = draft.ownerCustomerId !== null && draft.ownerCustomerId !== customerId;
  // Waits for busy to end, so that the draft isn't reset under a submission that is still running.
  const isDone = draft.step === 'succeeded' && !busy;
  // The reset changes the store, so it can't happen while rendering. It depends on the two flags
  // and not on the draft, so other changes of the draft don't start it again.
  useEffect(() => {
    // the store reports a failed write itself, and writes again with the next change
    if (belongsToOther || isDone)
      void checkoutStore
        .getState()
        .resetDraft()
        .catch(() => {});
  }, [checkoutStore, belongsToOther, isDone]);
  // This layer is open while the order is placed, and its close does nothing, so a back press that
  // reaches it has no effect.
  useBackLayers([{ open: busy, close: () => {} }]);
  const keyboardSpace = useKeyboardSpace();
  // when a sheet is open, the keyboard belongs to the sheet
  const keyboard = layer ? 0 : keyboardSpace;

  if (belongsToOther) return <Restoring />;
  // During a submission the page stays up even if the lines disappear.
  const isEmpty = order.lines.length === 0 && !busy;
  // Must come before the other empty cases, or NothingSelected would show up briefly while the
  // cart is still loading. Unloaded edits hold the page back even when there are lines.
  if (edits.loading || (isEmpty && cart.loading)) return <Preparing />;
  // The cart's error matters only if the cart itself is empty. With items in it but none selected,
  // NothingSelected is shown in spite of the error.
  if (isEmpty && order.isCartEmpty && cart.error) {
    // Without a mobileCloudCart the press does nothing. A rejected refresh is swallowed, because
    // this screen goes by cloudCartStatus and not by the promise.
    return <CartFailed error={cart.error} onRetry={() => void mobileCloudCart?.refresh().catch(() => {})} />;
  }
  if (isEmpty) return <NothingSelected />;

  // "could not be submitted" would hide the reason, which the dock shows, or be untrue
  const isExplained = (order.isBlocked || order.isUnconfirmed) && state.error === 'submitFailed';
  // Only the general message is dropped. A blocked order with the error "submitFailed" and the
  // message "failed" shows neither, but any other message still reaches the toast.
  const message = isExplained && state.message === 'failed' ? undefined : state.message;
  // The terms use the same field as the sheets, so the two can't be open together.
  const openTerms = () => page.show({ layer: { kind: 'terms' } });
  // Stands under the header while the keyboard is open, and otherwise between body and dock.
  // Changing the place mounts it anew, so it can't keep state of its own across that.
  const toast = <CheckoutToast page={page} message={message} order={order} edits={edits} isKeyboardOpen={keyboard > 0} />;
  return (
    <View style={checkoutLayout.page}>
      {/* Stays mounted while the order is placed, so that a failure changes nothing on the page. */}
      <View aria-hidden={busy} style={[checkoutLayout.page, { paddingBottom: keyboard }]}>
        <CommerceHeader title={copy.title} titleStyle={headerTitle} />
        {keyboard > 0 && toast}
        <CheckoutBody
          page={page}
          order={order}
          edits={edits}
          delivery={delivery}
          isEditing={state.isEditing}
          error={isExplained ? undefined : state.error}
          message={state.message}
          hasAddressBook={addressBook !== undefined}
        />
        {keyboard === 0 && toast}
        {/* On small phones, the keyboard, the field and the dock don't fit together. */}
        {keyboard === 0 && (
          <CheckoutDock
            isOpen={state.showsConsent}
            isAccepted={terms.isAccepted}
            isReady={terms.agreement !== undefined}
            onFold={(showsConsent) => page.show({ showsConsent })}
            onAccept={terms.accept}
            onRead={openTerms}
            termsFailed={terms.failed}
            onReloadTerms={terms.reload}
            isUnconfirmed={order.isUnconfirmed && !busy}
            isAnother={isAnother}
            obstacle={order.isBlocked && <Shortage line={order.shortage} mayBeOrdered={isAnother} />}
            total={commerceMoney(order.amounts.payableMinor, order.currency)}
            disabled={!isComplete || draft.step === 'paying'}
            onSubmit={submit}
          />
        )}
      </View>
      {busy && (
        <View style={StyleSheet.absoluteFill}>
          <Submitting />
        </View>
      )}
      <CheckoutLayers
        page={page}
        layer={layer}
        customerId={customerId}
        order={order}
        edits={edits}
        delivery={delivery}
        addressBook={addressBook}
      />
      <PublishedTerms
        visible={layer?.kind === 'terms'}
        repository={contentRepository}
        onClose={() => page.show({ layer: undefined })}
        onAccept={terms.acceptRead}
      />
    </View>
  );
}
