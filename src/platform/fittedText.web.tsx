import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { FittedTextProps } from '@/platform/fittedText';

/**
 * A browser can't do this by itself. The text is scaled when it is drawn and keeps its place in the layout, so that it
 * grows again with its room.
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
