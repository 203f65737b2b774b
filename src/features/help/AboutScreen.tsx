/*
 * Shows a fixed page about the company, with ways on to support and to the shop. It loads nothing
 * and keeps no state of its own. The contents of three cards are lists at the end of the file, and
 * the page turns each list into a wrapping row of columns. Each column works out its own width
 * from the window and the font size, so the cards adapt to rotation and large text without the
 * page taking part.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { helpStyles, openSupport } from '@/features/help/helpParts';
import { Image } from '@/platform/image';
import { VELMORA_LOGO_SOURCE, VELMORA_MASCOT_SOURCE } from '@/ui/assets/brand';
import { VelmoraButton, VelmoraCard } from '@/ui/brand/controls';
import { velmoraColors } from '@/ui/brand/tokens';
import { VelmoraHeader } from '@/ui/brand/VelmoraHeader';
import { VelmoraScreen } from '@/ui/brand/VelmoraScreen';
import { MaterialIcon, type MaterialIconName } from '@/ui/MaterialIcon';
import { openPage } from '@/ui/navigation/openPage';
import { Pressable } from '@/ui/Pressable';

/** Introduces the company. */
export const AboutScreen = () => (
  <VelmoraScreen contentContainerStyle={styles.page}>
    <VelmoraHeader />
    <View style={styles.hero}>
      <View style={styles.words}>
        <View style={styles.brand}>
          <Image aria-hidden source={VELMORA_LOGO_SOURCE} contentFit="contain" style={styles.logo} />
          <Text style={styles.name}>Velmora</Text>
        </View>
        <Text role="heading" allowFontScaling={false} style={styles.title}>
          {'China\nshopping,\nmade\nglobal'}
        </Text>
      </View>
      <Image aria-hidden source={VELMORA_MASCOT_SOURCE} contentFit="contain" style={styles.mascot} />
    </View>
    <Text style={helpStyles.text}>
      We connect you to China&apos;s best marketplaces and deliver worldwide with reliability, transparency, and care.
    </Text>
    <VelmoraCard title="Our story">
      <Text style={helpStyles.text}>
        Velmora was founded with a simple mission: make China shopping easy, safe, and accessible anywhere in the world. We handle
        the process so you can shop more and worry less.
      </Text>
    </VelmoraCard>
    <VelmoraCard title="Our values">
      <Columns>
        {VALUES.map((value) => (
          <Column key={value.title} {...value} inBadge />
        ))}
      </Columns>
    </VelmoraCard>
    <VelmoraCard title="Our service journey">
      <Columns>
        {JOURNEY.map((step, index) => (
          <Column key={step.title} {...step} number={index + 1} />
        ))}
      </Columns>
    </VelmoraCard>
    <VelmoraCard title="Built for trust">
      <Columns>
        {TRUST.map((point, index) => (
          <Column key={point.title} {...point} isDivided={index > 0} />
        ))}
      </Columns>
    </VelmoraCard>
    <View style={styles.support}>
      <MaterialIcon name="headset-mic" size={24} color={velmoraColors.ink} />
      <View style={styles.words}>
        <Text style={styles.supportTitle}>Need help?</Text>
        <Text style={styles.text}>Our support team is here when you need help.</Text>
      </View>
      <Pressable role="button" aria-label="Contact support" onPress={openSupport} style={styles.link}>
        <Text style={styles.supportTitle}>Contact support</Text>
        <MaterialIcon name="arrow-forward" size={16} color={velmoraColors.ink} />
      </Pressable>
    </View>
    <VelmoraButton large onPress={() => openPage('/shop')}>
      Start shopping
    </VelmoraButton>
    <View style={styles.secure}>
      <MaterialIcon name="lock" size={14} color={velmoraColors.muted} />
      <Text style={styles.text}>Your data is secure with Velmora.</Text>
    </View>
  </VelmoraScreen>
);

/**
 * Only wraps and centres; the children bring their own widths. An incomplete last row stands in
 * the middle: five steps at three per row give three and then two centred below.
 */
const Columns = ({ children }: { children: ReactNode }) => <View style={styles.columns}>{children}</View>;

/**
 * The title is also the React key, so it must be unique within its list.
 */
type Item = { title: string; text: string; icon: MaterialIconName };
/**
 * The three options are independent, one for each card. A number has to start at 1: 0 would count
 * as no number, and React Native can't draw the bare 0 that the condition then leaves outside a
 * Text.
 */
type ColumnProps = Item & { inBadge?: boolean; number?: number; isDivided?: boolean };

/**
 * Draws one item with its icon, title and text. The window hook renders it again when the width or
 * the font size changes.
 */
