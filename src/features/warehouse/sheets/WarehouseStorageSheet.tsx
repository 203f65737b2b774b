/*
 * Shows how long an item may stay in storage, the facts behind that and the fee. The account comes
 * from `loadStorage` once it has answered, and until then from the row. `TimeLine`, the list of
 * facts and `Fee` all receive this same account, and without one they fall back to the row's
 * deadline and earlier storage periods. The fee alone is withheld while loading or after a
 * failure, since an old amount could mislead. With `endStorage`, a footer is added that locks the
 * sheet while the command runs.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { RetailDailyStorage } from '@/core/contracts/retail';
import { writeDate } from '@/core/rules/dates';
import type { Language } from '@/core/rules/texts';
import type { WarehouseRecord } from '@/features/warehouse/records';
import { Busy, Failure, SheetBody, sheet } from '@/features/warehouse/sheets/sheetParts';
import { percentText } from '@/features/warehouse/sheets/percent';
import { storageTexts } from '@/features/warehouse/sheets/storageTexts';
import { daysOverdue, storagePaidUntil, storageTimeLabel } from '@/features/warehouse/storageTime';
import { useCommand } from '@/ui/hooks/useCommand';
import { useLoad } from '@/ui/hooks/useLoad';
import { useLanguage } from '@/ui/hooks/useTexts';
import { ShipmentButton, ShipmentFact } from '@/ui/shipment/controls';
import { warehouseMoney } from '@/ui/warehouse/money';
import { warehouseColors } from '@/ui/warehouse/tokens';
import { WarehouseDetailSheet } from '@/ui/warehouse/WarehouseDetailSheet';

type Props = {
  row: Pick<WarehouseRecord, 'key' | 'retail' | 'parcel' | 'disposition' | 'deadline'>;
  /**
   * The time against which the deadline is measured. It comes from the caller, and the sheet does
   * not advance it.
   */
  nowIso: string;
  /** Loads the current fees. Undefined for a parcel, which has none. */
  loadStorage?(): Promise<RetailDailyStorage | undefined>;
  /**
   * Only changes the label of the quantity: selected or available.
   */
  quantitySelected?: boolean;
  /** Ends the paid storage of an item and opens its shipment. Missing when there is none. */
  endStorage?(): Promise<void>;
  onClose(): void;
};

/** The storage time and its costs. The backend calculates the fees. */
export function WarehouseStorageSheet({ row, nowIso, loadStorage, quantitySelected = true, endStorage, onClose }: Props) {
  const language = useLanguage();
  const text = storageTexts[language];
  // in an object, because `undefined` is a valid answer and not missing data
  const load = async () => ({ storage: await loadStorage?.() });
  // Without `loadStorage` nothing is requested, and the sheet shows what the row holds.
  const refreshed = useLoad(['warehouse storage', row.key], load, { enabled: loadStorage !== undefined });
  const { loading } = refreshed;
  // An error is hidden during a retry, so the spinner replaces the message instead of standing
  // beside it.
  const failed = !loading && Boolean(refreshed.error);
  // A finished load wins even if its `storage` is undefined: then there is no account, and the
  // older one in the row must not return. The row counts only while no answer is there.
  const storage = refreshed.data ? refreshed.data.storage : row.retail?.storage;
  const ending = useCommand(async () => endStorage?.());
  // Keeps the sheet open while storage is being ended, so that a failure can be shown and retried
  // here.
  const close = () => {
    if (!ending.busy) onClose();
  };
  // Without `endStorage` this is undefined, and the sheet gets no footer of its own.
  const footer = endStorage && (
    <View style={styles.footer}>
      {ending.failure && <Failure message={text.notEnded} onRetry={ending.failure.retry} />}
      <ShipmentButton disabled={ending.busy} onPress={() => void ending.run()}>
        {text.endStorage}
      </ShipmentButton>
      <ShipmentButton secondary disabled={ending.busy} onPress={close}>
        {text.done}
      </ShipmentButton>
    </View>
  );
  // The stored facts stay visible during a refresh and after a failure. `isCurrent` tells `Fee`
  // whether its amount may be shown.
  return (
    <WarehouseDetailSheet title={text.title} actionLabel={text.done} closeLabel={text.close} footer={footer} onClose={close}>
      <SheetBody testID="warehouse-storage-details">
        {loading && <Busy label={text.refreshing} />}
        {failed && <Failure message={text.failed} retryLabel={text.retryFees} onRetry={refreshed.retry} />}
        <TimeLine row={row} storage={storage} nowIso={nowIso} />
        <View>
          {(storage ? accountFacts(storage, quantitySelected, language) : otherFacts(row, language)).map(([label, value]) => (
            <ShipmentFact key={label} label={label} value={value} />
          ))}
        </View>
        <Fee row={row} storage={storage} isCurrent={!loading && !failed} />
      </SheetBody>
    </WarehouseDetailSheet>
  );
}

type Parts = { row: Props['row']; storage: RetailDailyStorage | undefined };

