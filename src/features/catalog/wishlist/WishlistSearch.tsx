/*
 * Draws a search bar whose text belongs to the parent: an edit leaves through onType and comes
 * back as typed. The camera button hands over to openPhotoSearch, and the text button passes the
 * current text to openSearch. Neither of them calls onType, so the filter text stays as it is when
 * a search starts.
 */
import { StyleSheet, Text, View } from 'react-native';
import { openPhotoSearch, openSearch } from '@/ui/brand/openSearch';
import { velmoraColors, velmoraRadius, velmoraShadow } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { SearchInput } from '@/ui/SearchInput';

/**
 * The input is controlled, so a parent that doesn't store what onType reports would keep the old
 * text on the screen.
 */
type Props = { typed: string; onType(text: string): void };

/** Filters the wishlist while the customer types. Its button searches the whole shop. */
export function WishlistSearch({ typed, onType }: Props) {
  return (
    <View style={styles.bar}>
      <MaterialIcon name="search" size={18} color={velmoraColors.muted} />
      <SearchInput
        aria-label="Search products"
        placeholder="Search products or paste a link"
        placeholderTextColor={velmoraColors.muted}
        value={typed}
        onChangeText={onType}
        style={styles.input}
      />
      <Pressable role="button" aria-label="Search by image" onPress={openPhotoSearch} style={styles.camera}>
        <MaterialIcon name="photo-camera" size={18} color={velmoraColors.secondary} />
      </Pressable>
      <Pressable role="button" onPress={() => openSearch(typed)} style={styles.button}>
        <Text maxFontSizeMultiplier={1.3} style={styles.buttonText}>
          Search
        </Text>
      </Pressable>
    </View>
  );
}

/**
 * The borders leave 46 of the bar's 48, and a button of 36 in the middle has 5 above and below it,
 * the same as paddingRight.
 */
const styles = StyleSheet.create({
  bar: {
    ...velmoraShadow,
    minHeight: 48,
    paddingLeft: 12,
    paddingRight: 5,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.borderStrong,
    borderRadius: velmoraRadius.xl,
    backgroundColor: velmoraColors.surface,
  },
  input: { fontSize: 13, color: velmoraColors.ink },
  camera: { width: 32, minHeight: 36, alignItems: 'center', justifyContent: 'center' },
  button: {
    minHeight: 36,
    paddingHorizontal: 14,
    justifyContent: 'center',
    borderRadius: velmoraRadius.lg,
    backgroundColor: velmoraColors.accent,
  },
  buttonText: { fontSize: 13, fontWeight: '800', color: velmoraColors.ink },
});
