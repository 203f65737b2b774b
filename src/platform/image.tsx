import { Image as PhoneImage, type ImageProps } from 'expo-image';
import type { Ref } from 'react';
import { usePictureAttempts } from '@/platform/failedPictures';

export type Image = PhoneImage;

/**
 * Use this for every picture. It keeps loaded pictures on the phone. After a failure it
 * tries again when the connection is back, or when the customer opens a screen or the app.
 */
export function Image({ source, onError, ...props }: ImageProps & { ref?: Ref<PhoneImage> }) {
  const { attempt, onFailure } = usePictureAttempts(addressOf(source));
  return (
    <PhoneImage
      key={attempt}
      {...props}
      source={__DEV__ ? source : overHttps(source)}
      onError={(event) => {
        onFailure();
        onError?.(event);
      }}
    />
  );
}

/** Undefined for the app's own pictures. */
const addressOf = (source: ImageProps['source']) =>
  typeof source === 'object' && source && 'uri' in source ? source.uri : undefined;

/**
 * Some shops still give "http:" addresses, which Android refuses in a release. So this asks for the same picture with
 * "https:", as browsers do.
 */
export function overHttps(source: ImageProps['source']): ImageProps['source'] {
  const picture = typeof source === 'object' && source && 'uri' in source ? source : undefined;
  const address = picture?.uri?.replace(/^http:/i, 'https:');
  return address === picture?.uri ? source : { ...picture, uri: address };
}
