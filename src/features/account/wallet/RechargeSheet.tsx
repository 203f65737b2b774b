/*
 * Shows the quote of a recharge for a last check and starts the payment. All facts come from the
 * store of the recharge, and the sheet is open as long as that store has a quote. Closing and
 * confirming are left to the recharge; the sheet itself only remembers the last quote.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { Recharge } from '@/features/account/wallet/recharge';
import { NotStored } from '@/features/payments/unsettled';
import { DetailAmountRow } from '@/features/account/wallet/walletParts';
import { paymentMethodLabel } from '@/features/payments/paymentMoney';
import { VelmoraButton, VelmoraFormError } from '@/ui/brand/controls';
import { velmoraSpacing } from '@/ui/brand/tokens';
import { failureText } from '@/ui/failureText';
import { Sheet } from '@/ui/commerce/Sheet';
import { textStyles } from '@/ui/brand/textStyles';

/**
 * The keys are the values that `message` in the recharge store can have, so a new value there
 * needs a text here.
 */
export const RECHARGE_MESSAGES = {
  unavailable: 'Online recharge is temporarily unavailable.',
  changed: 'The recharge amount or fee changed. Review the updated payment before continuing.',
  failed: 'Recharge could not be completed.',
  notStored: failureText(new NotStored(), '', 'en'),
  unclear:
    'We could not confirm your recharge. Tap “Confirm and pay” again in a minute or two: you won’t pay twice. If that doesn’t help, contact support.',
};

/** Shows the price once more. Confirming it pays. */
export function RechargeSheet({ recharge }: { recharge: Recharge }) {
  const { quote, method, offer, busy, message } = useStore(recharge.store);
  // the closing sheet still shows the last price
  const [shown, setShown] = useState(quote);
  // Setting state while rendering makes React render again at once, before the children. The
  // comparison ends that after one round. When the quote goes from A to undefined, `shown` stays
  // A.
  if (quote && quote !== shown) setShown(quote);
  // Puts the currency before the amount as it stands, without rounding or conversion: "10.00" in
  // USD becomes "USD 10.00".
  const amount = (value = '') => `${shown?.currency} ${value}`;
  // A method that is missing from the offer gives an empty name instead of an error.
  const name = offer.methods.find(({ code }) => code === method)?.name ?? '';
  return (
    <Sheet visible={quote !== undefined} title="Confirm Recharge" onClose={recharge.closeReview}>
      <View style={styles.sheet}>
        <Text style={textStyles.strong}>{paymentMethodLabel(name, 'en')}</Text>
        <DetailAmountRow label="Wallet credit" value={amount(shown?.amount)} />
        <DetailAmountRow label="Transaction fee" value={amount(shown?.serviceFee)} />
        <DetailAmountRow strong label="Total payment" value={amount(shown?.totalAmount)} />
        <Text style={textStyles.muted}>
          The payment provider confirms collection. Your balance updates after the credit is posted.
        </Text>
        <VelmoraFormError>{message && RECHARGE_MESSAGES[message]}</VelmoraFormError>
        <VelmoraButton large disabled={busy} onPress={() => void recharge.confirm()}>
          {busy ? 'Processing…' : 'Confirm and pay'}
        </VelmoraButton>
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({ sheet: { paddingHorizontal: velmoraSpacing[4], gap: velmoraSpacing[3] } });
