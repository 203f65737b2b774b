import {
  type ColorValue,
  type StyleProp,
  StyleSheet,
  Text,
  TextInput,
  type TextInputProps,
  type TextStyle,
  useWindowDimensions,
  View,
} from 'react-native';
import { FittedText } from '@/platform/fittedText';

type Props = Omit<TextInputProps, 'style'> & {
  placeholder: string;
  placeholderTextColor: ColorValue;
  value: string;
  /** The look of the text. */
  style: StyleProp<TextStyle>;
};

/**
 * The field of a search bar. Its placeholder gets smaller letters when it doesn't fit. On a narrow phone with large text,
 * nobody could read those any more, so there it is cut.
 */
export function SearchInput({ placeholderTextColor, style, ...field }: Props) {
  const { placeholder, value } = field;
  const { width, fontScale } = useWindowDimensions();
  const Placeholder = width < 350 * Math.min(fontScale, LARGEST) ? Text : FittedText;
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
          <Placeholder numberOfLines={1} maxFontSizeMultiplier={LARGEST} style={[style, { color: placeholderTextColor }]}>
            {placeholder}
          </Placeholder>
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
