/*
 * Draws three parts of a warehouse row: its status, its photos with the storage time, and the
 * links to services and note. Each part derives its texts from the record and reports presses
 * through the callbacks in `RowActions`. Only `StatusEntry` also opens pages itself, for a
 * shipment, an open inspection question or an item that may only be returned. Nothing is loaded or
 * stored here, so a change shows up when the parent passes a new row.
 */
import { StyleSheet, Text, View } from 'react-native';
import { texts } from '@/core/rules/texts';
import { rowStatusLabels, showsStatus, storageUrgency } from '@/features/warehouse/home/rowStatus';
import { qcRoundStateLabels } from '@/features/warehouse/inspection/qcLabels';
import { purchasedServices, type WarehouseRecord } from '@/features/warehouse/records';
import { managePage } from '@/features/warehouse/selection';
import { sheet } from '@/features/warehouse/sheets/sheetParts';
import { storageTexts } from '@/features/warehouse/sheets/storageTexts';
import { storageTimeLabel } from '@/features/warehouse/storageTime';
import { Image } from '@/platform/image';
import { useLanguage, useTexts } from '@/ui/hooks/useTexts';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';
import { WarehouseIcon } from '@/ui/warehouse/controls';
import { warehouseCopy } from '@/ui/warehouse/copy';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

export type RowActions = {
  onToggle(): void;
  onStorage(): void;
  /** The customer pressed one of these photos. */
  onPreview(photos: string[], index: number): void;
  /** Without one of the following, a press opens the row's own page. */
  onNote?(): void;
  onServices?(): void;
  onDetails?(): void;
  onConfirmInbound?(): void;
};

/**
 * `onDetails` is optional in `RowActions` but required here, because it is the last fallback for a
 * press. The parent must therefore supply a default before it renders this part.
 */
type StatusProps = Pick<RowActions, 'onConfirmInbound' | 'onStorage' | 'onServices'> & {
  row: WarehouseRecord;
  disabled: boolean;
  onDetails(): void;
};

/** Says why a row can't be shipped yet. A press opens the place where the customer can change that. */
export function StatusEntry({ row, disabled, onConfirmInbound, onStorage, onServices, onDetails }: StatusProps) {
  // The hooks must run before the early return below, since the same row may show a status in one
  // render and none in the next.
  const copy = useTexts(warehouseCopy);
  const labels = useTexts(rowStatusLabels);
  const states = useTexts(qcRoundStateLabels);
  const storage = useTexts(storageTexts);
  if (!showsStatus(row)) return null;
  // Holds the text itself, not a boolean: it serves as a condition in the next lines and as the
  // label further down. It is falsy if the row has no storage data or the limit isn't reached.
  const limitReached = row.retail?.storage?.limitReached && storage.limitReached;
  // The check of `parcelId` is what permits the `!` in `openQuestion`, which is used only if this
  // is true. A "qc_issue" without a parcel is treated like any other status.
  const isQuestion = row.status === 'qc_issue' && row.parcelId !== undefined;
  const openQuestion = () => openPage({ pathname: '/warehouse/[id]', params: { id: row.parcelId! } });
  const isStored = row.status === 'storage_active' || limitReached;
  // it can't be shipped any more, but returned
  const mayOnlyReturn = limitReached && row.retail?.allowedActions.includes('request_return');
  const openItem = () => openPage(managePage(row.id));
  // The case that only allows a return must come first, because `isStored` is true for it as well
  // and would open the storage sheet instead. A row that isn't stored opens its services, or its
  // details if there is no `onServices`.
  const openOther = mayOnlyReturn ? openItem : isStored ? onStorage : (onServices ?? onDetails);
  // An open question goes before the confirmation, and the confirmation before storage, services
  // and details. A shipment overrides all of these in `onPress`.
  const manage = isQuestion ? openQuestion : (onConfirmInbound ?? openOther);
  const { shipmentId } = row;
  const openShipment = () => openPage({ pathname: '/parcels/[id]', params: { id: shipmentId! } });
  // The first match wins: a row with a shipment reads as shipped even if its storage limit is
  // reached. A status without its own label falls back to `labels.other`.
  const status = (shipmentId && labels.shipped) || limitReached || (labels[row.status] ?? labels.other);
  const label = isQuestion ? `${status} · ${states.WAITING}` : status;
  return (
    <Pressable
      role="button"
      aria-label={`${copy.manage} ${row.title}`}
      aria-valuetext={label}
      disabled={disabled}
      onPress={shipmentId ? openShipment : manage}
      style={styles.status}
    >
      <Text style={[sheet.text, styles.grow]}>{label}</Text>
      <WarehouseIcon name="smallChevron" />
    </Pressable>
  );
}

type ToolsProps = Pick<RowActions, 'onPreview' | 'onStorage'> & {
  row: WarehouseRecord;
  nowIso: string;
  /**
   * Left out and empty mean the same here: instead of photos there is one link. It retries if
   * `onRetryPhotos` is set and otherwise opens the details.
   */
  photos?: string[];
  /** Set when the photos could not be loaded. */
  onRetryPhotos?(): void;
  onDetails(): void;
};

/**
 * Limits only the thumbnails. With six photos, four are drawn, but a press on the third calls
 * `onPreview` with all six and the index 2. The index fits the full list because the thumbnails
 * are cut from its start.
 */
const SHOWN_PHOTOS = 4;

