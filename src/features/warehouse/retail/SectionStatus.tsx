/*
 * Fills the place of an empty item list with the reason for it. SectionStatus picks one of four
 * cases from the loading state, and Block draws that case, with a reload button if it gets a
 * handler.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { FulfillmentState } from '@/features/warehouse/retail/fulfillment';
import { ActionButton } from '@/features/warehouse/retail/retailParts';
import { retailFulfillmentCopy } from '@/features/warehouse/retail/retailFulfillmentCopy';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * The names match the fulfillment state, so the page can spread its whole state into this
 * component.
 */
type Props = Pick<FulfillmentState, 'items' | 'loadFailed' | 'awaiting'> & { onReload: () => void };

/** Why there are no items: not loaded, still on their way, or none. */
export function SectionStatus({ items, loadFailed, awaiting, onReload }: Props) {
  const text = useTexts(retailFulfillmentCopy);
  // Has to come before the check of items, because items can be missing after a failure too, and
  // the page would then seem to load forever.
  if (loadFailed) return <Block role="alert" icon="error-outline" title={text.loadError} onReload={onReload} />;
  if (!items) return <Block role="progressbar" icon="warehouse" title={text.loading} />;
  // Here the items have loaded. The length isn't checked, since the list shows this component only
  // when it has no rows.
  if (awaiting === 0) return <Block icon="warehouse" title={text.emptyTitle} body={text.emptyBody} />;
  // Reached for any value of awaiting except 0. Items are still expected, so the customer can
  // reload.
  return <Block role="progressbar" icon="schedule" title={text.processingTitle} body={text.processingBody} onReload={onReload} />;
}

type BlockProps = {
  role?: 'alert' | 'progressbar';
  icon: MaterialIconName;
  title: string;
  body?: string;
  onReload?: () => void;
};

/**
 * The button stands outside the live region, so a change of status is read out without the label
 * of the button.
 */
function Block({ role, icon, title, body, onReload }: BlockProps) {
  const text = useTexts(retailFulfillmentCopy);
  return (
    <View style={styles.block}>
      <View role={role} aria-live="polite" style={styles.texts}>
        <MaterialIcon name={icon} size={40} color={warehouseColors.muted} />
        <Text style={styles.title}>{title}</Text>
        {body && <Text style={styles.body}>{body}</Text>}
      </View>
      {onReload && <ActionButton icon="refresh" label={text.reload} onPress={onReload} />}
    </View>
  );
}

/**
 * The minimum height keeps the block about the same size when loading turns into a short message.
 */
const styles = StyleSheet.create({
  block: { minHeight: 220, padding: 24, gap: 16, alignItems: 'center', justifyContent: 'center' },
  texts: { gap: 8, alignItems: 'center' },
  title: { ...warehouseFonts.semibold, fontSize: 16, lineHeight: 22, color: warehouseColors.ink, textAlign: 'center' },
  body: { ...warehouseFonts.regular, fontSize: 13, lineHeight: 19, color: warehouseColors.muted, textAlign: 'center' },
});
