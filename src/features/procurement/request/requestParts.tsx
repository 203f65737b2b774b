/*
 * Draws the shared pieces of the request pages: a colored notice with an icon, and a label above
 * whatever input it is given. Both use the exported text styles, which pages can also apply to
 * their own texts and inputs. Nothing here holds state.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { velmoraColors as colors, velmoraRadius, velmoraTypography } from '@/ui/brand/tokens';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';

/**
 * The children must be one plain string, because they are put inside a Text element.
 */
type NoticeProps = { icon: MaterialIconName; title: string; danger?: boolean; children: string };

export const Notice = ({ icon, title, danger = false, children }: NoticeProps) => (
  <View style={[styles.notice, danger && styles.danger]}>
    <MaterialIcon name={icon} size={20} color={danger ? colors.danger : colors.warning} />
    <View style={styles.grow}>
      <Text style={text.strong}>{title}</Text>
      <Text style={text.muted}>{children}</Text>
    </View>
  </View>
);

export const Field = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.field}>
    <Text style={text.strong}>{label}</Text>
    {children}
  </View>
);

/** The texts of the pages about orders from a link and about forwarding. */
export const text = StyleSheet.create({
  body: { ...velmoraTypography.body, color: colors.ink },
  strong: { ...velmoraTypography.body, fontWeight: '700', color: colors.ink },
  muted: { fontSize: 12, lineHeight: 18, color: colors.secondary },
  input: {
    minHeight: 48,
    paddingHorizontal: 12,
    ...velmoraTypography.body,
    color: colors.ink,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: velmoraRadius.lg,
    backgroundColor: colors.surface,
  },
});

/**
 * The danger style comes after notice in the array, so it replaces only the background. Padding,
 * direction and corners stay the same for both kinds.
 */
const styles = StyleSheet.create({
  notice: { padding: 12, gap: 10, flexDirection: 'row', borderRadius: velmoraRadius.xl, backgroundColor: colors.warningSoft },
  danger: { backgroundColor: colors.dangerSoft },
  grow: { flex: 1 },
  field: { gap: 6 },
});
