/** Every picture of the app: kept on the phone once it has been loaded. */
export { Image } from 'expo-image';
