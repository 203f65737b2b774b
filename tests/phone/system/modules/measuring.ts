import type { Renderer } from '../renderer';
import type { View } from '../view';

const HIDDEN = { left: 0, top: 0, x: 0, y: 0, width: 0, height: 0 };

type Answer = (...numbers: number[]) => void;

/** Lists measure their rows while they are drawn, and menus open next to their button. */
export function measuring(renderer: Renderer) {
  const place = (view: View) => renderer.placeOf(view) ?? HIDDEN;
  const rectangle = (view: View) => {
    const { left, top, width, height } = place(view);
    return [left, top, width, height] as const;
  };
  return {
    NativeDOMCxx: {
      // React Native keeps this for `document`, which the app doesn't have
      linkRootNode: () => ({}),
      getBoundingClientRect: rectangle,
      measureInWindow: (view: View, answer: Answer) => answer(...rectangle(view)),
      measure(view: View, answer: Answer) {
        const { x, y, width, height, left, top } = place(view);
        answer(x, y, width, height, left, top);
      },
      measureLayout(view: View, ancestor: View, _failed: Answer, answer: Answer) {
        const [inner, outer] = [place(view), place(ancestor)];
        answer(inner.left - outer.left, inner.top - outer.top, inner.width, inner.height);
      },
    },
  };
}
