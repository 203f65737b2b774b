/*
 * Shows a sheet with one radio row for "No coupon" and one for each storage coupon among the
 * preview's options. The marked row follows the coupon the shipment already uses until the
 * customer taps a row; from then on local state decides. A tap sends nothing: the footer button
 * hands the current pick to `onConfirm`, and a refusal comes back as an error dialog inside the
 * sheet. Rows and footer button share the `canApply` test, so a coupon that can't be tapped can't
 * be confirmed either.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import type { ShipmentCouponOption, ShipmentCouponPreview } from '@/core/contracts/shipping';
import { texts } from '@/core/rules/texts';
import { isAmount } from '@/core/rules/values';
import { appliedStorageCoupon, canApply, discountMinor, isStorageCoupon } from '@/features/shipment/review/storageCoupons';
import { Choice } from '@/ui/Choice';
import { useCommand } from '@/ui/hooks/useCommand';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { ShipmentButton } from '@/ui/shipment/controls';
import { shipmentMoney } from '@/ui/shipment/money';
import { ShipmentErrorDialog } from '@/ui/shipment/ShipmentErrorDialog';
import { ShipmentSheet } from '@/ui/shipment/ShipmentSheet';
import { s } from '@/ui/shipment/styles';
import { warehouseColors as colors } from '@/ui/warehouse/tokens';

type Props = {
  /**
   * While this is undefined the option list is empty and the pick is null, which counts as
   * confirmable. That is why the footer button also checks `loading` and `loadError`.
   */
  preview?: ShipmentCouponPreview;
  /**
   * In hundredths of `currency`. Undefined means the fee is unknown, and then `canApply` refuses
   * each coupon and only "No coupon" can be confirmed. 0 is a known fee and gets its own closing
   * note.
   */
  storageFeeMinor?: number;
  currency: string;
  loading: boolean;
  loadError: boolean;
  /** The page is working, for example on this coupon. */
  busy: boolean;
  onClose(): void;
  onRetry(): void;
  /** null for no storage coupon. Returns false when the shipment doesn't use it. */
  onConfirm(couponId: string | null): Promise<boolean>;
};

/** Lets the customer use one coupon for the storage fees of a shipment. */
export function ShipmentStorageCoupons(props: Props) {
  const { preview, storageFeeMinor: fee, currency, loading, loadError, busy, onClose, onRetry, onConfirm } = props;
  const text = useTexts(TEXTS);
  // undefined until the customer chooses: then a refreshed shipment no longer changes the choice
  const [touched, setTouched] = useState<string | null>();
  const options = preview?.options ?? [];
  const coupons = options.filter(isStorageCoupon);
  // Also null when the shipment uses a coupon of another scope, so the sheet then starts on "No
  // coupon".
  const applied = preview ? appliedStorageCoupon(preview) : null;
  // Compares with undefined instead of using `??`, because null is a real choice. With `??`,
  // tapping "No coupon" would jump back to the applied coupon.
  const pick = touched === undefined ? applied : touched;
  // True when the shipment's selected coupon is in the list but isn't for storage fees. It depends
  // on the preview alone, so the note doesn't come and go with the customer's pick.
  const replacesAnother = options.some((option) => option.id === preview?.selectedCouponId && !isStorageCoupon(option));
  // The pick is checked against the current data, since a refresh can change the fee or drop a
  // coupon. Example: a coupon of 500 is applied and the fee falls to 400. The pick stays on that
  // coupon, but the button is disabled until the customer chooses another row.
  const canConfirm = pick === null || coupons.some((coupon) => coupon.id === pick && canApply(coupon, fee, currency));

  const apply = useCommand(async () => {
    // A refusal arrives as `false`, not as a rejection. Throwing turns it into a failure of the
    // command, so one dialog covers both. The error's text isn't shown; the dialog uses
    // `text.failed`.
    if (!(await onConfirm(pick))) throw new Error('COUPON_NOT_APPLIED');
  });
  // A new choice also clears the last failure, because that message was about the previous pick.
  const choose = (id: string | null) => {
    setTouched(id);
    apply.dismiss();
  };

  return (
    <ShipmentSheet
      title={text.title}
      closeLabel={text.close}
      height={0.625}
      onClose={() => {
        // Closing is ignored while the page is busy. The failure dialog lives inside this sheet,
        // so closing early would hide the outcome.
        if (!busy) onClose();
      }}
      footer={
        <ShipmentButton disabled={busy || loading || loadError || !canConfirm} onPress={() => void apply.run()}>
          {busy ? text.applying : text.done}
        </ShipmentButton>
      }
    >
      <Text style={s.body}>{text.explanation}</Text>
      <View style={s.compactFact}>
        <Text style={s.body}>{text.fee}</Text>
        <Text style={s.strong}>{isAmount(fee) ? shipmentMoney(fee, currency) : text.unavailable}</Text>
      </View>
      {loading && <ActivityIndicator accessibilityLabel={text.loading} color={colors.ink} />}
      {loadError && (
        <>
          <ShipmentErrorDialog message={text.notLoaded} />
          <ShipmentButton secondary onPress={onRetry}>
            {text.retry}
          </ShipmentButton>
        </>
      )}
      {!loading && !loadError && (
        <View role="radiogroup" aria-label={text.title}>
          <Row title={text.none} chosen={pick === null} disabled={busy} onPress={() => choose(null)} />
          {coupons.map((coupon) => (
            <Row
              key={coupon.id}
              title={nameOf(coupon)}
              detail={savingOf(coupon, fee, currency, text)}
              chosen={pick === coupon.id}
              muted={!canApply(coupon, fee, currency)}
              disabled={busy || !canApply(coupon, fee, currency)}
              onPress={() => choose(coupon.id)}
            />
          ))}
          {coupons.length === 0 && <Text style={s.muted}>{text.noCoupons}</Text>}
        </View>
      )}
      {replacesAnother && <Text style={s.muted}>{text.replaces}</Text>}
      <ShipmentErrorDialog message={apply.failure && text.failed} onClose={apply.dismiss} />
      <Text style={s.muted}>{fee === 0 ? text.noFee : text.limit}</Text>
    </ShipmentSheet>
  );
}

