/*
 * Styles the text of a policy; the font is spread first, so the values written after it win.
 */
import { StyleSheet } from 'react-native';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';

export const policyText = StyleSheet.create({
  frame: { marginHorizontal: 16, marginBottom: 8 },
  body: { ...commerceFonts.regular, fontSize: 14, lineHeight: 22, color: commerceColors.ink },
  title: { ...commerceFonts.semibold, fontSize: 18, lineHeight: 26, marginTop: 8 },
  heading: { ...commerceFonts.semibold, marginTop: 8 },
});
