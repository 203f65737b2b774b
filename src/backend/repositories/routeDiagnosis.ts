import { requireDurableId } from '@/backend/client/durableId';
import { isRecord } from '@/backend/client/json';
import { record, text } from '@/backend/client/wire';
import type { RouteDiagnosisRequest, ShipmentRouteDiagnosis } from '@/core/contracts/shipping';
import { isDateTime } from '@/core/rules/dates';

const INVALID = 'Invalid route diagnostics response';

/** Why a route can or can't carry these parcels. Refuses an answer about another route or other parcels. */
export function routeDiagnosis(value: unknown, { routeId, itemIds }: RouteDiagnosisRequest): ShipmentRouteDiagnosis {
  const { routeCode, eligible, parcelFactsVerified, parcelIssues, checkedAt, reason } = record(value);
  if (routeCode !== routeId || typeof eligible !== 'boolean' || typeof parcelFactsVerified !== 'boolean')
    throw new Error(INVALID);
  if (!Array.isArray(parcelIssues) || parcelIssues.length > itemIds.length) throw new Error(INVALID);
  const isReasonKnown = reason == null || (typeof reason === 'string' && reason.length <= 100);
  if (!isDateTime(checkedAt) || !isReasonKnown) throw new Error(INVALID);

  const issues = parcelIssues.map((issue) => parcelIssue(issue, itemIds));
  const isRepeated = new Set(issues.map(({ parcelId }) => parcelId)).size < issues.length;
  if (isRepeated || (eligible && issues.length > 0)) throw new Error('Inconsistent route diagnostics response');
  const why = reason == null ? undefined : text(reason);
  return { routeId, eligible, parcelFactsVerified, parcelIssues: issues, checkedAt, reason: why };
}

function parcelIssue(value: unknown, asked: string[]) {
  if (!isRecord(value)) throw new Error('Invalid route diagnostics parcel');
  const parcelId = requireDurableId(value.parcelId, 'shipping.diagnostics.parcelId');
  const reason = text(value.reason);
  if (!asked.includes(parcelId) || !/^[A-Z0-9_]{1,100}$/.test(reason)) throw new Error('Unrelated route diagnostics parcel');
  return { parcelId, reason };
}
