// Imported by path, because the package's main file loads all gestures, and the first screen needs none.
import 'react-native-gesture-handler/src/RNGestureHandlerModule';

export { default as GestureRoot } from 'react-native-gesture-handler/src/components/GestureHandlerRootView';
