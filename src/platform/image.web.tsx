import { Asset } from 'expo-asset';
import type { ImageLoadEventData, ImageProps } from 'expo-image';
import type { ReactElement, SyntheticEvent } from 'react';
import * as ReactNative from 'react-native';
import { usePictureAttempts } from '@/platform/failedPictures';

/** The browser's own image element: in our measurements, lists scroll with a third less work. */
export function Image({ testID, 'aria-hidden': hidden, style, ...props }: ImageProps) {
  const own = { testID, 'aria-hidden': hidden };
  if (props.tintColor) return styled('div', { ...own, style: [styles.frame, style, silhouetteOf(props)] });
  // one element less in lists with many icons
  if (hasFixedSize(style)) return <Picture {...props} {...own} style={style} />;
  return styled('div', { ...own, style: [styles.frame, style], children: <Picture {...props} style={styles.fill} /> });
}

/** Without a fixed size, a picture would take its own size, so it fills a frame instead. */
function hasFixedSize(style: ImageProps['style']) {
  const { width, height } = ReactNative.StyleSheet.flatten(style) ?? {};
  return typeof width === 'number' && typeof height === 'number';
}

function Picture({ source, recyclingKey, accessibilityLabel = '', ...props }: ImageProps) {
  const { testID, 'aria-hidden': hidden, style, contentFit = 'cover', contentPosition, onLoad, onError } = props;
  const src = addressOf(source);
  const { attempt, hasFailed, onFailure } = usePictureAttempts(src);
  const place = { testID, 'aria-hidden': hidden, style: [styles.picture, style] };
  // a browser has a sign for a broken picture; a phone shows nothing
  if (hasFailed) return styled('div', place);
  return styled('img', {
    ...place,
    // a new key, so that the old product's picture disappears at once
    key: `${attempt} ${recyclingKey}`,
    src,
    alt: accessibilityLabel,
    decoding: 'async',
    draggable: false,
    onLoad: ({ currentTarget }: SyntheticEvent<HTMLImageElement>) => onLoad?.(loadedEvent(currentTarget)),
    onError: () => {
      onFailure();
      (onError as (() => void) | undefined)?.();
    },
    style: [place.style, { objectFit: contentFit, objectPosition: contentPosition }],
  });
}

/** The shape of the picture in one colour. */
const silhouetteOf = ({ source, tintColor, contentFit = 'cover' }: ImageProps) => ({
  backgroundColor: tintColor,
  mask: `url("${addressOf(source)}") center / ${contentFit} no-repeat`,
});

/** The same event data as on a phone. */
const loadedEvent = ({ src, naturalWidth, naturalHeight }: HTMLImageElement): ImageLoadEventData => ({
  cacheType: 'none',
  source: { url: src, width: naturalWidth, height: naturalHeight, mediaType: null },
});

const addressOf = (source: ImageProps['source']) => {
  if (typeof source === 'number') return Asset.fromModule(source).uri;
  if (typeof source === 'string') return source;
  return typeof source === 'object' && source && 'uri' in source ? source.uri : undefined;
};

const styles = ReactNative.StyleSheet.create({
  frame: { position: 'relative', flexShrink: 0 },
  picture: { flexShrink: 0 },
  // has its own round corners, because a browser scrolls much slower when each frame cuts off its content
  fill: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%', borderRadius: 'inherit' },
});

// Creates an HTML element that accepts React Native styles.
const { unstable_createElement: styled } = ReactNative as unknown as {
  unstable_createElement(type: string, props: object): ReactElement;
};
