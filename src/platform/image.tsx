/** Use this for every picture. It keeps loaded pictures on the phone. */
export { Image } from 'expo-image';
