/*
 * Draws one group of radio buttons per purchase option, as plain buttons or, for the first option,
 * as picture tiles. It keeps no state: `selection` and `isGrid` come from the parent, and presses
 * go back through `onChoose` and `onLayoutChange`. Stock and pictures are looked up in the
 * product's variants for every value.
 */
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { ProductDetail } from '@/core/contracts/catalog';
import { isSoldOut, optionPicture, type PurchaseDimension, type Selection } from '@/features/purchase/options';
import { Image } from '@/platform/image';
import { Choice } from '@/ui/Choice';
import { ui } from '@/ui/commerce/styles';
import { commerceColors } from '@/ui/commerce/tokens';
import { FeatherIcon } from '@/ui/FeatherIcon';
import { usePictureLimit } from '@/ui/hooks/usePictureLimit';
import { Pressable } from '@/ui/Pressable';
import { resolveProductImageSource } from '@/ui/productImages';

type Props = {
  product: ProductDetail;
  dimensions: PurchaseDimension[];
  selection: Selection;
  disabled: boolean;
  onChoose: (name: string, value: string) => void;
  /** Whether the first option shows pictures. */
  isGrid: boolean;
  /**
   * Receives the new layout, not the old one. The parent has to pass it back as `isGrid`, or the
   * switch has no effect.
   */
  onLayoutChange: (isGrid: boolean) => void;
};

/** The values of each option, as buttons. */
export function OptionPicker({ product, dimensions, selection, disabled, onChoose, isGrid, onLayoutChange }: Props) {
  const { width } = useWindowDimensions();
  // Three tiles and two gaps fill the row between the margins. A window 400 wide gives (400 - 32 -
  // 16) / 3 = 117.3, rounded down to 117, because tiles that are even slightly too wide would push
  // the third one to the next line. The sum assumes that the picker spans the whole window.
  const thirdOfRow = { width: Math.floor((width - 2 * MARGIN - 2 * GAP) / 3) };
  const { variants, imageKey } = product;
  const { maxHeight, contentFit } = usePictureLimit();

  // Names and values serve as keys, so names must be unique, and so must the values within one
  // option.
  return dimensions.map(({ name, values, pictures }, index) => (
    <View key={name} style={styles.option}>
      <View style={styles.header}>
        <Text style={[ui.heading, styles.name]}>{name}</Text>
        {index === 0 && (
          <Pressable
            role="button"
            aria-label={isGrid ? 'Switch options to list' : 'Switch options to grid'}
            hitSlop={12}
            onPress={() => onLayoutChange(!isGrid)}
          >
            <FeatherIcon name={isGrid ? 'list' : 'grid'} size={20} color={commerceColors.ink} />
          </Pressable>
        )}
      </View>
      <View role="radiogroup" aria-label={name} style={styles.tiles}>
        {values.map((value) => {
          // With fewer than two pictures the tiles would not help to tell the values apart, so
          // they stay plain buttons even in the grid layout.
          const showsPicture = isGrid && index === 0 && pictures > 1;
          // A value without a picture of its own gets the plain style and shows its text, next to
          // tiles that have one.
          const picture = showsPicture ? optionPicture(variants, name, value) : undefined;
          // Asks about this value without regard to the current selection. A sold out value is
          // faded and can't be pressed; `disabled` blocks all values but adds no fading here.
          const soldOut = isSoldOut(variants, name, value);
          // Before a choice is made, `get` returns `undefined`, which matches no value, so no
          // button is marked.
          const chosen = selection.get(name) === value;
          return (
            <Choice
              key={value}
              role="radio"
              label={`${name}: ${value}`}
              chosen={chosen}
              disabled={disabled || soldOut}
              onPress={() => onChoose(name, value)}
              style={[styles.tile, picture ? thirdOfRow : styles.plain, chosen && styles.chosen, soldOut && styles.soldOut]}
            >
              {picture && (
                <Image
                  source={resolveProductImageSource(picture, imageKey)}
                  contentFit={contentFit}
                  style={[styles.picture, { maxHeight: maxHeight / 3 }]}
                />
              )}
              <Text numberOfLines={3} style={[ui.muted, styles.value]}>
                {value}
              </Text>
            </Choice>
          );
        })}
      </View>
    </View>
  ));
}

/**
 * Both numbers are used in the styles and in the tile width. Change them here, or three tiles no
 * longer fit in a row.
 */
const MARGIN = 16;
const GAP = 8;

const { ink, accent, field } = commerceColors;

/**
 * Every tile has a border, at first in its own background colour. Choosing one just recolours it,
 * so the tiles around it don't move.
 */
const styles = StyleSheet.create({
  option: { paddingHorizontal: MARGIN, gap: 8 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  tile: { overflow: 'hidden', borderWidth: 1.5, borderColor: field, borderRadius: 8, backgroundColor: field },
  plain: { minWidth: 64, maxWidth: '100%' },
  chosen: { borderColor: ink, backgroundColor: accent },
  soldOut: { opacity: 0.4 },
  picture: { width: '100%', aspectRatio: 1, backgroundColor: commerceColors.placeholder },
  // margins, because with a padding a part of the next line would be visible
  value: { marginHorizontal: 10, marginVertical: 8, color: ink, textAlign: 'center' },
});
