/*
 * Draws the ways to pay: the wallet, the other methods and, for a purchase, the address. The
 * choice belongs to the parent: a pressed row sends a new value through `onChange` and is drawn as
 * chosen once that value comes back as a prop. The methods load for the business type, amount and
 * currency, and together with the wallet balance they decide whether the current choice can be
 * used. The parent is told the outcome whenever the methods, the load status or that decision
 * changes.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { mobileRepositories } from '@/backend/app/repositories';
import type { AccountRepository, CustomerAddress } from '@/core/contracts/account';
import type { PaymentMethodOption, PaymentsRepository } from '@/core/contracts/payments';
import type { RepositorySet } from '@/backend/repositories/httpRepositories';
import { texts } from '@/core/rules/texts';
import { isUsable, isWallet, type PaymentMethodChoice } from '@/features/payments/paymentChoice';
import { paymentCopy } from '@/features/payments/paymentCopy';
import { paymentMethodLabel, paymentMoney } from '@/features/payments/paymentMoney';
import { retailPaymentCopy } from '@/features/payments/retailPaymentCopy';
import { useWalletBalance } from '@/features/payments/useWalletBalance';
import { WalletPaymentOption } from '@/features/payments/WalletPaymentOption';
import { velmoraColors } from '@/ui/brand/tokens';
import { Choice } from '@/ui/Choice';
import { LinkButton } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

/** The customer can pay with the current choice only when the status is "ready". */
export type PaymentOptionsAvailability = {
  /**
   * "unavailable" has two causes: no method was offered, or the current choice can't be used. In
   * the second case `methods` still holds the loaded list.
   */
  status: 'loading' | 'ready' | 'unavailable' | 'error';
  methods: PaymentMethodOption[];
};

type Props = {
  /**
   * An empty or missing `paymentMethod` stands for the automatic choice, and an empty or missing
   * `addressId` for the default address.
   */
  value: PaymentMethodChoice;
  onChange: (choice: PaymentMethodChoice) => void;
  /** The backend's word for what is paid, such as "PURCHASE_ORDER" or "WALLET_RECHARGE". */
  businessType: string;
  amount?: string;
  currency?: string;
  /** Also asks for an address. */
  purchase?: boolean;
  /** The customer must choose a method. Otherwise the backend can choose one. */
  requireSelection?: boolean;
  disabled?: boolean;
  onAvailabilityChange?: (availability: PaymentOptionsAvailability) => void;
  repositories?: Pick<RepositorySet, 'payments' | 'account' | 'wallet'>;
};

/** The section of a form in which the customer chooses how to pay. */
export function MobilePaymentOptions(props: Props) {
  const { value, onChange, businessType, amount, currency, purchase = false, requireSelection = false, disabled = false } = props;
  const { payments, account, wallet: walletRepository } = props.repositories ?? mobileRepositories;
  const t = useTexts(TEXTS);
  const copy = useTexts(paymentCopy);
  const { fee: feeLabel } = useTexts(retailPaymentCopy);
  const language = useLanguage();
  const offer = usePaymentMethods(payments, businessType, amount, currency);
  const { methods, status } = offer;
  const offersWallet = methods.some(isWallet);
  const providers = methods.filter((method) => !isWallet(method));
  // The list is empty while it loads, so the wallet is assumed to be possible until the answer
  // shows otherwise. The balance then needn't wait for the methods. A recharge is excluded from
  // the start.
  const mayOfferWallet = offersWallet || (status === 'loading' && businessType !== 'WALLET_RECHARGE');
  const wallet = useWalletBalance(currency, mayOfferWallet, walletRepository);
  const usable = isUsable(value.paymentMethod, { methods, balance: wallet.state, amount, currency, requireSelection });
  // Copies the old value first, so a new method doesn't drop the chosen address.
  const choose = (paymentMethod: string) => onChange({ ...value, paymentMethod });

  // An effect event calls the parent's newest callback without being a dependency. With the
  // callback as a dependency, a parent that passes a new function on each render would get a
  // report after each render, and could loop if it stores the report.
  const report = useEffectEvent((availability: PaymentOptionsAvailability) => props.onAvailabilityChange?.(availability));
  useEffect(() => {
    // Only a loaded list can be downgraded by an unusable choice. "loading" and "error" pass
    // through unchanged, so the parent can tell them apart.
    report({ methods, status: status === 'ready' && !usable ? 'unavailable' : status });
  }, [methods, status, usable]);

  // after a failed payment, the balance or the fee can be its reason
  const refresh = useEffectEvent(() => {
    void wallet.refresh();
    // a top-up has read the fee itself
    if (purchase) offer.retry();
  });
  // Starts with the first value of `disabled`, so a form that is enabled from the beginning
  // doesn't refresh on mount.
  const wasPaying = useRef(disabled);
  useEffect(() => {
    // Refreshes only on the step from disabled to enabled. The ref is updated after this check. If
    // it were set first, it would equal `disabled` and the condition could not be true.
    if (wasPaying.current && !disabled) refresh();
    wasPaying.current = disabled;
  }, [disabled]);

  // The messages follow the load status, not the reported one, so a wallet with too little money
  // leaves the list in place without a general error. A fee is shown only if it contains a digit
  // from 1 to 9: "0.10" does, "0.00" and a missing fee don't. This test works on the text, so no
  // parsing is needed.
  return (
    <View style={styles.options}>
      {offersWallet && currency && (
        <WalletPaymentOption
          state={wallet.state}
          amount={amount || '0'}
          currency={currency}
          selected={value.paymentMethod === 'WALLET'}
          disabled={disabled}
          onSelect={() => choose('WALLET')}
          onRefresh={() => void wallet.refresh()}
        />
      )}
      <Text role="heading" style={ui.heading}>
        {copy.paymentMethod}
      </Text>
      {status !== 'ready' && (
        <Text accessibilityLiveRegion="polite" style={ui.muted}>
          {t[status]}
        </Text>
      )}
      {(status === 'unavailable' || status === 'error') && (
        <LinkButton label={t.retry} disabled={disabled} onPress={offer.retry} />
      )}
      {!requireSelection && providers.length > 0 && (
        <Row label={copy.automaticMethod} chosen={!value.paymentMethod} disabled={disabled} onPress={() => choose('')} />
      )}
      {providers.map(({ code, name, serviceFee = '', currency: charged = '' }) => (
        <Row
          key={code}
          label={paymentMethodLabel(name, language)}
          fee={/[1-9]/.test(serviceFee) ? `${feeLabel} ${paymentMoney(serviceFee, charged)}` : undefined}
          chosen={value.paymentMethod === code}
          disabled={disabled}
          onPress={() => choose(code)}
        />
      ))}
      {purchase && (
        <AddressChoice
          account={account}
          chosen={value.addressId}
          disabled={disabled}
          onChoose={(addressId) => onChange({ ...value, addressId })}
        />
      )}
    </View>
  );
}

