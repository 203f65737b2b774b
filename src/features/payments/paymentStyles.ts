/*
 * Builds one style sheet from the shared commerce and brand tokens. Text styles spread a font
 * first and set size, line height and colour after it, so these win over anything the font brings;
 * keep that order when adding one. In a row, `value` takes at most 55% of the width and is pushed
 * to the right by its automatic margin, which leaves room for the label. `totalValue` sets no
 * colour itself, unlike `totalLabel`.
 */
import { StyleSheet } from 'react-native';
import { velmoraColors } from '@/ui/brand/tokens';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';

/**
 * The sheet copies these when the module loads, so a later change to the tokens wouldn't reach
 * styles that already exist.
 */
const { ink, muted, surface, divider, border, accent } = commerceColors;

/** The styles that several payment pages use. */
export const paymentStyles = StyleSheet.create({
  page: { flex: 1, backgroundColor: surface },
  section: { padding: 16, gap: 12, borderBottomWidth: 8, borderBottomColor: divider },
  heading: { ...commerceFonts.semibold, fontSize: 16, lineHeight: 24, color: ink },
  body: { ...commerceFonts.regular, fontSize: 14, lineHeight: 20, color: muted },
  caption: { ...commerceFonts.regular, fontSize: 12, lineHeight: 18, color: muted },
  amount: { ...commerceFonts.semibold, fontSize: 16, lineHeight: 24, color: ink },
  row: { gap: 12, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  quoteRow: { columnGap: 12, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start' },
  label: { ...commerceFonts.regular, fontSize: 14, lineHeight: 20, color: muted },
  value: {
    flexShrink: 1,
    maxWidth: '55%',
    marginLeft: 'auto',
    ...commerceFonts.medium,
    fontSize: 14,
    lineHeight: 20,
    color: ink,
    textAlign: 'right',
  },
  total: { marginTop: 4, paddingTop: 12, borderTopWidth: 1, borderTopColor: border },
  totalLabel: { ...commerceFonts.semibold, fontSize: 16, lineHeight: 24, color: ink },
  totalValue: { ...commerceFonts.semibold, fontSize: 18, lineHeight: 24 },
  selected: {
    padding: 12,
    gap: 4,
    borderWidth: 1,
    borderColor: accent,
    borderRadius: 8,
    backgroundColor: velmoraColors.accentSoft,
  },
  notice: { padding: 12, gap: 8, borderRadius: 8, backgroundColor: velmoraColors.accentSoft },
  footer: { paddingHorizontal: 16, paddingTop: 12, gap: 12, borderTopWidth: 1, borderTopColor: border, backgroundColor: surface },
});
