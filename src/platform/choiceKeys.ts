import type { PressableProps } from 'react-native';

/** Keys that a browser leaves to the page. Android presses and moves the focus by itself. */
export const choiceKeys: Pick<PressableProps, 'onKeyDown'> = {};
