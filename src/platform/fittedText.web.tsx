import { type ComponentRef, useEffect, useRef } from 'react';
import { Text } from 'react-native';
import type { FittedTextProps } from '@/platform/fittedText';

/** A browser can't do this by itself: the text is measured whenever it or its room changes. */
export function FittedText({ minimumFontScale = 0, ...props }: FittedTextProps) {
  const text = useRef<ComponentRef<typeof Text>>(null);
  const fit = () => shrink(text.current as unknown as HTMLElement | null, minimumFontScale);
  useEffect(fit);
  return <Text {...props} ref={text} numberOfLines={1} onLayout={fit} />;
}

function shrink(text: HTMLElement | null, least: number) {
  if (!text) return;
  text.style.fontSize = '';
  const scale = text.clientWidth / text.scrollWidth;
  if (scale < 1) text.style.fontSize = `${parseFloat(getComputedStyle(text).fontSize) * Math.max(scale, least)}px`;
}
