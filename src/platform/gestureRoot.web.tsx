/** A browser hears gestures anywhere. */
export { View as GestureRoot } from 'react-native';
