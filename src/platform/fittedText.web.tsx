import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { FittedTextProps } from '@/platform/fittedText';

/**
 * A browser can't shrink text by itself. This scales only the drawing and not the layout, so that the text can grow again
 * when there is more space.
 */
export function FittedText({ style, ...props }: FittedTextProps) {
  const text = useRef<ComponentRef<typeof Text>>(null);
  const fit = () => scaleToRoom(text.current as unknown as HTMLElement | null);
  useLayoutEffect(fit);
  return <Text {...props} ref={text} numberOfLines={1} onLayout={fit} style={[style, styles.whole]} />;
}

function scaleToRoom(text: HTMLElement | null) {
  if (!text) return;
  const scale = text.clientWidth / text.scrollWidth;
  text.style.transform = scale < 1 ? `scale(${scale})` : '';
}

const styles = StyleSheet.create({ whole: { minWidth: 0, overflow: 'visible', transformOrigin: 'left center' } });
