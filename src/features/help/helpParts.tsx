/*
 * Holds what the help screens share: the way to support, a tappable row and two text styles.
 * HelpRow leaves the action to its caller through onPress, so the same row can open a page or a
 * contact link.
 */
import { StyleSheet, Text } from 'react-native';
import { velmoraColors, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** Opens the conversation with the support. */
export const openSupport = () => openPage({ pathname: '/messages', params: { channel: 'consult' } });

type RowProps = {
  icon: MaterialIconName;
  title: string;
  /**
   * The name for screen readers; the title stands in when it is left out.
   */
  label?: string;
  /**
   * Goes to screen readers and is not drawn, so a value that must be seen belongs in the title
   * too.
   */
  value?: string;
  numberOfLines?: number;
  onPress(): void;
};

/** A link to another page. */
export const HelpRow = ({ icon, title, label = title, value, numberOfLines, onPress }: RowProps) => (
  <Pressable role="button" aria-label={label} aria-valuetext={value} onPress={onPress} style={styles.row}>
    <MaterialIcon name={icon} size={20} color={velmoraColors.secondary} />
    <Text numberOfLines={numberOfLines} style={styles.title}>
      {title}
    </Text>
    <MaterialIcon name="chevron-right" size={20} color={velmoraColors.muted} />
  </Pressable>
);

const { ink, secondary } = velmoraColors;

const styles = StyleSheet.create({
  row: { minHeight: 44, gap: 10, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontSize: 14, lineHeight: 19, color: ink },
});

export const helpStyles = StyleSheet.create({
  heading: { ...velmoraTypography.title, color: ink },
  text: { ...velmoraTypography.body, color: secondary },
});
