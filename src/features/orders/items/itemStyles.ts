/*
 * Holds the styles that the item views of an order share, such as rows, prices, record boxes and
 * links.
 */
import { StyleSheet } from 'react-native';
import { receiptLayout } from '@/features/orders/receiptLayout';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';

const { ink, border, divider } = commerceColors;

/**
 * In a head row, grows takes the free width and pushes the price to the edge. A link stays as wide
 * as its content through alignSelf, and off is added after it to dim it while disabled.
 */
export const itemStyles = StyleSheet.create({
  section: receiptLayout.items,
  head: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  /** In larger text, the link moves below the title. */
  titleRow: { columnGap: 12, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between' },
  grows: { flex: 1 },
  off: { opacity: 0.5 },
  block: { paddingTop: 12, gap: 8, borderTopWidth: 1, borderTopColor: border },
  title: { ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
  price: { ...commerceFonts.semibold, fontSize: 14, lineHeight: 20, color: ink },
  records: { padding: 12, gap: 8, borderRadius: 8, backgroundColor: divider },
  photos: { gap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  photo: { width: 64, height: 64, borderRadius: 6, backgroundColor: border },
  link: { minHeight: 44, alignSelf: 'flex-start', justifyContent: 'center' },
});
