/** A view of the phone. React never changes one that is visible, but replaces it and everything around it. */
export interface View {
  tag: number;
  name: string;
  props: Record<string, unknown>;
  children: View[];
  /** With this, React finds the component. */
  component: object;
}

/** A page hides those that were opened before it, and a tab the other tabs. */
export const visibleChildren = ({ name, children }: View): View[] =>
  name === 'RNSScreenStack' ? children.slice(-1) : children.filter(({ props }) => props.activityState !== 0);

/** A view and everything visible in it. */
export const allIn = (view: View): View[] =>
  view.props.display === 'none' ? [] : [view, ...visibleChildren(view).flatMap(allIn)];

export const isText = ({ name }: View): boolean => /^RCT(Selectable)?Text$/.test(name);

/** All text in a view. */
export const textIn = ({ name, props, children }: View): string =>
  name === 'RCTRawText' ? String(props.text) : children.map(textIn).join('');