/** The inspection photos and the remaining storage time. */
export function RowTools({ row, nowIso, photos: urls = [], onRetryPhotos, onPreview, onStorage, onDetails }: ToolsProps) {
  const copy = useTexts(warehouseCopy);
  const language = useLanguage();
  const { title, deadline } = row;
  // The value chooses the icon and is also the name of a style, so `urgent` and `overdue` in
  // `styles` must keep the names that `storageUrgency` returns. Without urgency the normal icon
  // and text colour are used.
  const urgency = storageUrgency(deadline, nowIso);
  const timeLeft = storageTimeLabel(deadline, nowIso, language, row.retail?.storage) ?? copy.unknownStorage;
  // The `hitSlop` of 4 on each photo fills the gap of 8 between two of them exactly, so
  // neighbouring press areas meet without overlapping. The index in the `key` keeps keys unique if
  // a URL occurs twice.
  return (
    <View style={styles.tools}>
      {urls.length > 0 ? (
        <View style={styles.photos}>
          {urls.slice(0, SHOWN_PHOTOS).map((url, index) => (
            <Pressable
              key={`${index}:${url}`}
              role="button"
              aria-label={`${title} ${copy.qc} ${index + 1}`}
              hitSlop={4}
              onPress={() => onPreview(urls, index)}
            >
              <Image source={resolveMediaSource(url)} contentFit="cover" style={styles.photo} />
              <Text maxFontSizeMultiplier={1.2} style={styles.caption}>{`QC${index + 1}`}</Text>
            </Pressable>
          ))}
        </View>
      ) : (
        <Pressable role="button" hitSlop={12} onPress={onRetryPhotos ?? onDetails} style={styles.shrink}>
          <Text style={sheet.small}>{onRetryPhotos ? copy.retryQc : copy.noQc}</Text>
        </Pressable>
      )}
      <Pressable
        role="button"
        aria-label={`${title} ${copy.storage}`}
        aria-valuetext={timeLeft}
        hitSlop={12}
        onPress={onStorage}
        style={styles.time}
      >
        {urgency === 'overdue' && <WarehouseIcon name="overdue" />}
        {urgency === 'urgent' && <WarehouseIcon name="history" opacity={1} tintColor={warehouseColors.urgent} />}
        {!urgency && <WarehouseIcon name="history" />}
        <Text style={[sheet.small, styles.shrink, urgency && styles[urgency]]}>{timeLeft}</Text>
      </Pressable>
    </View>
  );
}

type EntriesProps = { row: WarehouseRecord; knowsNote: boolean; onNote(): void; onServices(): void };

/** Links to the services and the note of a row. */
export function RowEntries({ row, knowsNote, onNote, onServices }: EntriesProps) {
  const copy = useTexts(warehouseCopy);
  const text = useTexts(TEXTS);
  const services = purchasedServices(row);
  // An unknown list differs from an empty one: undefined gives the neutral "view" text, an empty
  // list "Add", and two services "2 purchased".
  const servicesText = services ? (services.length > 0 ? text.purchased(services.length) : text.add) : copy.view;
  // Only an empty string means that there is known to be no note, and gives "Add". If the note is
  // undefined, the text just offers to view it, since a note may exist.
  const noteText = row.note?.trim() ? text.oneNote : row.note === '' ? text.add : copy.view;
  // For a row that isn't retail and whose note isn't known, the link is named after the parcel
  // details instead of the note.
  const noteLabel = knowsNote || row.kind === 'retail' ? copy.note : text.parcel;
  return (
    <View>
      <Entry title={row.title} label={copy.extra} value={servicesText} onPress={onServices} />
      <Entry title={row.title} label={noteLabel} value={noteText} onPress={onNote} />
    </View>
  );
}

/**
 * The row's title is part of the accessible label, because the same links repeat in each row and
 * would otherwise sound alike in a screen reader. The visible label leaves it out.
 */
const Entry = ({ title, label, value, onPress }: { title: string; label: string; value: string; onPress(): void }) => (
  <Pressable role="button" aria-label={`${title} ${label}`} aria-valuetext={value} onPress={onPress} style={styles.entry}>
    <Text style={[sheet.small, styles.grow]}>{label}</Text>
    <Text style={[sheet.small, styles.value]}>{value}</Text>
    <WarehouseIcon name="smallChevron" />
  </Pressable>
);

const TEXTS = texts({
  add: ['Add', '添加'],
  purchased: [(count: number) => `${count} purchased`, (count) => `${count} 项已购`],
  oneNote: ['1 Note', '1 条备注'],
  parcel: ['Parcel details', '包裹详情'],
});

/**
 * Only for the styles below. Inside the components, the `row` property hides this constant.
 */
const row = { flexDirection: 'row', alignItems: 'center' } as const;

/**
 * The 46 of `tools` is the 32 of a photo plus the 14 of its caption line, so a change to either
 * must be made there too.
 */
const styles = StyleSheet.create({
  grow: { flex: 1 },
  shrink: { flexShrink: 1 },
  status: {
    ...row,
    minHeight: 44,
    paddingVertical: 8,
    paddingHorizontal: 12,
    gap: 8,
    borderRadius: 8,
    backgroundColor: warehouseColors.canvas,
  },
  // as high as with photos, so that the row doesn't grow when they arrive
  tools: { ...row, minHeight: 46, gap: 12, justifyContent: 'space-between' },
  photos: { flexDirection: 'row', gap: 8 },
  photo: { width: 32, height: 32, borderRadius: 4, backgroundColor: warehouseColors.canvas },
  caption: { ...warehouseFonts.regular, fontSize: 10, lineHeight: 14, color: warehouseColors.muted, textAlign: 'center' },
  time: { ...row, gap: 4, flexShrink: 1 },
  urgent: { color: warehouseColors.urgent },
  overdue: { color: warehouseColors.overdue },
  entry: { ...row, minHeight: 36, gap: 6 },
  value: { color: warehouseColors.ink },
});
