import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import type { FittedTextProps } from '@/platform/fittedText';

/**
 * A browser can't shrink text by itself. This scales only the drawing and not the layout, so that the text can grow again
 * when there is more space.
 */
export function FittedText({ style, ...props }: FittedTextProps) {
  const text = useRef<ComponentRef<typeof Text>>(null);
  useLayoutEffect(() => {
    const element = text.current as unknown as HTMLElement | null;
    if (!element) return undefined;
    sizes.observe(element);
    return () => sizes.unobserve(element);
  });
  return <Text {...props} ref={text} numberOfLines={1} style={[style, styles.whole]} />;
}

/**
 * Reports each text when it is drawn or gets another width: after the browser's own layout and before it paints. Measuring
 * earlier would calculate the layout of the whole page once more.
 */
const sizes = new ResizeObserver((entries) => {
  for (const { target } of entries) scaleToRoom(target as HTMLElement);
});

function scaleToRoom(text: HTMLElement) {
  const scale = text.clientWidth / text.scrollWidth;
  text.style.transform = scale < 1 ? `scale(${scale})` : '';
}

const styles = StyleSheet.create({ whole: { minWidth: 0, overflow: 'visible', transformOrigin: 'left center' } });
