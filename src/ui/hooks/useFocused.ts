import { IsFocusedContext } from 'expo-router/build/react-navigation/core/useIsFocused';
import { use } from 'react';

/** Whether this screen is the visible one. True outside a navigator, for example in a test of a single screen. */
export const useFocused = (): boolean => use(IsFocusedContext) ?? true;
