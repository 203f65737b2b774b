import type { Clock } from './clock';
import type { Engine } from './engine';
import { type Frame, type LayOut, WINDOW } from './layout';
import { allIn, type View } from './view';

type Dispatch = (component: unknown, event: string, details: object) => void;

const DEFAULT = 2;
const DISCRETE = 1;

export type Renderer = ReturnType<typeof createRenderer>;

/** The native side of React Native's renderer: it shows the app's views, and tells the app what happens to them. */
export function createRenderer(clock: Clock, { guard, report }: Engine, layOut: LayOut) {
  let views: View[] = [];
  let frames: Map<number, Frame> | undefined;
  /** Where each view was when the app heard of it last, by its component. */
  const known = new WeakMap<object, Frame>();
  let dispatch: Dispatch = () => {};
  let priority = DEFAULT;

  /** Calculated when somebody asks, because the app can change several times in a moment. */
  const placeOf = ({ tag, component }: View) => (frames ??= layOut(views)).get(tag) ?? known.get(component);

  const emit = (view: View, event: string, details: object = {}) =>
    guard(() => dispatch(view.component, event, { target: view.tag, ...details }));

  /** Tells the app which views have appeared or moved. */
  function tellChanges(): void {
    for (const view of views.flatMap(allIn)) {
      const place = placeOf(view);
      if (!place) continue;
      const old = known.get(view.component);
      known.set(view.component, place);
      const { x, y, width, height } = place;
      const hasMoved = !old || old.x !== x || old.y !== y || old.width !== width || old.height !== height;
      if (hasMoved && view.props.onLayout) emit(view, 'topLayout', { layout: { x, y, width, height } });
      if (!old) for (const [event, details] of ON_APPEARING[view.name] ?? []) emit(view, event, details);
    }
  }

  function add(parent: View, child: View): void {
    if (child.name === 'RCTRawText' && !parent.name.endsWith('Text'))
      report(`Text outside of a <Text>: "${String(child.props.text)}"`);
    parent.children.push(child);
  }

  const copy = (view: View, children: View[], props: object = {}): View => ({
    ...view,
    children: [...children],
    props: { ...view.props, ...props },
  });

  return {
    visible: () => views.flatMap(allIn),
    placeOf,
    /** Something that the customer does. React answers it before anything else. */
    emitInput(view: View, event: string, details?: object): void {
      priority = DISCRETE;
      emit(view, event, details);
      priority = DEFAULT;
    },
    /** React Native calls these. */
    native: {
      createNode: (tag: number, name: string, _surface: number, props: object, component: object): View => ({
        tag,
        name,
        props: { ...props },
        children: [],
        component,
      }),
      cloneNodeWithNewChildren: (view: View) => copy(view, []),
      cloneNodeWithNewProps: (view: View, props: object) => copy(view, view.children, props),
      cloneNodeWithNewChildrenAndProps: (view: View, props: object) => copy(view, [], props),
      appendChild: add,
      createChildSet: (): View[] => [],
      appendChildToSet: (children: View[], child: View) => void children.push(child),
      completeRoot(_surface: number, children: View[]) {
        views = children;
        frames = undefined;
        clock.plan(tellChanges, 16);
      },
      registerEventHandler: (handler: Dispatch) => void (dispatch = handler),
      unstable_DefaultEventPriority: DEFAULT,
      unstable_DiscreteEventPriority: DISCRETE,
      unstable_getCurrentEventPriority: () => priority,
      // scrolls, or moves the focus
      dispatchCommand: () => {},
      setIsJSResponder: () => {},
      sendAccessibilityEvent: () => {},
    },
  };
}

const insets = { top: 24, right: 0, bottom: 24, left: 0 };

/** The app waits for these events. */
const ON_APPEARING: Record<string, [event: string, details?: object][]> = {
  RNCSafeAreaProvider: [['topInsetsChange', { insets, frame: { x: 0, y: 0, ...WINDOW } }]],
};
