/*
 * Shows a small card of actions over the history and closes itself before it runs the chosen one.
 * It keeps no state: the caller mounts it for one conversation and unmounts it in `onClose`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { AiIcon, type AiIconName } from '@/features/assistant/AiIcon';
import { aiColors, aiFonts, aiShadow } from '@/features/assistant/tokens';
import { useBackLayers } from '@/ui/hooks/useBackLayers';
import { Pressable } from '@/ui/Pressable';

type Props = { pinned: boolean; onClose(): void; onDelete(): void; onRename(): void; onPin(): void };

/** What can be done with a conversation of the history. */
export function ConversationMenu({ pinned, onClose, onDelete, onRename, onPin }: Props) {
  // Always open here, since the menu is only mounted while it is shown.
  useBackLayers([{ open: true, close: onClose }]);
  // Closing first means that a dialog opened by the action never shares the screen with the menu.
  const andClose = (action: () => void) => () => {
    onClose();
    action();
  };
  // The dismissing area comes before the card and so lies under it: a tap on the card doesn't
  // reach it.
  return (
    <>
      <Pressable role="button" aria-label="Dismiss conversation options" onPress={onClose} style={StyleSheet.absoluteFill} />
      <View aria-modal style={styles.card}>
        <MenuRow icon="delete" title="Delete" onPress={andClose(onDelete)} />
        <MenuRow icon="rename" title="Rename" onPress={andClose(onRename)} />
        <MenuRow icon="pin" title={pinned ? 'Unpin' : 'Pin'} onPress={andClose(onPin)} />
      </View>
    </>
  );
}

/**
 * The red title depends on the icon, so another row with the `delete` icon would be red too.
 */
const MenuRow = ({ icon, title, onPress }: { icon: AiIconName; title: string; onPress(): void }) => (
  <Pressable role="button" aria-label={title} onPress={onPress} style={styles.row}>
    <AiIcon name={icon} size={20} />
    <Text style={[styles.title, icon === 'delete' && styles.danger]}>{title}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  card: {
    ...aiShadow,
    position: 'absolute',
    top: 96,
    right: 0,
    width: 282,
    maxWidth: '100%',
    paddingVertical: 4,
    borderRadius: 16,
    backgroundColor: aiColors.surface,
  },
  row: { minHeight: 48, paddingHorizontal: 16, gap: 12, flexDirection: 'row', alignItems: 'center' },
  title: { ...aiFonts.medium, fontSize: 15, lineHeight: 20, color: aiColors.ink },
  danger: { color: aiColors.danger },
});
