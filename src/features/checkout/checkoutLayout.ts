/*
 * Builds one style sheet from the shared commerce tokens. Text styles spread a font token first
 * and then set their own size, line height and colour, so those three values win over any that the
 * token brings.
 */
import { StyleSheet } from 'react-native';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';

/**
 * The page takes divider as its background while cards and dock take surface, so the 8-point gap
 * in content shows between the cards as a separating band. Giving page the surface colour would
 * make neighbouring cards run together.
 */
const { divider, surface, ink, muted, accent } = commerceColors;

/** Styles of the checkout page, its cards and its dock. */
export const checkoutLayout = StyleSheet.create({
  page: { flex: 1, backgroundColor: divider },
  content: { paddingTop: 8, gap: 8 },
  card: { padding: 16, gap: 12, backgroundColor: surface },
  sectionTitle: { ...commerceFonts.semibold, fontSize: 18, lineHeight: 26, color: ink },
  dock: { paddingHorizontal: 16, paddingTop: 8, gap: 8, backgroundColor: surface },
  dockRow: { minHeight: 50, gap: 8, flexDirection: 'row', alignItems: 'center' },
  amount: { flex: 1, gap: 4 },
  caption: { ...commerceFonts.regular, fontSize: 12, lineHeight: 18, color: muted },
  amountValue: { ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
  submit: { width: '49%', borderRadius: 8 },
  consent: {
    minHeight: 48,
    padding: 12,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderRadius: 2,
    backgroundColor: accent,
  },
  consentText: { ...commerceFonts.medium, fontSize: 12, lineHeight: 16, color: ink },
  close: {
    position: 'absolute',
    top: -10,
    right: 0,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: ink,
  },
  closeIcon: { width: 12, height: 12 },
  reviewTerms: { minHeight: 32, justifyContent: 'center' },
});
