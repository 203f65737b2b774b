import { Image as PhoneImage, type ImageProps } from 'expo-image';
import type { Ref } from 'react';

export type Image = PhoneImage;

/** Use this for every picture. It keeps loaded pictures on the phone. */
export function Image({ source, ...props }: ImageProps & { ref?: Ref<PhoneImage> }) {
  return <PhoneImage {...props} source={__DEV__ ? source : overHttps(source)} />;
}

/**
 * Some shops still give "http:" addresses, which Android refuses in a release. So this asks for the same picture with
 * "https:", as browsers do.
 */
export function overHttps(source: ImageProps['source']): ImageProps['source'] {
  const picture = typeof source === 'object' && source && 'uri' in source ? source : undefined;
  const address = picture?.uri?.replace(/^http:/i, 'https:');
  return address === picture?.uri ? source : { ...picture, uri: address };
}
