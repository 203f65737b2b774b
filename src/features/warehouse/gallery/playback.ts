const AT_END = 0.25;

/** Writes a time as "2:05", or "0:00" if it is unknown. */
export function timeText(seconds: number): string {
  const whole = Number.isFinite(seconds) ? Math.max(0, Math.floor(seconds)) : 0;
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`;
}

/** A player may stop just before the end. The next press must then start the video again. */
export const isAtEnd = (time: number, duration: number): boolean => duration > 0 && time >= duration - AT_END;

/** The part that has been played, from 0 to 1. */
export const playedPart = (time: number, duration: number): number =>
  duration > 0 && Number.isFinite(duration) ? Math.min(1, Math.max(0, time / duration)) : 0;
