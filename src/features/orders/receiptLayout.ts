/*
 * Holds the styles of a receipt: panels stacked on a page, with rows of labels and amounts inside
 * them. In a row, the label grows and the value has an automatic left margin, which keeps an
 * amount at the right edge even after it has wrapped to a line of its own. The label's minimum
 * width of 45 % is what forces that wrap. Without it, a long amount could squeeze the label
 * instead.
 */
import { StyleSheet } from 'react-native';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';

const { ink, muted, surface, divider, border } = commerceColors;
/**
 * Shared by the status, summary, items and details panels, so a change here moves all four.
 * `actions` repeats the padding and gap without the background, so the page colour shows behind
 * it.
 */
const panel = { padding: 16, gap: 12, backgroundColor: surface };

/** White panels on a grey page. */
export const receiptLayout = StyleSheet.create({
  page: { flex: 1, backgroundColor: divider },
  content: { gap: 8, paddingBottom: 16 },
  status: panel,
  statusTitle: { ...commerceFonts.semibold, fontSize: 20, lineHeight: 28, color: ink },
  orderRow: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', columnGap: 6 },
  orderNo: ui.muted,
  copy: { minWidth: 28, minHeight: 28, alignItems: 'center', justifyContent: 'center' },
  summary: panel,
  title: ui.heading,
  freight: ui.muted,
  items: panel,
  details: panel,
  actions: { padding: 16, gap: 12 },
  // an amount moves below a label that leaves too little room
  row: { columnGap: 12, flexDirection: 'row', flexWrap: 'wrap' },
  label: { flex: 1, minWidth: '45%', ...commerceFonts.regular, fontSize: 14, lineHeight: 20, color: muted },
  value: { marginLeft: 'auto', ...commerceFonts.medium, fontSize: 14, lineHeight: 20, color: ink, textAlign: 'right' },
  total: { paddingTop: 12, alignItems: 'baseline', borderTopWidth: 1, borderTopColor: border },
  totalLabel: { flex: 1, minWidth: '45%', ...commerceFonts.semibold, fontSize: 16, lineHeight: 24, color: ink },
  totalValue: {
    marginLeft: 'auto',
    ...commerceFonts.semibold,
    fontSize: 18,
    lineHeight: 24,
    color: ink,
    textAlign: 'right',
  },
  product: { gap: 12, flexDirection: 'row' },
  productText: { flex: 1, gap: 4 },
  /** For a `Notice` in a panel, because the panel already has a padding. */
  notice: { margin: 0 },
  picture: { width: 72, height: 72, borderRadius: 8, backgroundColor: divider },
});
