// By path: the package's front door brings every gesture it knows, and the first screen needs none of them.
import 'react-native-gesture-handler/src/RNGestureHandlerModule';

export { default as GestureRoot } from 'react-native-gesture-handler/src/components/GestureHandlerRootView';
