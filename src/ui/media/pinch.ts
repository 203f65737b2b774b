export type Transform = { scale: number; x: number; y: number };

/** The state at the start of a gesture. `distance` is the distance between two fingers, and 0 with one finger. */
type GestureStart = Transform & { distance: number };

type Touch = { pageX: number; pageY: number };

export const NOT_ZOOMED: Transform = { scale: 1, x: 0, y: 0 };

const MAX_SCALE = 4;

export const fingerDistance = ([a, b]: readonly Touch[]): number =>
  a && b ? Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY) : 0;

/** The new size and position of the picture. It is never smaller than its frame, and never leaves it. */
export function transformOf(start: GestureStart, moved: { dx: number; dy: number }, distance: number, width: number): Transform {
  const pinched = start.distance > 0 && distance > 0 ? (start.scale * distance) / start.distance : start.scale;
  const scale = clamp(pinched, 1, MAX_SCALE);
  const limit = (width * (scale - 1)) / 2;
  return {
    scale,
    x: clamp(start.x + moved.dx, -limit, limit),
    y: clamp(start.y + moved.dy, -limit, limit),
  };
}

/** The index of the picture that a swipe opens. Undefined while the picture is enlarged, because a swipe moves it then. */
export function swipedTo(index: number, count: number, scale: number, dx: number, width: number): number | undefined {
  if (scale > 1 || Math.abs(dx) <= width * 0.18) return undefined;
  const next = index + (dx < 0 ? 1 : -1);
  return next >= 0 && next < count ? next : undefined;
}

const clamp = (value: number, low: number, high: number) => Math.min(high, Math.max(low, value));
