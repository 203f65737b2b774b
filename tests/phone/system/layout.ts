/*
 * Calculates where each visible view lies in the window. Each call builds a tree of Yoga nodes
 * from the views, has Yoga calculate it, reads the frames into one map and frees the nodes.
 * `build` and `collect` must walk the same visible children in the same order, since a node is
 * found again only by its index. The table of styles is made once and shared by all calls.
 */
import { type Edge, type Gutter, loadYoga, type Node, type Yoga } from 'yoga-layout/load';

import { isText, textIn, type View, visibleChildren } from './view';

export interface Frame {
  /** In the view around it. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** In the window. */
  left: number;
  top: number;
}

export const WINDOW = { width: 360, height: 780 };

/** Returns the place of each visible view, by its tag. */
export type LayOut = (views: View[]) => Map<number, Frame>;

/** Lays out views with the layout engine of React Native. */
export async function createLayout(): Promise<LayOut> {
  const yoga = await loadYoga();
  const config = yoga.Config.create();
  // Yoga then keeps its older, less strict layout behaviour instead of following the rules of the
  // web more closely.
  config.setErrata(yoga.ERRATA_ALL);
  const styles = createStyles(yoga);

  function build(view: View): Node {
    const node = yoga.Node.createWithConfig(config);
    // Props without an entry in the table, such as `accessibilityLabel`, have no effect on the
    // layout.
    for (const [name, value] of Object.entries(view.props)) if (value !== null) styles.get(name)?.(node, value);
    // This comes after the styles, so it overrides a position or size that they have set.
    if (FILLS_WINDOW.test(view.name)) {
      node.setPositionType(yoga.POSITION_TYPE_ABSOLUTE);
      node.setWidth(WINDOW.width);
      node.setHeight(WINDOW.height);
    }
    // Yoga allows no children in a node that measures itself, so a text is always a leaf. A width
    // of 0 or NaN counts as unlimited, which gives one line.
    if (isText(view)) node.setMeasureFunc((width) => sizeOfText(view, width || Infinity));
    else visibleChildren(view).forEach((child, index) => node.insertChild(build(child), index));
    return node;
  }

  function collect(view: View, node: Node, around: { left: number; top: number }, frames: Map<number, Frame>): void {
    const { left: x, top: y, width, height } = node.getComputedLayout();
    // Yoga places a node relative to its parent, so the window position is a sum: with x = 10 in a
    // parent whose `left` is 20, `left` becomes 30.
    const frame = { x, y, width, height, left: around.left + x, top: around.top + y };
    frames.set(view.tag, frame);
    if (isText(view)) return;
    visibleChildren(view).forEach((child, index) => collect(child, node.getChild(index), frame, frames));
  }

  return (views) => {
    const frames = new Map<number, Frame>();
    for (const view of views) {
      const node = build(view);
      node.calculateLayout(WINDOW.width, WINDOW.height, yoga.DIRECTION_LTR);
      collect(view, node, { left: 0, top: 0 }, frames);
      // The nodes live in Yoga's own memory, which the garbage collector doesn't clear. They can
      // go only after `collect` has read them.
      node.freeRecursive();
    }
    return frames;
  };
}

/** Android gives these the whole window, whatever their style. */
const FILLS_WINDOW = /^(ModalHostView|RNSScreen)$/;

/** Nothing here depends on the exact size of a text, so most letters are half as wide as high. */
function sizeOfText(view: View, available: number): { width: number; height: number } {
  const size = Number(view.props.fontSize ?? 14);
  const width = [...textIn(view)].reduce((sum, letter) => sum + (letter > '\u2e80' ? size : size / 2), 0);
  // For example, 50 Latin letters of size 14 are 350 wide. With 100 available they need 4 lines,
  // or 2 if `numberOfLines` is 2, and the height is then 2 × 16.8 = 33.6. An empty text still
  // takes one line.
  const lines = Math.min(Math.ceil(width / available) || 1, Number(view.props.numberOfLines) || Infinity);
  return { width: Math.min(width, available), height: lines * Number(view.props.lineHeight ?? size * 1.2) };
}

type Length = number | `${number}%`;

/** How to tell the engine each style. */
function createStyles(yoga: Yoga): Map<string, (node: Node, value: unknown) => void> {
  const styles = new Map<string, (node: Node, value: unknown) => void>();
  const constants = yoga as unknown as Record<string, never>;
  const word = (name: string, kind: string, set: (node: Node, value: never) => void) =>
    styles.set(name, (node, value) => {
      // `space-between` for `justifyContent` becomes `JUSTIFY_SPACE_BETWEEN`. A word that Yoga has
      // no constant for is skipped.
      const constant = constants[`${kind}_${String(value).toUpperCase().replace('-', '_')}`];
      if (constant !== undefined) set(node, constant);
    });
  const length = (name: string, set: (node: Node, value: Length) => void) =>
    styles.set(name, (node, value) => {
      // Numbers and percentages pass, while other values such as `auto` leave the node as it was.
      if (typeof value === 'number' || /^-?[\d.]+%$/.test(String(value))) set(node, value as Length);
    });

  word('display', 'DISPLAY', (node, value) => node.setDisplay(value));
  word('position', 'POSITION_TYPE', (node, value) => node.setPositionType(value));
  word('flexDirection', 'FLEX_DIRECTION', (node, value) => node.setFlexDirection(value));
  word('flexWrap', 'WRAP', (node, value) => node.setFlexWrap(value));
  word('justifyContent', 'JUSTIFY', (node, value) => node.setJustifyContent(value));
  word('alignItems', 'ALIGN', (node, value) => node.setAlignItems(value));
  word('alignSelf', 'ALIGN', (node, value) => node.setAlignSelf(value));
  word('alignContent', 'ALIGN', (node, value) => node.setAlignContent(value));

  length('flex', (node, value) => node.setFlex(Number(value)));
  length('flexGrow', (node, value) => node.setFlexGrow(Number(value)));
  length('flexShrink', (node, value) => node.setFlexShrink(Number(value)));
  length('flexBasis', (node, value) => node.setFlexBasis(value));
  length('aspectRatio', (node, value) => node.setAspectRatio(Number(value)));
  length('width', (node, value) => node.setWidth(value));
  length('height', (node, value) => node.setHeight(value));
  length('minWidth', (node, value) => node.setMinWidth(value));
  length('minHeight', (node, value) => node.setMinHeight(value));
  length('maxWidth', (node, value) => node.setMaxWidth(value));
  length('maxHeight', (node, value) => node.setMaxHeight(value));

  for (const [gap, kind] of [
    ['gap', 'ALL'],
    ['rowGap', 'ROW'],
    ['columnGap', 'COLUMN'],
  ])
    length(gap!, (node, value) => node.setGap(constants[`GUTTER_${kind}`]! as Gutter, value));
  for (const side of ['', 'Left', 'Top', 'Right', 'Bottom', 'Start', 'End', 'Horizontal', 'Vertical']) {
    // The empty side stands for all edges, so `margin` sets `EDGE_ALL` and `marginLeft` sets
    // `EDGE_LEFT`.
    const edge = constants[`EDGE_${side.toUpperCase() || 'ALL'}`]! as Edge;
    length(`margin${side}`, (node, value) => node.setMargin(edge, value));
    length(`padding${side}`, (node, value) => node.setPadding(edge, value));
    length(`border${side}Width`, (node, value) => node.setBorder(edge, Number(value)));
    // Positions have no prefix: the side alone is the name, such as `left`, and `inset` means all
    // edges.
    length(side.toLowerCase() || 'inset', (node, value) => node.setPosition(edge, value));
  }
  return styles;
}
