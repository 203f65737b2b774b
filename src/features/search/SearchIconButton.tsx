/*
 * Draws an icon that can be pressed, with a count on it, and keeps sight and speech in step: a
 * badge above 0 is also given as the button's value text, while 0, the default, gives none.
 */
import { StyleSheet } from 'react-native';
import { searchColors } from '@/features/search/tokens';
import { Image } from '@/platform/image';
import type { Picture } from '@/ui/assets/picture';
import { CountBadge } from '@/ui/commerce/controls';
import { ui } from '@/ui/commerce/styles';
import { Pressable } from '@/ui/Pressable';

/**
 * `label` is the button's accessible name, as the icon itself has no text.
 */
type Props = { icon: Picture; label: string; onPress(): void; selected?: boolean; badge?: number };

/** A button of the search page's header. */
export const SearchIconButton = ({ icon, label, onPress, selected, badge = 0 }: Props) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-valuetext={badge > 0 ? String(badge) : undefined}
    aria-selected={selected}
    onPress={onPress}
    style={[ui.iconButton, styles.button]}
  >
    <Image source={icon} style={styles.icon} />
    <CountBadge count={badge} style={styles.badge} />
  </Pressable>
);

const styles = StyleSheet.create({
  button: { width: 40 },
  icon: { width: 24, height: 24 },
  badge: { color: searchColors.ink, backgroundColor: searchColors.accent },
});
