import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';

/**
 * The `CellRendererComponent` of every FlashList. Browsers report the size of a row even after it was removed, and
 * FlashList throws an error then.
 */
export function ListCell({ onLayout, ...view }: ViewProps) {
  const measure = (event: LayoutChangeEvent) => {
    try {
      onLayout?.(event);
    } catch (error) {
      if (!(error instanceof Error && error.message.includes('not enough layouts'))) throw error;
    }
  };
  return <View {...view} onLayout={measure} />;
}