function TimeLine({ row, storage, nowIso }: Parts & { nowIso: string }) {
  const language = useLanguage();
  const text = storageTexts[language];
  // With an account, the paid time counts and the row's own deadline is ignored.
  const deadline = storage ? storagePaidUntil(storage) : row.deadline;
  // Reaching the limit counts as overdue by itself, whatever the number of days.
  const isOver = storage?.limitReached || daysOverdue(deadline, nowIso, storage) > 0;
  // The order matters: a destroyed item has no time left to count, and a reached limit outranks
  // the remaining or overdue days.
  const words = () => {
    if (row.disposition) return text.destroyed;
    if (storage?.limitReached) return text.limitReached;
    return storageTimeLabel(deadline, nowIso, language, storage) ?? text.noDeadline;
  };
  // A destroyed item is not marked as overdue, even if its deadline has passed.
  return <Text style={[sheet.strong, isOver && !row.disposition && styles.overdue]}>{words()}</Text>;
}

/**
 * The label is also the React key, so labels within one list must differ.
 */
type Fact = readonly [label: string, value: string];

/**
 * A missing date, or one that yields no text, becomes a dash.
 */
const moment = (date: string | undefined, language: Language) => writeDate(date ?? '', '6 Jul 2026, 16:05:09', language) || '—';

function accountFacts(storage: RetailDailyStorage, quantitySelected: boolean, language: Language): Fact[] {
  const text = storageTexts[language];
  // The end of the paid period is listed only if days have been paid. At `paidThroughDay` 0 the
  // row is left out, and the end of free storage stands alone.
  return [
    [text.receivedAt, moment(storage.receivedAt, language)],
    [text.freeStorage, text.freeDays(storage.freeDays)],
    [text.freeUntil, moment(storage.freeUntil, language)],
    ...(storage.paidThroughDay > 0 ? [[text.periodEnds, moment(storagePaidUntil(storage), language)] as const] : []),
    [text.limit(storage.limitDays), moment(storage.limitAt, language)],
    [quantitySelected ? text.selectedQuantity : text.availableQuantity, String(storage.quantity)],
    [text.value, warehouseMoney(storage.purchaseValueMinor, storage.currency, language)],
    [text.billedDays, String(storage.billableDays)],
    [text.dailyRate, text.ofValue(percentText(storage.dailyRate))],
  ];
}

/** Under the old terms, customers paid for whole periods. This shows the last one. */
function otherFacts({ parcel, retail }: Props['row'], language: Language): Fact[] {
  const text = storageTexts[language];
  const received: Fact = [text.receivedAt, moment(parcel?.receivedAt, language)];
  // Takes the last entry as it stands, so the periods must be in order of time.
  const period = retail?.storageCycles.at(-1);
  // Without a period there are no terms to show, only the date of receipt.
  if (!period) return [received, [text.terms, text.unavailable]];
  // Empty if the rate is no plain decimal number. The list then shows a dash and not a lone
  // percent sign.
  const rate = percentText(period.monthlyRate);
  return [
    received,
    [text.history, text.prepaid],
    [text.periodStarts, moment(period.startsAt, language)],
    [text.periodEnds, moment(period.expiresAt, language)],
    [text.periodRate, rate ? `${rate}%` : '—'],
    [text.periodPaid, warehouseMoney(period.feeAmountMinor, period.currency, language)],
  ];
}

/** In these states, free storage has not begun. */
const BEFORE_INTAKE = new Set<string | undefined>(['warehouse_received', 'inspecting', 'awaiting_user_decision']);

function Fee({ row, storage, isCurrent }: Parts & { isCurrent: boolean }) {
  const language = useLanguage();
  const text = storageTexts[language];
  const isDestroyed = row.disposition !== undefined;
  // A destroyed item shows all that accrued, any other item what is still to be paid. With 7200
  // accrued and 1234.56 payable in USD, that is US$72.00 or US$12.35.
  const amount = storage && (isDestroyed ? storage.accruedFeeMinor : storage.payableFeeMinor);
  const hasPeriods = Boolean(row.retail?.storageCycles.length);
  // The set also accepts undefined, so a row without `retail` simply counts as not waiting for
  // intake.
  const isUnconfirmed = BEFORE_INTAKE.has(row.retail?.fulfillment.status);
  // Earlier periods come first, then an item before intake; the text for no rules is the last
  // resort.
  const rulesWithoutAccount = () => (hasPeriods ? text.historyRules : isUnconfirmed ? text.notYet : text.noRules);
  const rules = storage ? text.rules(storage.freeDays, percentText(storage.dailyRate)) : rulesWithoutAccount();
  // The amount becomes a dash when it is not current, but the rules below stay. A destroyed item
  // gets no lines about coupons and billing.
  return (
    <View style={styles.fee}>
      <ShipmentFact
        strong
        label={isDestroyed ? text.accruedFee : text.currentFee}
        value={storage && amount !== undefined && isCurrent ? warehouseMoney(amount, storage.currency, language) : '—'}
      />
      <Text style={sheet.quiet}>{rules}</Text>
      {storage && !isDestroyed && (
        <>
          <Text style={sheet.quiet}>{text.coupons(storage.limitDays)}</Text>
          <Text style={sheet.quiet}>{text.billing}</Text>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  overdue: { color: warehouseColors.overdue },
  footer: { gap: 8 },
  fee: { paddingTop: 12, gap: 8, borderTopWidth: 1, borderTopColor: warehouseColors.border },
});
