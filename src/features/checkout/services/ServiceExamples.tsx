/*
 * Draws two picture tiles side by side for a checkout service, one with its result and one with
 * the work. ServiceExamples builds a list of candidate pictures for each tile, in order of
 * preference, and Tile moves along that list as pictures fail to load. The second tile becomes a
 * button when the rules carry a video address, and a press hands that address to the parent
 * through onPlay. The failure count is the one piece of state, and each tile has its own.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { RetailServiceDefinition } from '@/core/contracts/retail';
import type { RetailServiceRules } from '@/core/rules/retailServices';
import { texts } from '@/core/rules/texts';
import { Image } from '@/platform/image';
import { checkoutOperationPosters, checkoutServiceAssets } from '@/ui/assets/checkoutServices';
import type { Picture } from '@/ui/assets/picture';
import { ui } from '@/ui/commerce/styles';
import { commerceColors, commerceFonts } from '@/ui/commerce/tokens';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = {
  service: RetailServiceDefinition;
  rules: RetailServiceRules;
  /** Some services have a larger layout with lighter captions. */
  expanded: boolean;
  onPlay: (url: string) => void;
};

/** Pictures of the result and of the work. The second one can open a video. */
export function ServiceExamples({ service, rules, expanded, onPlay }: Props) {
  const text = useTexts(TEXTS);
  const poster = checkoutOperationPosters.get(service.code);
  // The asset name may not be a key of the table, so it is checked before the lookup.
  // Object.hasOwn accepts the table's own keys alone: a name such as `toString` gives undefined
  // here, where a plain lookup would return an inherited function as the picture.
  const ours = Object.hasOwn(checkoutServiceAssets, rules.exampleAsset)
    ? checkoutServiceAssets[rules.exampleAsset as keyof typeof checkoutServiceAssets]
    : undefined;
  return (
    <View style={styles.tiles}>
      <Tile title={text.effect} caption={rules.effectCaption} expanded={expanded} sources={[rules.effectImageUrl, ours]} />
      <Tile
        title={text.example}
        caption={rules.exampleCaption}
        expanded={expanded}
        sources={[rules.exampleImageUrl, poster, ours]}
        onPress={rules.exampleVideoUrl ? () => onPlay(rules.exampleVideoUrl) : undefined}
      />
    </View>
  );
}

type TileProps = {
  title: string;
  caption: string;
  expanded: boolean;
  /** The first one that exists and loads is shown. */
  sources: (string | Picture | undefined)[];
  /**
   * Its presence makes the tile a button with a label. Without it the tile is disabled and has no
   * role.
   */
  onPress?: () => void;
};

function Tile({ title, caption, expanded, sources, onPress }: TileProps) {
  const text = useTexts(TEXTS);
  const [failures, setFailures] = useState(0);
  // Missing sources are dropped before counting, so a failure leads straight to the next real one.
  // With [url, undefined, ours] the list is [url, ours]: 0 failures shows url, 1 shows ours, and 2
  // gives undefined, which brings up the text instead. The count is also the key of the image, so
  // the next source gets a fresh Image.
  const source = sources.filter(Boolean)[failures];
  // An empty caption falls back to the general one. The same words are shown below the picture and
  // read out for it.
  const words = caption || text.caption;
  return (
    <Pressable role={onPress && 'button'} aria-label={onPress && title} disabled={!onPress} onPress={onPress} style={styles.tile}>
      <Text style={ui.body}>{title}</Text>
      <View style={styles.frame}>
        {source ? (
          <Image
            key={failures}
            source={source}
            contentFit="cover"
            accessibilityLabel={words}
            onError={() => setFailures(failures + 1)}
            style={styles.picture}
          />
        ) : (
          <Text style={[ui.muted, styles.centred]}>{text.none}</Text>
        )}
        {onPress && !expanded && (
          <View aria-hidden style={styles.play}>
            <Text allowFontScaling={false} style={styles.playSign}>
              ▶
            </Text>
          </View>
        )}
      </View>
      <Text style={[ui.muted, !expanded && styles.strong]}>{words}</Text>
    </Pressable>
  );
}

const TEXTS = texts({
  effect: ['Service Effect', '服务效果'],
  example: ['Operation Example', '操作示例'],
  none: ['No example image available', '暂无示例图片'],
  caption: ["Illustrative; review the item's actual QC record", '示意图；以实际质检记录为准'],
});

const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', gap: 12 },
  tile: { flex: 1, gap: 8 },
  frame: {
    aspectRatio: 179 / 134,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 8,
    backgroundColor: commerceColors.field,
  },
  picture: { ...StyleSheet.absoluteFill },
  centred: { padding: 8, textAlign: 'center' },
  play: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 20,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  playSign: { fontSize: 16, lineHeight: 20, color: commerceColors.surface },
  strong: commerceFonts.semibold,
});
