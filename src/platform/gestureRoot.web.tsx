/** Gestures need no special root in a browser. */
export { View as GestureRoot } from 'react-native';
