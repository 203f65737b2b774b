/*
 * Draws the heading of a settings page: a small group name, the title and, if given, a line of
 * explanation.
 */
import { StyleSheet, Text, View } from 'react-native';
import { velmoraColors, velmoraTypography } from '@/ui/brand/tokens';

type Props = { group: string; title: string; line?: string };

/**
 * Only the title has the heading role, so screen readers don't take the group name for a heading
 * of its own.
 */
export const SettingsHeading = ({ group, title, line }: Props) => (
  <View style={styles.heading}>
    <Text style={styles.group}>{group}</Text>
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    {line && <Text style={styles.line}>{line}</Text>}
  </View>
);

const styles = StyleSheet.create({
  heading: { paddingVertical: 8, gap: 4 },
  group: { ...velmoraTypography.label, fontSize: 11, letterSpacing: 0.8, color: velmoraColors.secondary },
  title: { ...velmoraTypography.heading, lineHeight: 29, color: velmoraColors.ink },
  line: { ...velmoraTypography.body, color: velmoraColors.secondary },
});
