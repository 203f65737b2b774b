/*
 * Gives the editorial sections a picture with a replacement for failed loads, and a line for their
 * loading and error states.
 */
import type { ImageStyle } from 'expo-image';
import { useState } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, Text, View } from 'react-native';
import { homeModuleStyles } from '@/features/home/editorial/styles';
import { reachableUrl } from '@/platform/browser';
import { Image } from '@/platform/image';
import { homeColors } from '@/ui/commerce/tokens';
import { Pressable } from '@/ui/Pressable';

type ImageProps = { uri: string; title: string; style: StyleProp<ImageStyle> };

/**
 * The key ties a failure to one address: a new `uri` mounts a new `Picture`, which tries to load
 * again. Without it, one failure would hide the next picture too.
 */
export const EditorialImage = (props: ImageProps) => <Picture key={props.uri} {...props} />;

/**
 * Once `failed` is set, a box with the same `style` takes the picture's place, so the layout keeps
 * its size and screen readers still get the title.
 */
function Picture({ uri, title, style }: ImageProps) {
  const [failed, setFailed] = useState(false);
  if (failed) {
    return (
      <View role="img" aria-label={`${title}: image unavailable`} style={[style, styles.missing]}>
        <Text style={styles.glyph}>◇</Text>
      </View>
    );
  }
  return (
    <Image
      source={{ uri: reachableUrl(uri) }}
      contentFit="cover"
      accessibilityLabel={title}
      onError={() => setFailed(true)}
      style={style}
    />
  );
}

/**
 * `ready` draws nothing, so the caller's content follows without a gap from this component.
 */
export function EditorialStatus({ status, retry }: { status: 'loading' | 'ready' | 'error'; retry(): void }) {
  if (status === 'loading') return <ActivityIndicator color={homeColors.ink} style={styles.spinner} />;
  if (status === 'ready') return null;
  return (
    <Pressable role="button" onPress={retry} style={styles.retry}>
      <Text style={homeModuleStyles.emptyText}>Couldn’t load content. Tap to retry.</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  missing: { alignItems: 'center', justifyContent: 'center', backgroundColor: homeColors.placeholder },
  glyph: { fontSize: 16, color: homeColors.muted },
  spinner: { height: 44 },
  retry: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
});
