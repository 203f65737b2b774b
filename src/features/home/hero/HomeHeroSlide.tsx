/*
 * Draws one slide of Home's hero: a rounded background, a shade over it for dark scenes, the
 * mascot at the right and the text at the left, above them all. The scene gives the pictures, the
 * colour and the mascot's full size, while `width` and the text growth decide how far the mascot
 * shrinks. Whatever the caller passes as `mascot` fills the same box as the still poster.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { homeScenes } from '@/features/home/homeTables';
import { Image } from '@/platform/image';
import { homeColors, homeFonts } from '@/ui/commerce/tokens';
import { growingStyles, useTextGrowth } from '@/ui/growingStyles';
import { RecoverableAssetImage } from '@/ui/RecoverableAssetImage';

type Props = {
  scene: (typeof homeScenes)[number];
  width: number;
  /** The animated mascot. Without it, a still picture is shown. */
  mascot?: ReactNode;
};

// `memo`: when another slide is chosen, only the slides that gain or lose the mascot are drawn again.
export const HomeHeroSlide = memo(function HomeHeroSlide({ scene, width, mascot }: Props) {
  const { mascotWidth, mascotHeight, mascotTop, dark, color } = scene;
  const growth = useTextGrowth(1.15);
  // On a narrow phone the mascot would cover the text, so it gets smaller. Its feet stay at the same place.
  const scale = Math.min(1, width / (386 * growth));
  // The height lost by scaling is added to `top`, so the lower edge stays at `mascotTop +
  // mascotHeight`. With a growth of 1 and a width of 193 the scale is 0.5: a mascot 260 high
  // becomes 130 high and starts at 130, and still ends at 260.
  const mascotPlace = {
    width: mascotWidth * scale,
    height: mascotHeight * scale,
    top: mascotTop + mascotHeight * (1 - scale),
  };
  // Comes after the size in each style array, so white replaces the dark text colour. On a light
  // scene it is `false`, which React Native skips.
  const ink = dark && styles.light;
  const sizes = sizesFor(growth);
  return (
    <View style={[styles.slide, { width }]}>
      <RecoverableAssetImage
        source={scene.image}
        contentFit="cover"
        accessibilityLabel={`${scene.label} banner`}
        style={[styles.background, { backgroundColor: color }]}
      />
      {dark && <LinearGradient colors={SHADE} start={LEFT} end={RIGHT} style={styles.background} />}
      <View testID="home-hero-mascot" style={[styles.mascot, mascotPlace]}>
        {mascot ?? <Image source={scene.poster} contentFit="contain" style={StyleSheet.absoluteFill} />}
      </View>
      <View style={styles.copy}>
        <Text role="heading" allowFontScaling={false} style={[sizes.title, ink]}>
          {scene.title}
        </Text>
        <Text allowFontScaling={false} style={[sizes.body, ink]}>
          {scene.body}
        </Text>
      </View>
    </View>
  );
});

/**
 * Equals the background's `top` of 20 plus its height of 240, so change them together.
 */
export const HERO_HEIGHT = 260;

const SHADE = ['rgba(0,0,0,0.35)', 'transparent'] as const;
const LEFT = { x: 0, y: 0 };
const RIGHT = { x: 1, y: 0 };

const sizesFor = growingStyles({
  title: { ...homeFonts.extrabold, fontSize: 20, lineHeight: 23, color: '#111111' },
  body: { width: 150, ...homeFonts.regular, fontSize: 11.5, lineHeight: 16, color: '#111111' },
});

const styles = StyleSheet.create({
  slide: { height: HERO_HEIGHT },
  background: { position: 'absolute', top: 20, left: 0, right: 0, height: 240, borderRadius: 10 },
  mascot: { position: 'absolute', right: 0, pointerEvents: 'none' },
  copy: { position: 'absolute', top: 68, left: 16, width: 200, gap: 8 },
  light: { color: homeColors.surface },
});
