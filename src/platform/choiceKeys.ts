import type { PressableProps } from 'react-native';

/** Keyboard support that only browsers need. Android does this itself. */
export const choiceKeys: Pick<PressableProps, 'onKeyDown'> = {};
