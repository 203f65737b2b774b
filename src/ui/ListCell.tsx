import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';

/**
 * The `CellRendererComponent` of every FlashList. Browsers report the size of a row even after it was removed, and
 * FlashList throws an error then.
 */
export const ListCell = ({ onLayout, ...view }: ViewProps) => <View {...view} onLayout={(event) => report(event, onLayout)} />;

function report(event: LayoutChangeEvent, onLayout: ViewProps['onLayout']) {
  try {
    onLayout?.(event);
  } catch (error) {
    if (!(error instanceof Error && error.message.includes('not enough layouts'))) throw error;
  }
}
