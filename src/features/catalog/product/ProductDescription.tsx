/*
 * Shows the seller's description and pictures, shortened until the customer expands them. Each
 * DetailImage reports whether its picture loaded, and the failures collected here decide two
 * things: how many pictures the short form shows, and which ones the full-screen view receives.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ProductDetail } from '@/core/contracts/catalog';
import { texts } from '@/core/rules/texts';
import { DetailImage } from '@/features/catalog/product/DetailImage';
import { Image } from '@/platform/image';
import { commerceAssets } from '@/ui/assets/commerce';
import { ui } from '@/ui/commerce/styles';
import { useTexts } from '@/ui/hooks/useTexts';
import { Pressable } from '@/ui/Pressable';

type Props = Pick<ProductDetail, 'description' | 'detailImageUrls'> & {
  /**
   * The index refers to the list passed along with it, not to detailImageUrls.
   */
  onImage(images: string[], index: number): void;
};

/** The seller's text and pictures. Shows only the beginning at first, so that the reviews are not far below. */
export function ProductDescription({ description, detailImageUrls: images = [], onImage }: Props) {
  const text = useTexts(TEXTS);
  const [expanded, setExpanded] = useState(false);
  // Kept here by address rather than in the pictures, so the failures are still known after
  // collapsing has removed most of the pictures.
  const [failed, setFailed] = useState<ReadonlySet<string>>(new Set());
  // Several pictures can report before the next render. Working from the previous set keeps each
  // of these reports.
  const setOutcome = (uri: string, hasFailed: boolean) =>
    setFailed((before) => {
      // A changed copy is needed, because React would skip the render if it got the same set back.
      const after = new Set(before);
      if (hasFailed) after.add(uri);
      else after.delete(uri);
      return after;
    });
  const open = (uri: string) => {
    // Failed pictures are left out, so the index must be looked up in the shortened list. With a,
    // b, c and a failed, pressing c passes [b, c] and index 1.
    const shown = images.filter((image) => !failed.has(image));
    onImage(shown, shown.indexOf(uri));
  };
  return (
    <View>
      <Text role="heading" style={[ui.heading, styles.heading]}>
        {text.title}
      </Text>
      {description && (
        <Text numberOfLines={expanded ? undefined : 8} style={ui.body}>
          {description}
        </Text>
      )}
      {(expanded ? images : firstOf(images, failed)).map((uri) => (
        <DetailImage key={uri} uri={uri} onOutcome={(hasFailed) => setOutcome(uri, hasFailed)} onPress={() => open(uri)} />
      ))}
      {!description && images.length === 0 && <Text style={ui.muted}>{text.none}</Text>}
      {(description || images.length > 1) && (
        <Pressable role="button" aria-expanded={expanded} onPress={() => setExpanded(!expanded)} style={styles.toggle}>
          <Text style={ui.body}>{expanded ? text.less : text.more}</Text>
          <Image source={commerceAssets.chevron} style={[styles.chevron, expanded && styles.turned]} />
        </Pressable>
      )}
    </View>
  );
}

/** The pictures up to the first one that has not failed. */
function firstOf(images: string[], failed: ReadonlySet<string>): string[] {
  // With a, b, c the short form shows only a. If a fails it shows a and b, so a can still be
  // retried; if that succeeds, b disappears again. When all have failed, or there are none, the
  // whole list is returned.
  const first = images.findIndex((image) => !failed.has(image));
  return first < 0 ? images : images.slice(0, first + 1);
}

const TEXTS = texts({
  title: ['Descriptions', '商品说明'],
  none: ['No additional product description is available.', '暂无更多商品说明。'],
  more: ['Show more', '展开详情'],
  less: ['Show less', '收起'],
});

const styles = StyleSheet.create({
  heading: { marginBottom: 8 },
  toggle: { minHeight: 48, gap: 6, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  chevron: { width: 16, height: 16 },
  turned: { transform: [{ rotate: '180deg' }] },
});
