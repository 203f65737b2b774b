import type { ForwardingCategory, ForwardingPreAlertInput } from '@/core/contracts/forwarding';
import { decimalToSafeMinor } from '@/core/rules/money';
import { isFilled } from '@/core/rules/values';

/** The form, as it was typed. */
export type PreAlertForm = {
  trackingNo: string;
  parcelName: string;
  declaredValueCny: string;
  category: ForwardingCategory | '';
  note: string;
};

export const EMPTY_PRE_ALERT: PreAlertForm = { trackingNo: '', parcelName: '', declaredValueCny: '', category: '', note: '' };

export const isComplete = ({ trackingNo, parcelName, category }: PreAlertForm): boolean =>
  isFilled(trackingNo) && isFilled(parcelName) && category !== '';

/** Throws when the value isn't an amount of yuan. */
export function preAlertInput({ declaredValueCny, category, ...form }: PreAlertForm): ForwardingPreAlertInput {
  const declaredValueCnyMinor = decimalToSafeMinor(declaredValueCny);
  if (declaredValueCnyMinor < 0) throw new RangeError('Declared value is outside the supported range');
  return {
    trackingNo: form.trackingNo,
    parcelName: form.parcelName,
    // -0 would be sent as 0 anyway
    declaredValueCnyMinor: declaredValueCnyMinor || 0,
    category: category || 'general',
    note: form.note,
  };
}

export function preAlertFailure(error: unknown): string {
  return error instanceof Error && error.message === 'UNKNOWN_TRACKING'
    ? 'The carrier has not published this tracking number yet. Your form is preserved; retry safely.'
    : 'Unable to create the pre-alert. Review the tracking details.';
}
