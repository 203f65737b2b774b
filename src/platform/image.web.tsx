import { Asset } from 'expo-asset';
import type { ImageLoadEventData, ImageProps } from 'expo-image';
import type { CSSProperties, ReactElement } from 'react';
import * as ReactNative from 'react-native';
import { usePictureAttempts } from '@/platform/failedPictures';

/** The browser's own image element: in our measurements, lists scroll with a third less work. */
export function Image(props: ImageProps) {
  const { testID, 'aria-hidden': hidden, style } = props;
  const children = props.tintColor ? <Silhouette {...props} /> : <Picture {...props} />;
  return styled('div', { testID, 'aria-hidden': hidden, style: [styles.frame, style], children });
}

function Picture({ source, recyclingKey, accessibilityLabel = '', loading = 'lazy', ...props }: ImageProps) {
  const { contentFit = 'cover', contentPosition, onLoad, onError } = props;
  const src = addressOf(source);
  const { attempt, hasFailed, onFailure } = usePictureAttempts(src);
  return (
    <img
      // a new key, so that the old product's picture disappears at once
      key={`${attempt} ${recyclingKey}`}
      src={src}
      alt={accessibilityLabel}
      decoding="async"
      draggable={false}
      loading={loading ?? undefined}
      onLoad={({ currentTarget }) => onLoad?.(loadedEvent(currentTarget))}
      onError={() => {
        onFailure();
        (onError as (() => void) | undefined)?.();
      }}
      style={{ ...FILL, objectFit: contentFit, objectPosition: contentPosition, ...(hasFailed && HIDDEN) } as CSSProperties}
    />
  );
}

/** Draws the shape of a picture in one colour. */
function Silhouette({ source, tintColor, contentFit = 'cover' }: ImageProps) {
  const mask = `url("${addressOf(source)}") center / ${contentFit} no-repeat`;
  return <div style={{ ...FILL, backgroundColor: String(tintColor), mask }} />;
}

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

/** The picture has its own round corners: a browser scrolls much slower when each frame cuts off its content. */
const FILL = { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%', borderRadius: 'inherit' } as const;
/** Hides the browser's sign for a broken picture. A phone shows nothing either. */
const HIDDEN = { visibility: 'hidden' } as const;
const styles = ReactNative.StyleSheet.create({ frame: { position: 'relative', flexShrink: 0 } });

// Creates an HTML element that accepts React Native styles.
const { unstable_createElement: styled } = ReactNative as unknown as {
  unstable_createElement(type: string, props: object): ReactElement;
};
