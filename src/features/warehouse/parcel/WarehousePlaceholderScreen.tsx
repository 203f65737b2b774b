/*
 * Shows a title, an icon and a sentence about an update for a page that has no content yet, with a
 * button to a place that already serves the same need. The kind selects the icon, the texts and
 * the button's target, and the two route components at the end each fix one kind.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { texts } from '@/core/rules/texts';
import { openSupport } from '@/features/help/helpParts';
import { WarehouseSubPage } from '@/features/warehouse/parcel/WarehouseSubPage';
import { VelmoraButton } from '@/ui/brand/controls';
import { useTexts } from '@/ui/hooks/useTexts';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * Used as the key of the icons, the targets, the titles and the button labels, so a new kind needs
 * an entry in each of them.
 */
type Kind = 'notifications' | 'support';

const ICONS = { notifications: 'notifications-active', support: 'headset-mic' } as const;

/** The pages that have what the customer looks for here. */
const OTHER_PAGES = { notifications: () => openPage('/messages'), support: openSupport };

/** Shown instead of pages that don't exist yet. */
export function WarehousePlaceholderScreen({ kind }: { kind: Kind }) {
  const { bottom } = useSafeAreaInsets();
  const text = useTexts(TEXTS);
  // The bottom inset replaces the body's padding of 24 on that side: an inset of 34 gives 34, and
  // none gives 0. The testID ends in the kind, as in warehouse-placeholder-support.
  return (
    <WarehouseSubPage title={text[kind]} color={warehouseColors.surface} testID={`warehouse-placeholder-${kind}`}>
      <View style={[styles.body, { paddingBottom: bottom }]}>
        <MaterialIcon name={ICONS[kind]} size={72} color={warehouseColors.disabledControlText} />
        <Text style={styles.title}>{text[kind]}</Text>
        <Text style={styles.sentence}>{text.updating}</Text>
        <VelmoraButton onPress={OTHER_PAGES[kind]}>{text.other[kind]}</VelmoraButton>
      </View>
    </WarehouseSubPage>
  );
}

export const WarehouseNotificationsRoute = () => <WarehousePlaceholderScreen kind="notifications" />;
export const WarehouseSupportRoute = () => <WarehousePlaceholderScreen kind="support" />;

/**
 * Each pair has the English text first and the Chinese second. The button labels are paired as
 * whole objects, so both need the same keys.
 */
const TEXTS = texts({
  notifications: ['Notifications', '通知'],
  support: ['Support', '客服'],
  updating: ['This page is being updated.', '该页面正在更新中。'],
  other: [
    { notifications: 'Messages', support: 'Contact support' },
    { notifications: '消息', support: '联系客服' },
  ],
});

const styles = StyleSheet.create({
  body: { flex: 1, padding: 24, gap: 12, alignItems: 'center', justifyContent: 'center' },
  title: { ...warehouseFonts.semibold, fontSize: 20, lineHeight: 28, color: warehouseColors.ink },
  sentence: { ...warehouseFonts.regular, fontSize: 14, lineHeight: 20, color: warehouseColors.muted, textAlign: 'center' },
});
