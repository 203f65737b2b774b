/*
 * Holds the rules of a pre-declaration: what the form contains, when it is complete, how it
 * becomes a request and how that is sent. announceParcel notes the tracking number in storage
 * before the request and clears it once the parcel is known to have arrived. After a failure it
 * searches the backend's list before it gives up. What it throws becomes a sentence for the
 * customer in preAlertFailure.
 */
import type {
  ForwardingCategory,
  ForwardingPreAlertInput,
  ForwardingRepository,
  IncomingParcel,
} from '@/core/contracts/forwarding';
import { amountProblem, minorFromInput } from '@/core/rules/amountInput';
import { isRefused } from '@/core/rules/failure';
import { decimalOf } from '@/core/rules/money';
import { isFilled } from '@/core/rules/values';
import type { Unsettled } from '@/features/payments/unsettled';

/** The form, as it was typed. */
export type PreAlertForm = {
  trackingNo: string;
  parcelName: string;
  /**
   * Stays text until preAlertInput turns it into minor units, so 12,5 becomes 1250.
   */
  declaredValueCny: string;
  category: ForwardingCategory | '';
  note: string;
  /** The customer agrees to the policy. */
  hasConfirmed: boolean;
};

/**
 * Must not be changed in place. The screen compares its form with this object by identity, and the
 * draft compares by JSON, for which the order of the keys counts too.
 */
export const EMPTY_PRE_ALERT: PreAlertForm = {
  trackingNo: '',
  parcelName: '',
  declaredValueCny: '',
  category: '',
  note: '',
  hasConfirmed: false,
};

/**
 * A stored draft whose category isn't a key here is discarded.
 */
export const CATEGORIES: Record<ForwardingCategory, string> = {
  general: 'General',
  electronics: 'Electronics',
  fashion: 'Fashion',
  restricted: 'Restricted',
};

/** The fields from top to bottom. */
export const PRE_ALERT_FIELDS = ['trackingNo', 'parcelName', 'declaredValueCny', 'category', 'note', 'hasConfirmed'] as const;

const INCOMPLETE = 'Complete the parcel information and confirm the policy.';

export const checkPreAlert = (form: PreAlertForm): Partial<Record<keyof PreAlertForm, string>> => ({
  trackingNo: isFilled(form.trackingNo) ? undefined : INCOMPLETE,
  parcelName: isFilled(form.parcelName) ? undefined : INCOMPLETE,
  declaredValueCny: amountProblem(form.declaredValueCny, 'en'),
  category: form.category ? undefined : INCOMPLETE,
  hasConfirmed: form.hasConfirmed ? undefined : INCOMPLETE,
});

/**
 * Meant for a form that has passed checkPreAlert, which requires a category; the fallback
 * satisfies the type. Text that can't be read as an amount gives 0.
 */
export const preAlertInput = ({ trackingNo, parcelName, declaredValueCny, category, note }: PreAlertForm) => ({
  trackingNo,
  parcelName,
  declaredValueCnyMinor: minorFromInput(declaredValueCny) ?? 0,
  category: category || 'general',
  note,
});

type Repository = Pick<ForwardingRepository, 'createPreAlert' | 'list'>;

/**
 * Announces a parcel. `isEarlier` means that the backend keeps an earlier announcement, with other details. When the answer
 * to the `last` one was lost and the customer has corrected its number, this first looks whether it has arrived.
 */
export async function announceParcel(
  request: ForwardingPreAlertInput & { idempotencyKey: string },
  { createPreAlert, list }: Repository,
  last: Unsettled<'parcel'>,
): Promise<IncomingParcel & { isEarlier?: boolean }> {
  // The trimmed number is both the key of the stored record and what is looked for in the list: "
  // YT1 " is found as "YT1".
  const trackingNo = request.trackingNo.trim();
  const find = async (wanted: string) => (await list()).find((parcel) => parcel.trackingNo === wanted);

  // A record that can't be read counts as none.
  const sent = await last.read().catch(() => undefined);
  // The same number again is a plain retry and skips this search. If the list can't be fetched,
  // the error goes to the caller and nothing is sent, so the record of the first number isn't
  // overwritten.
  if (sent && sent.key !== trackingNo && (await find(sent.key))) {
    // Cleared before throwing, so that the next submission isn't stopped for the same reason.
    await last.clear(sent.key);
    throw new Error('OTHER_NUMBER_ANNOUNCED');
  }
  // a full phone can announce parcels too
  await last.write({ key: trackingNo }).catch(() => {});
  let parcel: IncomingParcel & { isEarlier?: boolean };
  try {
    parcel = await createPreAlert(request);
  } catch (error) {
    // The request may have arrived although it failed. If the list fails as well, the first error
    // is the one to report, and the record stays for the next attempt.
    const found = await find(trackingNo).catch(() => undefined);
    if (!found) throw error;
    // Compares the details as the customer would read them, so spaces around the name or note make
    // no difference.
    parcel = { ...found, isEarlier: detailsOf(found) !== detailsOf(request) };
  }
  await last.clear(trackingNo);
  return parcel;
}

/** "Shoes · General · CNY 12.50 · Fragile", without what the backend hasn't told. */
export const detailsOf = ({ parcelName, category, declaredValueCnyMinor: value, note }: ForwardingPreAlertInput): string =>
  [parcelName.trim(), CATEGORIES[category], value > 0 && `CNY\u00A0${decimalOf(value)}`, note.trim()].filter(Boolean).join(' · ');

/**
 * A known message has its own sentence. Otherwise it matters whether the backend refused, which
 * calls for a correction, or gave no answer, in which case submitting again finds out.
 */
export const preAlertFailure = (error: unknown): string =>
  FAILURES.get(error instanceof Error ? error.message : '') ??
  (isRefused(error)
    ? 'Unable to create the pre-alert. Review the tracking details.'
    : 'We got no answer. Submit again to see whether your package is pre-declared.');

const FAILURES = new Map([
  ['UNKNOWN_TRACKING', 'The carrier has not published this tracking number yet. Your form is preserved; retry safely.'],
  [
    'OTHER_NUMBER_ANNOUNCED',
    'Your last request has arrived, with the other tracking number. Submit again to pre-declare this one too.',
  ],
]);
