/** The values of one property during a loop: the time from 0 to 1, and the value then. Two values are for x and y. */
export type Track = readonly (readonly [at: number, x: number, y?: number])[];

type Tracks = { opacity?: Track; translate?: Track; rotate?: Track; scale?: Track };

const STEPS = 16;

/**
 * A wave around `middle` that ends where it started. It has many
 * small steps, because the phone draws straight lines between them.
 */
function wave(middle: number, reach: number, { phase = 0, times = 1, reachY = reach } = {}): Track {
  return Array.from({ length: STEPS + 1 }, (_, step) => {
    const swing = Math.sin(2 * Math.PI * ((times * step) / STEPS + phase));
    return [step / STEPS, middle + reach * swing, middle + reachY * swing] as const;
  });
}

const coin = (phase: number, height: number, turn: number): Tracks => ({
  translate: wave(0, height / 4, { phase, reachY: height }),
  rotate: wave(0, turn, { phase: phase + 0.2 }),
});

const sparkle = (phase: number, times = 2): Tracks => ({
  opacity: wave(0.6, 0.4, { phase, times }),
  scale: wave(1, 0.3, { phase, times }),
});

/** The animation of the reward card, by the ids of the layers in the design. */
export const invitationMotion: { durationMs: number; nodes: ReadonlyMap<string, Tracks> } = {
  durationMs: 5000,
  nodes: new Map([
    ['5511:467629', { opacity: wave(0.9, 0.1), scale: wave(1, 0.04) }],
    ['5511:467634', coin(0, 5, 6)],
    ['5511:467635', coin(0.35, 6, -9)],
    ['5511:467636', coin(0.6, 4, 10)],
    ['5511:467637', coin(0.8, 5, -7)],
    ['5511:467638', sparkle(0)],
    ['5511:467639', sparkle(0.3, 1)],
    ['5511:467640', sparkle(0.55)],
    ['5511:467641', sparkle(0.15, 1)],
    ['5511:467642', sparkle(0.7)],
    ['5511:467643', sparkle(0.85, 1)],
  ]),
};

/** Converts a track for the animation: its first or second value, as numbers or as angles. */
export function invitationKeyframes(track: Track, axis: 0 | 1 = 0, angle = false) {
  const values = track.map(([, x, y = x]) => (axis === 0 ? x : y));
  return {
    inputRange: track.map(([at]) => at),
    outputRange: values.map((value): number | string => (angle ? `${value}deg` : value)),
  };
}
