/*
 * Holds the text, page and button styles that the shop's pages have in common, built from the
 * shop's colours and fonts.
 */
import { StyleSheet } from 'react-native';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';

/**
 * A plain object outside `ui`, because `textArea` spreads it as well: a change here reaches both
 * the running text and the fields.
 */
const body = { color: commerceColors.ink, ...commerceFonts.regular, fontSize: 14, lineHeight: 20 };

/** The shared styles of all shop pages. */
export const ui = StyleSheet.create({
  page: { flex: 1, backgroundColor: commerceColors.surface },
  body,
  muted: { color: commerceColors.muted, ...commerceFonts.regular, fontSize: 12, lineHeight: 18 },
  heading: { color: commerceColors.ink, ...commerceFonts.semibold, fontSize: 16, lineHeight: 24 },
  link: {
    color: commerceColors.ink,
    ...commerceFonts.medium,
    fontSize: 13,
    lineHeight: 20,
    textDecorationLine: 'underline',
  },
  /** A field for several lines of text. */
  textArea: {
    ...body,
    padding: 12,
    borderWidth: 1,
    borderColor: commerceColors.border,
    borderRadius: 8,
    textAlignVertical: 'top',
  },
  iconButton: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
