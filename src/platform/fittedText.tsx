import { Text, type TextProps } from 'react-native';

/** Android doesn't know `minimumFontScale`. */
export type FittedTextProps = Omit<TextProps, 'numberOfLines' | 'adjustsFontSizeToFit' | 'minimumFontScale'>;

/** A text on one line that gets smaller letters when it doesn't fit. Use it for amounts and buttons, which must not end in "…". */
export const FittedText = (props: FittedTextProps) => <Text numberOfLines={1} adjustsFontSizeToFit {...props} />;
