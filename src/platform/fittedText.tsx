import { Text, type TextProps } from 'react-native';

export type FittedTextProps = Omit<TextProps, 'numberOfLines' | 'adjustsFontSizeToFit'>;

/** One line, in smaller letters where it would not fit: for amounts and buttons, which may not end in "…". */
export const FittedText = (props: FittedTextProps) => <Text numberOfLines={1} adjustsFontSizeToFit {...props} />;