function Column({ title, text, icon, inBadge = false, number, isDivided = false }: ColumnProps) {
  const { fontScale, width } = useWindowDimensions();
  // otherwise long words would not fit
  const isNarrow = width < 380 * fontScale;
  // Both limits grow with the font. At font scale 1 a width of 390 gives three numbered or four
  // other columns, and 360 gives two. At 1.3 the limits are 286 and 494, so 390 gives two; at 2
  // they are 440 and 760, and 390 gives one. A width below the smaller limit is below the larger
  // one too, so a single column also counts as narrow.
  const perRow = width < 220 * fontScale ? 1 : isNarrow ? 2 : number ? 3 : 4;
  // The share of the row follows from the count: 50% for two, 25% for four. Dividing lines are
  // left out when narrow, because the items then wrap, and the third one would begin a row with a
  // line on its left and nothing before it.
  return (
    <View style={[styles.column, { width: `${100 / perRow}%` }, isDivided && !isNarrow && styles.divided]}>
      {number && <Text style={[styles.badge, styles.number]}>{number}</Text>}
      <View style={inBadge && styles.badge}>
        <MaterialIcon name={icon} size={22} color={velmoraColors.ink} />
      </View>
      <Text style={styles.columnTitle}>{title}</Text>
      <Text style={styles.columnText}>{text}</Text>
    </View>
  );
}

/**
 * Four items fill exactly one row on a window that isn't narrow.
 */
const VALUES: Item[] = [
  { title: 'Trust', text: 'Your goods are safe with us at every step.', icon: 'verified-user' },
  { title: 'Transparency', text: 'Clear fees, real-time updates, and honest communication.', icon: 'find-in-page' },
  { title: 'Quality control', text: 'Careful inspection to ensure what you receive is right.', icon: 'inventory-2' },
  { title: 'Global reach', text: 'Reliable delivery to your door, worldwide.', icon: 'public' },
];

/**
 * The order counts, as the number of each step is its position in this list plus one.
 */
const JOURNEY: Item[] = [
  { title: 'Shop in China', text: 'Buy from your favorite Chinese marketplaces.', icon: 'shopping-bag' },
  { title: 'Arrive at our warehouse', text: 'We receive your items in China.', icon: 'warehouse' },
  { title: 'Quality inspection', text: 'We check, verify, and take photos.', icon: 'fact-check' },
  { title: 'Pack & ship internationally', text: 'We pack securely and ship by air or sea.', icon: 'inventory-2' },
  { title: 'Track to your door', text: 'Real-time tracking until safe delivery to you.', icon: 'location-on' },
];

/**
 * Dividing lines assume that these stay in one row when the window isn't narrow. A fifth item
 * would wrap and start the second row with a line.
 */
const TRUST: Item[] = [
  { title: 'Clear fee breakdown', text: 'No hidden fees. Pay for what you see.', icon: 'description' },
  { title: 'QC photo records', text: 'Photos of your items before shipping.', icon: 'photo-camera' },
  { title: 'Traceable shipments', text: 'Track every step of your order.', icon: 'local-shipping' },
  { title: 'Responsive support', text: 'Real people ready to help you.', icon: 'headset-mic' },
];

/**
 * Has to stand before the styles, which read these colours as soon as the module loads. The lists
 * above are read only when the page is drawn, so they can follow the components.
 */
const { accent, accentSoft, border, ink, secondary } = velmoraColors;

/**
 * A step's number combines badge and number, and the later one wins: 24 instead of 40 wide, with
 * the stronger accent. The radius of 20 remains, and as it is more than half of 24 the shape is
 * still a circle. The mascot takes 42% of its row up to 168, a limit reached when the row is 400
 * wide.
 */
const styles = StyleSheet.create({
  page: { gap: 16 },
  hero: { flexDirection: 'row', alignItems: 'center' },
  words: { flex: 1 },
  brand: { gap: 8, flexDirection: 'row', alignItems: 'center' },
  logo: { width: 32, height: 32 },
  name: { fontSize: 18, fontWeight: '900', fontStyle: 'italic', color: ink },
  title: { marginTop: 12, fontSize: 34, lineHeight: 38, fontWeight: '900', color: ink },
  mascot: { width: '42%', maxWidth: 168, height: 200 },

  columns: { rowGap: 16, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  column: { paddingHorizontal: 4, gap: 6, alignItems: 'center' },
  divided: { borderLeftWidth: 1, borderLeftColor: border },
  badge: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: accentSoft,
  },
  number: {
    width: 24,
    height: 24,
    overflow: 'hidden',
    fontSize: 13,
    lineHeight: 24,
    fontWeight: '800',
    color: ink,
    textAlign: 'center',
    backgroundColor: accent,
  },
  columnTitle: { fontSize: 11, lineHeight: 14, fontWeight: '800', color: ink, textAlign: 'center' },
  columnText: { fontSize: 10, lineHeight: 13, color: secondary, textAlign: 'center' },

  support: { gap: 12, flexDirection: 'row', alignItems: 'center' },
  supportTitle: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: ink },
  text: { fontSize: 12, lineHeight: 17, color: secondary },
  link: { minHeight: 44, gap: 4, flexDirection: 'row', alignItems: 'center' },
  secure: { gap: 6, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});