/** Leaves out the wallet for a recharge, because a wallet can't pay for its own recharge. */
function usePaymentMethods(payments: PaymentsRepository, businessType: string, amount = '', currency = '') {
  const load = async () => {
    // An empty amount or currency is left out of the filter instead of being sent as an empty
    // string. Without both, the filter is just the business type.
    const filter = { businessType, ...(amount && { amount }), ...(currency && { currency }) };
    const methods = await payments.methods(filter);
    return businessType === 'WALLET_RECHARGE' ? methods.filter((method) => !isWallet(method)) : methods;
  };
  // The key names each input of the request. A change from 10.00 to 20.00 is thus a different
  // load, and a late answer for 10.00 doesn't replace the newer result.
  const offer = useLoad(['payment-methods', businessType, amount, currency], load, { clearOnReload: true });
  const { data: methods, failed, retry } = offer;
  // The order matters: a failure comes before missing data, or a failed first load would look as
  // if it were still running. An empty list gives "unavailable", and one method is enough for
  // "ready".
  const status = failed ? 'error' : !methods ? 'loading' : methods.length > 0 ? 'ready' : 'unavailable';
  return { methods: (status === 'ready' && methods) || NONE, status, retry } as const;
}

/**
 * One shared array for each state without methods. A new `[]` on each render would count as a
 * change of `methods` and run the report effect again each time.
 */
const NONE: never[] = [];

type AddressProps = { account: AccountRepository; chosen?: string; disabled: boolean; onChoose: (addressId: string) => void };

/** If the addresses can't be loaded, the customer can still use the default one. */
function AddressChoice({ account, chosen, disabled, onChoose }: AddressProps) {
  const copy = useTexts(paymentCopy);
  const book = useLoad(['payment-addresses'], () => account.listAddresses());
  const addresses = (book.data ?? []).filter(({ status }) => status === 'active');
  // Waits for the address book, because before it arrives an existing choice would look deleted
  // too. An address that is still listed but no longer active counts as deleted as well.
  const isDeleted = Boolean(chosen && book.data) && !addresses.some(({ id }) => id === chosen);
  const chooseDefault = useEffectEvent(() => onChoose(''));
  // Clears the parent's value, so that the form doesn't submit an address that is gone. The
  // default row is drawn as chosen from `isDeleted` already, without waiting for the parent. Once
  // the value is empty, `isDeleted` is false again and the effect has nothing left to do.
  useEffect(() => {
    if (isDeleted) chooseDefault();
  }, [isDeleted]);
  const label = ({ receiver, address }: CustomerAddress) => `${receiver} · ${address}`;
  return (
    <>
      <Text role="heading" style={ui.heading}>
        {copy.paymentAddress}
      </Text>
      <Row label={copy.defaultAddress} chosen={!chosen || isDeleted} disabled={disabled} onPress={() => onChoose('')} />
      {addresses.map((address) => (
        <Row
          key={address.id}
          label={label(address)}
          chosen={chosen === address.id}
          disabled={disabled}
          onPress={() => onChoose(address.id)}
        />
      ))}
    </>
  );
}

type RowProps = { label: string; fee?: string; chosen: boolean; disabled: boolean; onPress: () => void };

/**
 * The accessible label joins the name and the fee, as in "Card, Fee USD 0.10", because the fee is
 * a separate text on the screen.
 */
const Row = ({ label, fee, chosen, disabled, onPress }: RowProps) => (
  <Choice
    role="radio"
    label={fee ? `${label}, ${fee}` : label}
    chosen={chosen}
    disabled={disabled}
    onPress={onPress}
    style={[styles.row, chosen && styles.chosenRow, disabled && styles.inactive]}
  >
    <Text style={ui.body}>{label}</Text>
    {fee && <Text style={ui.muted}>{fee}</Text>}
  </Choice>
);

/**
 * The first three keys are status names, because the message is read with `t[status]`. "ready" has
 * no text and shows no message.
 */
const TEXTS = texts({
  loading: ['Loading payment methods…', '正在加载支付方式…'],
  unavailable: ['Payment is temporarily unavailable.', '暂无可用的支付方式。'],
  error: ['Unable to load payment methods.', '支付方式加载失败。'],
  retry: ['Retry payment methods', '重试'],
});

const styles = StyleSheet.create({
  options: { gap: 12 },
  row: {
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 12,
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.borderStrong,
    borderRadius: 8,
    backgroundColor: velmoraColors.surface,
  },
  chosenRow: { borderColor: velmoraColors.ink },
  inactive: { opacity: 0.5 },
});
