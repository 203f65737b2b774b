import { StyleSheet } from 'react-native';
import { warehouseColors as colors, warehouseFonts as fonts } from '@/ui/warehouse/tokens';

/** The pale background of notices and chosen options. */
export const NOTICE_BACKGROUND = '#FFFAE6';

/** Styles that several shipment screens share. */
export const s = StyleSheet.create({
  headerTitle: { flex: 1, ...fonts.semibold, fontSize: 20, lineHeight: 28, color: colors.ink, textAlign: 'center' },
  title: { ...fonts.semibold, fontSize: 16, lineHeight: 24, color: colors.ink },
  body: { ...fonts.regular, fontSize: 14, lineHeight: 21, color: colors.ink },
  strong: { ...fonts.semibold, fontSize: 14, lineHeight: 22, color: colors.ink },
  muted: { ...fonts.regular, fontSize: 12, lineHeight: 18, color: colors.muted },
  smallBody: { ...fonts.regular, fontSize: 12, lineHeight: 18, color: colors.ink },
  error: { ...fonts.regular, fontSize: 13, lineHeight: 20, color: colors.overdue },
  summaryTitle: { ...fonts.semibold, fontSize: 12, lineHeight: 18, color: colors.ink },
  buttonText: { ...fonts.regular, fontSize: 16, color: colors.ink, textAlign: 'center' },

  screen: { flex: 1, backgroundColor: colors.surface },
  grow: { flex: 1 },
  header: {
    minHeight: 44,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: colors.surface,
  },
  iconButton: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  link: { minHeight: 44, gap: 8, flexDirection: 'row', alignItems: 'center' },
  center: { flex: 1, padding: 28, gap: 16, alignItems: 'center', justifyContent: 'center' },
  summary: { padding: 14, gap: 4, borderRadius: 12, backgroundColor: colors.canvas },
  section: {
    padding: 16,
    gap: 12,
    borderBottomWidth: 8,
    borderBottomColor: colors.canvas,
    backgroundColor: colors.surface,
  },
  notice: { padding: 12, gap: 8, backgroundColor: NOTICE_BACKGROUND },
  outlinedCard: { padding: 14, gap: 8, borderWidth: 1, borderColor: colors.border, borderRadius: 10 },
  divider: { height: 1, backgroundColor: colors.border },
  compactFact: { gap: 12, flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between' },
});

/** A field with a border, for forms whose rows have none. */
export const { formInput } = StyleSheet.create({
  formInput: {
    minHeight: 48,
    padding: 12,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: 8,
    ...fonts.regular,
    fontSize: 14,
    color: colors.ink,
    backgroundColor: colors.surface,
  },
});