/**
 * Uses `||`, not `??`, so that a name of only spaces, which trims to an empty string, also falls
 * back to the code.
 */
const nameOf = ({ name, code }: ShipmentCouponOption) => name?.trim() || code;

function savingOf(coupon: ShipmentCouponOption, fee: number | undefined, currency: string, text: (typeof TEXTS)['en']): string {
  const discount = discountMinor(coupon);
  // `canApply` demands a discount above 0, so a coupon worth 0 against a fee of 0 would read as
  // unavailable. This exception lets it show its saving of 0. Only the text changes: the row stays
  // disabled, because the list asks `canApply` alone.
  const isWorthNothing = fee === 0 && discount === 0 && coupon.eligible && coupon.currency === currency;
  // The undefined check covers a discount text that isn't an amount, such as "-5", and leaves a
  // plain number for the money format below.
  if (discount === undefined || !(isWorthNothing || canApply(coupon, fee, currency))) return text.notApplicable;
  const saving = `${text.save} ${shipmentMoney(discount, currency)}`;
  // If the title already fell back to the code, the code isn't repeated here. A coupon named
  // "Spring" with code "S5" gets "S5 · Save …" as its detail.
  return nameOf(coupon) === coupon.code ? saving : `${coupon.code} · ${saving}`;
}

type RowProps = { title: string; detail?: string; chosen: boolean; muted?: boolean; disabled: boolean; onPress(): void };

/**
 * `muted` is separate from `disabled`: while the page is busy no row can be tapped, but only
 * coupons that can't apply turn grey. The label holds just the title, so the detail is passed as
 * the value text for screen readers.
 */
const Row = ({ title, detail, chosen, muted = false, disabled, onPress }: RowProps) => (
  <Choice
    role="radio"
    chosen={chosen}
    label={title}
    aria-valuetext={detail}
    disabled={disabled}
    onPress={onPress}
    style={styles.row}
  >
    <View style={s.grow}>
      <Text style={[s.body, muted && styles.muted]}>{title}</Text>
      {detail && <Text style={s.muted}>{detail}</Text>}
    </View>
    <MaterialIcon
      name={chosen ? 'radio-button-checked' : 'radio-button-unchecked'}
      size={22}
      color={muted ? colors.border : colors.ink}
    />
  </Choice>
);

/**
 * Each pair is English first, then Chinese.
 */
const TEXTS = texts({
  title: ['Storage Coupons', '仓储优惠券'],
  close: ['Close storage coupons', '关闭仓储优惠券'],
  explanation: [
    'Apply one coupon to overdue storage fees across all selected items. Shipping, packaging and protection fees are excluded.',
    '一张优惠券适用于全部所选商品的超期仓储费，不包括运费、包装和保险费用。',
  ],
  fee: ['Overdue storage fee', '超期仓储费'],
  unavailable: ['Unavailable', '暂不可用'],
  loading: ['Loading storage coupons', '正在加载仓储优惠券'],
  notLoaded: ['Storage coupons could not be loaded. Try again.', '仓储优惠券加载失败，请重试。'],
  retry: ['Retry coupons', '重试优惠券'],
  none: ['No coupon', '不使用优惠券'],
  noCoupons: ['No storage coupons available for this shipment.', '本次发货暂无可用仓储优惠券。'],
  save: ['Save', '减免'],
  notApplicable: ['Unavailable for this storage fee', '不适用于当前仓储费'],
  replaces: ['Using a storage coupon replaces the current shipping coupon.', '使用仓储优惠券将替换当前运费优惠券。'],
  failed: ['Coupon update failed. Review the refreshed options and try again.', '优惠券更新失败，请核对刷新后的优惠券并重试。'],
  noFee: ['There are no overdue storage fees for the selected items.', '所选商品没有超期仓储费。'],
  limit: [
    'A coupon changes the fee only. Items at the 180-day limit remain unavailable for shipment.',
    '优惠券仅减免费用，达到 180 天存放上限的商品仍不可发货。',
  ],
  applying: ['Applying…', '使用中…'],
  done: ['Done', '完成'],
});

const styles = StyleSheet.create({
  row: { minHeight: 56, paddingVertical: 8, gap: 12, flexDirection: 'row', alignItems: 'center' },
  muted: { color: colors.muted },
});
