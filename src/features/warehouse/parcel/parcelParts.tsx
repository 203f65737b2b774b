/*
 * Draws the pieces from which a parcel page is put together: a scrolling list, headings, white
 * cards, badges, a message box and a row that acts as a button. They show what their props give
 * them; CardList also asks two hooks how much space the keyboard and the footer take. One style
 * sheet at the end serves them all, and styles passed in by a caller come after it, so they win.
 */
import type { ReactNode, Ref } from 'react';
import {
  ScrollView,
  type ScrollViewInstance,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { velmoraColors } from '@/ui/brand/tokens';
import { useFixedFooterSpace } from '@/ui/hooks/useBottomBarSpace';
import { useKeyboardSpace } from '@/ui/hooks/useKeyboardHeight';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { warehouseColors, warehouseFonts } from '@/ui/warehouse/tokens';

/**
 * The style sheet below reads these while the module loads, so they must be set before it. Badge
 * takes its default colours from here too.
 */
const { ink, muted, surface, canvas } = warehouseColors;

/** Cards below each other. Fields stay above the keyboard. */
export function CardList({ children, ref }: { children: ReactNode; ref?: Ref<ScrollViewInstance> }) {
  // The margin makes the scroll view itself shorter, while the padding in the next line only adds
  // room after the last card.
  const aboveKeyboard = { marginBottom: useKeyboardSpace() };
  // paddingBottom replaces the bottom part of the padding in styles.list, so its 16 is added
  // again. With a footer space of 60, the result is 76.
  const room = { paddingBottom: 16 + useFixedFooterSpace() };
  // Without "handled", the first tap on a button while the keyboard is open would only close the
  // keyboard.
  return (
    <ScrollView ref={ref} keyboardShouldPersistTaps="handled" style={aboveKeyboard} contentContainerStyle={[styles.list, room]}>
      {children}
    </ScrollView>
  );
}

type PageHeadProps = { eyebrow: string; title: string; children?: ReactNode };

/** The title of a page that scrolls with its cards, with a small line above it. */
export const PageHead = ({ eyebrow, title, children }: PageHeadProps) => (
  <View>
    <Text style={styles.eyebrow}>{eyebrow}</Text>
    <Text role="heading" style={styles.pageTitle}>
      {title}
    </Text>
    {children}
  </View>
);

/**
 * A card without a label gets no group role either, so no unnamed group is announced.
 */
type CardProps = { children: ReactNode; style?: StyleProp<ViewStyle>; label?: string };

/** A white box on the page. Screen readers read the label to tell several cards apart. */
export const Card = ({ children, style, label }: CardProps) => (
  <View role={label ? 'group' : undefined} aria-label={label} style={[styles.card, style]}>
    {children}
  </View>
);

/** The title of a card, with a line below it. */
export const SectionHead = ({ title, meta }: { title: string; meta?: string }) => (
  <View style={styles.head}>
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    {meta && <Text style={styles.meta}>{meta}</Text>}
  </View>
);

type BadgeProps = { children: string; color?: string; background?: string; style?: StyleProp<TextStyle> };

/** A short text on a coloured background, such as a status. */
export const Badge = ({ children, color = ink, background = canvas, style }: BadgeProps) => (
  <Text style={[styles.badge, { color, backgroundColor: background }, style]}>{children}</Text>
);

/** The result of the last action, or a note from the warehouse. */
export const GreenBox = ({ children, isAlert = false }: { children: string; isAlert?: boolean }) => (
  <View {...(isAlert && ({ role: 'alert', 'aria-live': 'polite' } as const))} style={styles.green}>
    <Text style={styles.greenText}>{children}</Text>
  </View>
);

/**
 * The label is what screen readers announce, and children is the visible text. If children is left
 * out, the label serves as both.
 */
type LinkRowProps = { label: string; children?: string; icon: MaterialIconName; onPress: () => void };

/** A button on its own line, which opens something. */
export const LinkRow = ({ label, children = label, icon, onPress }: LinkRowProps) => (
  <Pressable role="button" aria-label={label} onPress={onPress} style={styles.link}>
    <MaterialIcon name={icon} size={20} color={warehouseColors.ink} />
    <Text style={styles.linkText}>{children}</Text>
    <MaterialIcon name="chevron-right" size={20} color={warehouseColors.muted} />
  </Pressable>
);

/**
 * Fonts are spread before the sizes, so a size given here wins. In a head, flexShrink lets a long
 * title wrap instead of pushing the meta text out. A badge needs overflow hidden for its round
 * corners, because iOS doesn't clip the background of a Text otherwise. In a link row, flex 1
 * keeps the chevron at the right edge.
 */
const styles = StyleSheet.create({
  list: { padding: 16, gap: 12 },
  eyebrow: { ...warehouseFonts.semibold, fontSize: 11, lineHeight: 16, letterSpacing: 1, color: muted },
  pageTitle: { ...warehouseFonts.bold, fontSize: 22, lineHeight: 30, color: ink },
  card: { padding: 16, gap: 12, borderRadius: 12, backgroundColor: surface },
  head: {
    paddingBottom: 12,
    gap: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: 1,
    borderBottomColor: canvas,
  },
  title: { flexShrink: 1, ...warehouseFonts.semibold, fontSize: 16, lineHeight: 22, color: ink },
  meta: { ...warehouseFonts.regular, fontSize: 12, lineHeight: 16, color: muted },
  badge: {
    paddingVertical: 3,
    paddingHorizontal: 8,
    overflow: 'hidden',
    borderRadius: 4,
    ...warehouseFonts.medium,
    fontSize: 11,
    lineHeight: 15,
  },
  green: { padding: 12, borderRadius: 8, backgroundColor: velmoraColors.successSoft },
  greenText: { ...warehouseFonts.regular, fontSize: 14, lineHeight: 20, color: ink },
  link: { minHeight: 44, gap: 10, flexDirection: 'row', alignItems: 'center' },
  linkText: { flex: 1, ...warehouseFonts.medium, fontSize: 14, lineHeight: 20, color: ink },
});
