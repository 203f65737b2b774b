/*
 * Defines the pair of a bought service and its delivery, and turns the state of the loaded records
 * into a notice and a status label. Both readers take the same `Loadable`, so they agree on
 * whether the records are there, still due or failed.
 */
import type { RetailItemService, ServiceDelivery } from '@/core/contracts/retail';
import { texts } from '@/core/rules/texts';
import { SERVICE_DELIVERY_STATUS_LABELS } from '@/features/warehouse/services/deliveryStatus';
import { Busy, Failure } from '@/features/warehouse/sheets/sheetParts';
import type { Loadable } from '@/ui/hooks/useLoad';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';

export type PurchasedService = {
  service: RetailItemService;
  /** The status and the result of the service, once they are loaded. */
  delivery?: ServiceDelivery;
  onOpenMedium(mediumId: string): void;
};

export type ServiceRecords = Loadable<ServiceDelivery[]>;

/** Shows that the records are loading or have failed. The services themselves are shown without them. */
export function RecordsState({ records }: { records: ServiceRecords }) {
  const text = useTexts(TEXTS);
  // Data comes first: records that are present hide both the spinner and a failure.
  if (records.data) return null;
  if (!records.failed) return <Busy label={text.loading} />;
  return <Failure message={text.failed} retryLabel={text.retry} onRetry={records.retry} />;
}

export function useStatusLabel(delivery: ServiceDelivery | undefined, { data, failed }: ServiceRecords): string {
  const language = useLanguage();
  if (delivery) return SERVICE_DELIVERY_STATUS_LABELS[language][delivery.status];
  // Without a delivery, the label depends on whether an answer is still due. Once the records are
  // loaded or have failed, waiting would not help, so it says that the status is unavailable.
  return data || failed ? TEXTS[language].unknown : TEXTS[language].pending;
}

const TEXTS = texts({
  loading: ['Loading service records', '正在加载服务记录'],
  failed: ['Service records could not be loaded. Try again.', '服务记录加载失败，请重试。'],
  retry: ['Retry service records', '重试服务记录'],
  pending: ['Loading…', '加载中…'],
  unknown: ['Status unavailable', '状态待核验'],
});
