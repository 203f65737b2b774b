import { type ColorValue, type StyleProp, StyleSheet, TextInput, type TextInputProps, type TextStyle, View } from 'react-native';
import { FittedText } from '@/platform/fittedText';

type Props = Omit<TextInputProps, 'style'> & {
  placeholder: string;
  placeholderTextColor: ColorValue;
  value: string;
  /** The look of the text. */
  style: StyleProp<TextStyle>;
};

/** The field of a search bar. Its placeholder gets smaller letters when it doesn't fit. A phone would cut it. */
export function SearchInput({ placeholderTextColor, style, ...field }: Props) {
  const { placeholder, value } = field;
  return (
    <View style={styles.field}>
      <TextInput
        autoCapitalize="none"
        enterKeyHint="search"
        maxFontSizeMultiplier={LARGEST}
        {...field}
        placeholderTextColor="transparent"
        style={[style, styles.input]}
      />
      {value === '' && (
        <View aria-hidden style={styles.placeholder}>
          <FittedText minimumFontScale={0.7} maxFontSizeMultiplier={LARGEST} style={[style, { color: placeholderTextColor }]}>
            {placeholder}
          </FittedText>
        </View>
      )}
    </View>
  );
}

const LARGEST = 1.3;

const styles = StyleSheet.create({
  field: { flex: 1, minWidth: 0, alignSelf: 'stretch' },
  input: { flex: 1, minWidth: 0, padding: 0 },
  placeholder: { ...StyleSheet.absoluteFill, justifyContent: 'center', pointerEvents: 'none' },
});
