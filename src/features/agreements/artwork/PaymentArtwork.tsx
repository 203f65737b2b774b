/*
 * Draws an illustration by name, in one of three ways: logos whose layout adapts to the width, a
 * single picture, or a layout of fixed size that is scaled as a whole. Layouts are trees, which
 * `ArtworkLayer` draws by calling itself for the children. Each name is looked up among a table's
 * own keys only, so a wrong one finds nothing.
 */
import { useState } from 'react';
import { type ImageStyle, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { type ArtworkNode, nativeArtworkStyle } from '@/features/agreements/artwork/artworkNode';
import { paymentArtworkLayouts } from '@/features/agreements/artwork/paymentArtworkLayouts';
import { policyText } from '@/features/agreements/styles';
import { Image } from '@/platform/image';
import { paymentArtworkGroups, paymentAssets } from '@/ui/assets/payments';

/** The width for which the illustrations were designed. */
const DESIGN_WIDTH = 370;

/** An illustration that a published document names. An unknown name draws nothing. */
export function PaymentArtwork({ name }: { name: string }) {
  // A first guess, the window without 16 points on each side, until `onLayout` reports the real
  // width.
  const [width, setWidth] = useState(useWindowDimensions().width - 32);
  const layout = own(paymentArtworkLayouts, name);
  const group = own(paymentArtworkGroups, name);

  // This layout needs no entry in the groups and isn't scaled, so it comes before the check for a
  // group.
  if (name === 'payment-logos' && layout) {
    return (
      <View aria-hidden style={styles.frame}>
        <ArtworkLayer node={layout} />
      </View>
    );
  }
  if (!group) return null;
  const { source, aspectRatio } = group;
  if (!layout) {
    return (
      <View aria-hidden style={styles.frame}>
        <Image source={source} contentFit="contain" style={{ width: '100%', aspectRatio }} />
      </View>
    );
  }
  // The layout keeps its design size and is only drawn smaller or larger. With an aspect ratio of
  // 2 and a width of 185, it is 370 by 185, drawn at a scale of 0.5. The frame needs its own
  // height, 185 / 2 = 92.5, because a transform doesn't change the space that a view takes up.
  const scaled = { height: DESIGN_WIDTH / aspectRatio, transform: [{ scale: width / DESIGN_WIDTH }] };
  return (
    <View
      aria-hidden
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.frame, { height: width / aspectRatio }]}
    >
      <View style={[styles.design, scaled]}>
        <ArtworkLayer node={layout} />
      </View>
    </View>
  );
}

export function ArtworkLayer({ node }: { node: ArtworkNode }) {
  const { type, children = [], asset = '', text } = node;
  const style = nativeArtworkStyle(node.style);
  if (type === 'image') {
    return <Image source={own(paymentAssets, asset)} contentFit="contain" style={style as ImageStyle} />;
  }
  // The node's style comes second and overrides the text style of the document.
  if (type === 'text') return <Text style={[policyText.body, style]}>{text}</Text>;
  const layers = children.map((child, index) => <ArtworkLayer key={index} node={child} />);
  // A node with "contents" has no box of its own: its children become direct children of the view
  // above and are laid out there.
  return node.style.display === 'contents' ? layers : <View style={style}>{layers}</View>;
}

/** Names come from published texts, so "constructor" must not find anything. */
const own = <T,>(table: Record<string, T>, name: string): T | undefined => (Object.hasOwn(table, name) ? table[name] : undefined);

/**
 * The origin keeps the scaled layout in the corner of its frame. From the centre, a scale of 0.5
 * would move its left edge by 92.5 points.
 */
const styles = StyleSheet.create({
  frame: { width: '100%', overflow: 'hidden' },
  design: { position: 'absolute', top: 0, left: 0, width: DESIGN_WIDTH, transformOrigin: 'top left' },
});
