import { useWindowDimensions } from 'react-native';

/**
 * For a picture that is as wide as the screen or a part of it. On tablets and open foldables, which ignore that the app is
 * made for upright phones, it would hide the text below it. So it is lower there, and shows the whole photo.
 */
export function usePictureLimit() {
  const { width, height } = useWindowDimensions();
  return { maxHeight: 0.6 * height, contentFit: width > height ? 'contain' : 'cover' } as const;
}
