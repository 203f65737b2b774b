/*
 * Lists the marketplaces in a modal panel below a copy of the brand row and reports the one the
 * customer picks. The caller owns everything: whether the menu is open, the list, its load status
 * and the current choice. Taps run back through the callbacks, and picking an entry calls just
 * `onSelect`, so closing the menu afterwards is up to the caller.
 */
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { HomeBrandRow } from '@/features/home/chrome/HomeBrandRow';
import type { HomePlatform } from '@/features/products/marketplaces';
import { homeAssets } from '@/ui/assets/home';
import { Choice } from '@/ui/Choice';
import { commerceColors, homeColors, homeFonts } from '@/ui/commerce/tokens';
import { ModalSurface } from '@/ui/ModalSurface';
import { Pressable } from '@/ui/Pressable';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type Props = {
  visible: boolean;
  platform: HomePlatform;
  /**
   * Each id may occur once, since it serves as the key and decides which entry is marked as
   * chosen.
   */
  platforms: HomePlatform[];
  /**
   * Affects the line below the entries and not the entries themselves, so marketplaces already in
   * the list can be chosen during a reload or after an error.
   */
  status: 'loading' | 'ready' | 'error';
  onRetry(): void;
  /**
   * Padding above the brand row, also taken off the height left for the panel.
   */
  topInset: number;
  onClose(): void;
  onSelect(platform: HomePlatform): void;
  onShare(): void;
};

/** The menu covers the brand row and shows its own copy of it. Pressing the brand again closes the menu. */
export function HomePlatformMenu({ visible, platform, platforms, status, topInset, onClose, ...actions }: Props) {
  // Limits the panel, which scrolls when its entries need more. In a window 800 high with an inset
  // of 40, 676 would be left, so the limit is 403; with a height of 400 and an inset of 0 it is
  // 316.
  const { height } = useWindowDimensions();
  return (
    <ModalSurface
      label="Marketplaces"
      visible={visible}
      onClose={onClose}
      enter="fade"
      place="full"
      backdrop={commerceColors.overlay}
      backdropLabel="Close platform menu"
    >
      <View style={[styles.brand, { paddingTop: topInset }]}>
        <HomeBrandRow platform={platform} onMenu={onClose} onShare={actions.onShare} />
      </View>
      <View style={[styles.panel, { maxHeight: Math.min(403, height - topInset - 84) }]}>
        <ScrollView role="radiogroup" contentContainerStyle={styles.list}>
          {platforms.map((entry) => (
            <Entry key={entry.id} entry={entry} chosen={entry.id === platform.id} onSelect={() => actions.onSelect(entry)} />
          ))}
          {status === 'loading' && <Text style={styles.status}>Loading available marketplaces…</Text>}
          {status === 'error' && (
            <Pressable role="button" aria-label="Retry marketplaces" onPress={actions.onRetry}>
              <Text style={styles.status}>Couldn’t load marketplaces. Tap to retry.</Text>
            </Pressable>
          )}
        </ScrollView>
      </View>
    </ModalSurface>
  );
}

/**
 * One radio button of the menu. The description is also passed as the value text, while the
 * artwork is hidden from screen readers.
 */
function Entry({ entry, chosen, onSelect }: { entry: HomePlatform; chosen: boolean; onSelect(): void }) {
  return (
    <Choice
      role="radio"
      label={`Select ${entry.label}`}
      aria-valuetext={entry.description}
      chosen={chosen}
      onPress={onSelect}
      style={[styles.entry, chosen && styles.chosen]}
    >
      <View style={styles.facts}>
        <View style={styles.name}>
          <RecoverableAssetImage source={entry.icon} contentFit="contain" style={styles.icon} />
          <Text numberOfLines={1} style={styles.label}>
            {entry.label}
          </Text>
          <RecoverableAssetImage source={homeAssets.menuChevron} style={styles.chevron} />
        </View>
        <Text numberOfLines={1} style={styles.description}>
          {entry.description}
        </Text>
      </View>
      <View aria-hidden>
        <RecoverableAssetImage source={entry.artwork} contentFit="contain" style={styles.artwork} />
      </View>
    </Choice>
  );
}

/**
 * An entry has a border of 2 even when it isn't chosen, but a transparent one. `chosen` changes
 * its colour alone, so the content doesn't move when the choice changes.
 */
const styles = StyleSheet.create({
  brand: { backgroundColor: homeColors.surface },
  panel: {
    overflow: 'hidden',
    borderBottomLeftRadius: 16,
    borderBottomRightRadius: 16,
    backgroundColor: homeColors.surface,
  },
  list: { padding: 8, gap: 4 },
  entry: {
    minHeight: 64,
    paddingVertical: 4,
    paddingLeft: 10,
    paddingRight: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: 12,
    backgroundColor: homeColors.field,
  },
  chosen: { borderColor: homeColors.ink },
  facts: { flex: 1, gap: 2 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 20, height: 20 },
  label: { flexShrink: 1, ...homeFonts.semibold, fontSize: 15, lineHeight: 21, color: homeColors.ink },
  chevron: { width: 12, height: 12 },
  description: { ...homeFonts.regular, fontSize: 12, lineHeight: 16, color: homeColors.muted },
  artwork: { width: 90, height: 48 },
  status: {
    paddingVertical: 14,
    ...homeFonts.regular,
    fontSize: 13,
    lineHeight: 20,
    color: homeColors.muted,
    textAlign: 'center',
  },
});
