import type {
  ForwardingCategory,
  ForwardingPreAlertInput,
  ForwardingRepository,
  IncomingParcel,
} from '@/core/contracts/forwarding';
import { decimalToSafeMinor } from '@/core/rules/money';
import { isRefused } from '@/core/rules/refusal';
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

type Repository = Pick<ForwardingRepository, 'createPreAlert' | 'list'>;

/**
 * Announces a parcel. After a failure, the announcement can exist all the same: the customer has made it before
 * (`isEarlier`), or only the answer was lost.
 */
export async function announce(
  repository: Repository,
  request: ForwardingPreAlertInput & { idempotencyKey: string },
): Promise<IncomingParcel & { isEarlier?: boolean }> {
  try {
    return await repository.createPreAlert(request);
  } catch (error) {
    const known = await repository.list().catch(() => []);
    const found = known.find(({ trackingNo }) => trackingNo === request.trackingNo.trim());
    if (!found) throw error;
    return { ...found, isEarlier: isRefused(error) };
  }
}

export function preAlertFailure(error: unknown): string {
  return error instanceof Error && error.message === 'UNKNOWN_TRACKING'
    ? 'The carrier has not published this tracking number yet. Your form is preserved; retry safely.'
    : 'Unable to create the pre-alert. Review the tracking details.';
}
