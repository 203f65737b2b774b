/*
 * Renders a search bar with a text field, a camera button and a submit button. The typed text is
 * kept in local state, and both the keyboard's submit key and the button pass it on through
 * `submit`. The camera button opens the photo search and doesn't use the text.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { openPhotoSearch, openSearch } from '@/ui/brand/openSearch';
import { velmoraColors, velmoraRadius, velmoraShadow } from '@/ui/brand/tokens';
import { MaterialIcon } from '@/ui/MaterialIcon';
import { Pressable } from '@/ui/Pressable';
import { SearchInput } from '@/ui/SearchInput';

type Props = {
  /** Gets the trimmed text, which can be empty. Without it, the search screen opens. */
  onSubmit?: (query: string) => void;
  /**
   * Used for the first render only. To show another text later, the component needs a new `key`.
   */
  defaultValue?: string;
  /**
   * Also the accessible name of the field, so it should make sense when read aloud.
   */
  placeholder?: string;
  buttonLabel?: string;
  imageSearchLabel?: string;
  large?: boolean;
  /**
   * Its styles come after those of `large`, so it wins when both are set: the bar is then at least
   * 54 high, not 44.
   */
  extraLarge?: boolean;
};

/**
 * The caller doesn't hear about single key strokes; it gets the text when the customer submits it.
 */
export function VelmoraSearch({
  onSubmit,
  defaultValue = '',
  placeholder = 'Search products or paste a link',
  buttonLabel = 'Search',
  imageSearchLabel = 'Image search',
  large = false,
  extraLarge = false,
}: Props) {
  const [text, setText] = useState(defaultValue);
  // Only `onSubmit` gets trimmed text: " cup " arrives there as "cup", but goes to `openSearch`
  // with its spaces.
  const submit = () => (onSubmit ? onSubmit(text.trim()) : openSearch(text));

  return (
    <View style={[styles.bar, large && styles.largeBar, extraLarge && styles.extraLargeBar]}>
      <MaterialIcon name="search" size={20} color={velmoraColors.muted} />
      <SearchInput
        aria-label={placeholder}
        placeholder={placeholder}
        placeholderTextColor={velmoraColors.muted}
        value={text}
        onChangeText={setText}
        onSubmitEditing={submit}
        style={styles.input}
      />
      <Pressable
        role="button"
        aria-label={imageSearchLabel}
        hitSlop={CAMERA_REACH}
        onPress={openPhotoSearch}
        style={styles.camera}
      >
        <MaterialIcon name="photo-camera" size={20} color={velmoraColors.ink} />
      </Pressable>
      <Pressable
        role="button"
        aria-label={buttonLabel}
        onPress={submit}
        style={({ pressed }) => [
          styles.button,
          large && styles.largeButton,
          extraLarge && styles.extraLargeButton,
          pressed && styles.pressedButton,
        ]}
      >
        <Text maxFontSizeMultiplier={1.3} style={styles.buttonLabel}>
          {buttonLabel}
        </Text>
      </Pressable>
    </View>
  );
}

/**
 * The camera button is 30 high, so 7 above and below make 44 to touch. Nothing is added at the
 * sides, where the field and the submit button are close.
 */
const CAMERA_REACH = { top: 7, bottom: 7 };

/**
 * Heights are minimums that include padding and border, so a bar can grow with its content. The
 * extra large one fits exactly: a button of 38, two paddings of 7 and two borders of 1 make 54.
 */
const styles = StyleSheet.create({
  bar: {
    ...velmoraShadow,
    minHeight: 40,
    paddingVertical: 4,
    paddingLeft: 14,
    paddingRight: 5,
    gap: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: velmoraColors.border,
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.surface,
  },
  largeBar: { minHeight: 44 },
  extraLargeBar: { minHeight: 54, paddingVertical: 7 },
  input: { fontSize: 13, color: velmoraColors.ink },
  camera: {
    width: 32,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1,
    borderRightColor: velmoraColors.border,
  },
  button: {
    minHeight: 32,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderRadius: velmoraRadius.full,
    backgroundColor: velmoraColors.accent,
  },
  largeButton: { minHeight: 35 },
  extraLargeButton: { minHeight: 38 },
  pressedButton: { backgroundColor: velmoraColors.accentPressed },
  buttonLabel: { fontSize: 13, fontWeight: '800', color: velmoraColors.ink },
});
