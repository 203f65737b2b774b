import { IsFocusedContext } from 'expo-router/build/react-navigation/core/useIsFocused';
import { use } from 'react';

/** Whether this screen is the one in view. Outside a navigator, as in a test of a single screen, it is. */
export const useFocused = (): boolean => use(IsFocusedContext) ?? true;
