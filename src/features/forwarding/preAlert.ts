import type {
  ForwardingCategory,
  ForwardingPreAlertInput,
  ForwardingRepository,
  IncomingParcel,
} from '@/core/contracts/forwarding';
import { amountProblem, minorFromInput } from '@/core/rules/amountInput';
import { isRefused } from '@/core/rules/failure';
import { isFilled } from '@/core/rules/values';

/** The form, as it was typed. */
export type PreAlertForm = {
  trackingNo: string;
  parcelName: string;
  declaredValueCny: string;
  category: ForwardingCategory | '';
  note: string;
  /** The customer agrees to the policy. */
  hasConfirmed: boolean;
};

export const EMPTY_PRE_ALERT: PreAlertForm = {
  trackingNo: '',
  parcelName: '',
  declaredValueCny: '',
  category: '',
  note: '',
  hasConfirmed: false,
};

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

export const preAlertInput = ({ trackingNo, parcelName, declaredValueCny, category, note }: PreAlertForm) => ({
  trackingNo,
  parcelName,
  declaredValueCnyMinor: minorFromInput(declaredValueCny) ?? 0,
  category: category || 'general',
  note,
});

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
