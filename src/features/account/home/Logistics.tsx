/*
 * Shows two sections of order counts, one domestic and one international, each with four tiles and
 * a link to the full list. The exported components choose counts, labels and destinations;
 * `Logistics` lays out the heading and the tile row, and `Tile` draws an icon with its badge.
 * Counts are optional throughout, so the tiles work as links before or without any numbers.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { DomesticOrderCounts, InternationalOrderCounts } from '@/core/contracts/accountHome';
import { accountCopy } from '@/features/account/home/copy';
import { Section } from '@/features/account/home/Section';
import { useOpenDestination } from '@/features/account/home/useOpenDestination';
import { AccountIcon } from '@/features/account/kit';
import { accountColors, accountFonts } from '@/features/account/tokens';
import type { AccountIconName } from '@/ui/assets/account';
import { velmoraRadius } from '@/ui/brand/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

/**
 * The tiles lead to different pages: payment to the orders, delivery and quality to stages of the
 * warehouse, and returns to after-sales. A missing `counts` leaves each `count` undefined, which
 * hides the badges.
 */
export function DomesticLogistics({ counts }: { counts?: DomesticOrderCounts }) {
  const text = useTexts(accountCopy);
  const open = useOpenDestination();
  return (
    <Logistics title={text.domestic} onAll={() => open('/orders')}>
      <Tile icon="wallet" label={text.toPay} count={counts?.toPay} onPress={() => open('/orders?status=toPay')} />
      <Tile icon="truck" label={text.delivery} count={counts?.domestic} onPress={() => open('/warehouse?stage=domestic')} />
      <Tile icon="shield" label={text.quality} count={counts?.quality} onPress={() => open('/warehouse?stage=quality')} />
      <Tile icon="returns" label={text.returns} count={counts?.returns} onPress={() => open('/after-sales')} />
    </Logistics>
  );
}

export function InternationalLogistics({ counts }: { counts?: InternationalOrderCounts }) {
  const text = useTexts(accountCopy);
  const open = useOpenDestination();
  // Returns a handler instead of navigating, so it can be called while rendering:
  // `openParcels('shipping')` opens `/parcels?status=shipping` only on a press. The status in the
  // address is not the name of the count: `transit` goes with `shipping`, and `delivered` with
  // `completed`.
  const openParcels = (status: string) => () => open(`/parcels?status=${status}`);
  return (
    <Logistics title={text.international} onAll={() => open('/parcels')}>
      <Tile icon="warehouse" label={text.warehouse} count={counts?.warehouse} onPress={() => open('/warehouse')} />
      <Tile icon="package" label={text.consolidation} count={counts?.consolidation} onPress={openParcels('consolidation')} />
      <Tile icon="truck" label={text.transit} count={counts?.transit} onPress={openParcels('shipping')} />
      <Tile icon="check" label={text.delivered} count={counts?.delivered} onPress={openParcels('completed')} />
    </Logistics>
  );
}

function Logistics({ title, onAll, children }: { title: string; onAll(): void; children: ReactNode }) {
  const { all } = useTexts(accountCopy);
  // Both sections show the same short link text, so the label puts the section's title in front to
  // tell them apart for screen readers.
  const link = (
    <Pressable role="button" aria-label={`${title} · ${all}`} hitSlop={8} onPress={onAll} style={styles.all}>
      <Text style={styles.allText}>{all}</Text>
      <AccountIcon name="chevron" size={14} />
    </Pressable>
  );
  return (
    <Section title={title} link={link}>
      <View style={styles.tiles}>{children}</View>
    </Section>
  );
}

/**
 * An undefined `count` means that the number isn't known, while 0 is a known number. Neither shows
 * a badge, but 0 is still read out in the label.
 */
type TileProps = { icon: AccountIconName; label: string; count?: number; onPress(): void };

function Tile({ icon, label, count, onPress }: TileProps) {
  // Larger text needs a wider window for four tiles. At a font scale of 1 the limit is 316; at 1.3
  // it is 410.8, so a window 390 wide changes from one line of four to two lines of two.
  const { width, fontScale } = useWindowDimensions();
  // two lines of two, because a single tile on a line of its own looks lost
  const isWide = width >= FOUR_TILES * fontScale;
  // The line break in a label is replaced by a space for screen readers. `join` turns an undefined
  // count into an empty string, and `trim` removes the space left behind: "Returns" stays
  // "Returns", with 3 it becomes "Returns 3". The badge shows 99 as it is and 100 as "99+", and
  // ignores the font scale so that it doesn't outgrow the icon. `half` must follow `tile` in the
  // style list to override its width.
  return (
    <Pressable
      role="button"
      aria-label={[label.replace('\n', ' '), count].join(' ').trim()}
      onPress={onPress}
      style={({ pressed }) => [styles.tile, !isWide && styles.half, pressed && styles.pressed]}
    >
      <View>
        <AccountIcon name={icon} size={28} />
        {count !== undefined && count > 0 && (
          <View style={styles.badge}>
            <Text allowFontScaling={false} style={styles.badgeText}>
              {count > 99 ? '99+' : count}
            </Text>
          </View>
        )}
      </View>
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

/** The width of a page whose four tiles fit on one line at the normal text size. */
const FOUR_TILES = 316;

/**
 * The negative margin lets the tile row reach 8 points into the section's side padding, giving
 * each tile more room for its label. The badge is placed absolutely over the icon's upper right
 * corner, so its appearance doesn't shift the label.
 */
const styles = StyleSheet.create({
  all: { minHeight: 32, flexDirection: 'row', alignItems: 'center' },
  allText: { ...accountFonts.regular, fontSize: 13, color: accountColors.muted },
  tiles: { marginHorizontal: -8, flexDirection: 'row', flexWrap: 'wrap' },
  tile: { width: '25%', minHeight: 68, paddingVertical: 8, gap: 6, alignItems: 'center' },
  half: { width: '50%' },
  pressed: { opacity: 0.6 },
  badge: {
    position: 'absolute',
    top: -6,
    left: 18,
    minWidth: 18,
    paddingHorizontal: 4,
    alignItems: 'center',
    borderWidth: 1,
    borderColor: accountColors.surface,
    borderRadius: velmoraRadius.full,
    backgroundColor: accountColors.accent,
  },
  badgeText: { ...accountFonts.semibold, fontSize: 10, lineHeight: 15, color: accountColors.ink },
  label: { ...accountFonts.regular, fontSize: 11, lineHeight: 15, color: accountColors.ink, textAlign: 'center' },
});
