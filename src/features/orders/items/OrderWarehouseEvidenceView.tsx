/*
 * Shows what the warehouse recorded about an item: its parcel, problems found on receipt or
 * inspection, and photos. Each entry is drawn as its own block, and all blocks share one photo
 * viewer that sits next to them. A link leads on to the page of the parcel when there is an
 * inspection task. Without entries nothing but the viewer's own output is rendered.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { OrderEvidenceEntry } from '@/core/contracts/warehouse';
import { writeDate } from '@/core/rules/dates';
import { texts } from '@/core/rules/texts';
import { itemStyles } from '@/features/orders/items/itemStyles';
import { Image } from '@/platform/image';
import { LinkButton } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { useLanguage } from '@/ui/hooks/useTexts';
import { useMediaViewer } from '@/ui/media/useMediaViewer';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';
import { resolveMediaSource } from '@/ui/productImages';

/** The parcel of an item, problems with it, and its photos. */
export function OrderWarehouseEvidenceView({ rows }: { rows: OrderEvidenceEntry[] }) {
  // Held here and not in each block, so that there is one viewer however many parcels an item is
  // spread over. The blocks receive just the function that opens it.
  const photos = useMediaViewer();
  return (
    <>
      {rows.map((entry) => (
        <Evidence key={entry.parcelItemId} entry={entry} onView={photos.view} />
      ))}
      {photos.viewer}
    </>
  );
}

/**
 * The index given to onView counts positions in the images passed with it, not in the photos of
 * the entry, which may include some without a URL.
 */
type EvidenceProps = { entry: OrderEvidenceEntry; onView: (images: string[], index: number) => void };

function Evidence({ entry, onView }: EvidenceProps) {
  // Bin code, time of receipt and inspection task can be missing, and their lines are then left
  // out. The inspection link uses the parcel id for its address, and the task id merely decides
  // whether the link is shown.
  const { parcelId, parcelNo, binCode, receivedAt, receivingIssues, reviews, photos, qcTaskId } = entry;
  const language = useLanguage();
  const text = TEXTS[language];
  // The viewer gets just the photos that have a URL, so positions can differ from those in the
  // entry. For photos a, one without a URL, and b, the list is a, b, and b is at index 1 instead
  // of 2. That is why a press looks up the index by URL. If two photos share a URL, the first
  // position is used, which shows the same picture.
  const images = photos.flatMap(({ url }) => url || []);
  // Writes a date in the current language. A dash takes its place if the date can't be written, so
  // that a label such as "Received" isn't left without a value.
  const moment = (date: string) => writeDate(date, '7/6/2026, 4:05:09 PM', language) || '—';
  return (
    <View testID={`warehouse-evidence-${entry.orderItemId}`} style={itemStyles.records}>
      <Text selectable style={ui.body}>{`${text.parcel} · ${parcelNo}`}</Text>
      {binCode ? <Text style={ui.muted}>{`${text.location} · ${binCode}`}</Text> : null}
      {receivedAt ? <Text style={ui.muted}>{`${text.received} · ${moment(receivedAt)}`}</Text> : null}
      {receivingIssues.map(({ id, status, description }) => (
        <View key={id} style={styles.issue}>
          <Text style={ui.body}>{`${text.receivingIssue} · ${status === 'RESOLVED' ? text.handled : text.open}`}</Text>
          <Text style={ui.muted}>{description}</Text>
        </View>
      ))}
      {reviews.map(({ id, reasonCode, note, state, choice, deadline }) => (
        <View key={id} style={styles.issue}>
          <Text style={ui.body}>{`${text.inspectionIssue} · ${reasonCode}`}</Text>
          <Text style={ui.muted}>{note}</Text>
          <Text style={ui.body}>{state === 'ACCEPTED' ? text.accepted : choice ? text.chosen : text.choose}</Text>
          {deadline ? <Text style={ui.muted}>{`${text.deadline} · ${moment(deadline)}`}</Text> : null}
        </View>
      ))}
      {photos.length > 0 && (
        <View style={itemStyles.photos}>
          {photos.map(({ id, url }) =>
            url ? (
              <Pressable key={id} role="button" aria-label={text.photo} onPress={() => onView(images, images.indexOf(url))}>
                <Image source={resolveMediaSource(url)} contentFit="cover" style={itemStyles.photo} />
              </Pressable>
            ) : (
              <Text key={id} style={ui.muted}>
                {text.noPhoto}
              </Text>
            ),
          )}
        </View>
      )}
      {qcTaskId ? (
        <LinkButton
          label={text.inspection}
          onPress={() => openPage({ pathname: '/warehouse/[id]', params: { id: parcelId } })}
          style={itemStyles.link}
        />
      ) : null}
    </View>
  );
}

/**
 * The three texts for a review follow an order of precedence: an accepted item says so even if a
 * choice is recorded, a recorded choice comes next, and the customer is asked to choose only when
 * neither applies. A receiving issue counts as open for any status other than RESOLVED.
 */
const TEXTS = texts({
  parcel: ['Warehouse parcel', '仓库包裹'],
  location: ['Storage location', '库位'],
  received: ['Received', '签收时间'],
  receivingIssue: ['Receiving issue for this parcel', '本包裹收货异常'],
  handled: ['Handled', '已处理'],
  open: ['Needs follow-up', '待核实处理'],
  inspectionIssue: ['Inspection issue for this item', '本商品质检异常'],
  accepted: ['Item accepted', '已接受商品'],
  chosen: ['Your preference is recorded for team follow-up', '已记录你的意向，待工作人员处理'],
  choose: ['Review and choose how to proceed', '请查看并确认处理方案'],
  deadline: ['Confirm by', '确认截止'],
  photo: ['View this item inspection photo', '查看本商品质检图片'],
  noPhoto: ['Photo unavailable. Refresh to retry.', '图片暂不可用，请刷新'],
  inspection: ['View inspection and discussion', '查看质检与异常沟通'],
});

/**
 * Shared by receiving issues and inspection reviews. The frame keeps the lines of one problem
 * together when several follow each other.
 */
const styles = StyleSheet.create({
  issue: { padding: 8, gap: 4, borderWidth: 1, borderColor: commerceColors.border, borderRadius: 6 },
});
