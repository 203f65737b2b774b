import type { ReactNode } from 'react';
import { type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native';

/**
 * For equal columns in a row with `flexWrap`. `word` is the width of the longest word at the normal text size. In large
 * text, fewer columns share a line, so that no word breaks.
 */
export const useColumn = (word: number) =>
  ({ flexGrow: 1, flexShrink: 1, flexBasis: word * useWindowDimensions().fontScale }) as const;

type Props = { word: number; style?: StyleProp<ViewStyle>; children: ReactNode };

export function Column({ word, style, children }: Props) {
  const column = useColumn(word);
  return <View style={[column, style]}>{children}</View>;
}
