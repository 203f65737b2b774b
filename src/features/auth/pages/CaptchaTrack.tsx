/*
 * Provides the slider of the puzzle for touch, keyboard and screen readers, and shows the state of
 * the check as text in the same place. The parent owns the offset: dragging and key presses report
 * new positions through onSlide, and onRelease submits one with the time since the movement began.
 * That start is kept in a ref shared by touch and keys. When there is a problem, its text replaces
 * the slider, and after success a fixed thumb at the right end does.
 */
import { useRef, useState } from 'react';
import { type AccessibilityActionEvent, type GestureResponderEvent, StyleSheet, Text, View } from 'react-native';
import type { AuthFlowState } from '@/core/state/authFlowState';
import { AuthIcon } from '@/features/auth/kit/controls';
import { authStyles } from '@/features/auth/kit/styles';
import { CAPTCHA_PROBLEMS, type CaptchaProblem } from '@/features/auth/pages/captchaProblem';
import { authColors } from '@/features/auth/tokens';
import { authAssets } from '@/ui/assets/auth';

/** The thumb with its margins. The track is this much longer than the distance that the thumb can move. */
export const THUMB = 48;

/** How far one key press moves the thumb. It is less than the error that the puzzle accepts. */
const STEP = 4;

// keys, and actions of screen readers
const KEYS = new Map([
  ['ArrowRight', 1],
  ['ArrowUp', 1],
  ['ArrowLeft', -1],
  ['ArrowDown', -1],
  ['PageUp', 10],
  ['PageDown', -10],
  ['increment', 2],
  ['decrement', -2],
]);
/**
 * "activate" is missing from KEYS on purpose of the dispatch in act(): names without a step submit
 * the position.
 */
const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }, { name: 'activate', label: 'Verify' }];

type Props = {
  flow: AuthFlowState;
  problem: CaptchaProblem | null;
  /** The distance that the thumb can move. */
  travel: number;
  offset: number;
  onSlide: (offset: number) => void;
  onRelease: (offset: number, elapsedMs: number) => void;
};

/** The slider, and the state of the security check as text. */
export function CaptchaTrack({ flow, problem, travel, offset, onSlide, onRelease }: Props) {
  const { captcha, captchaVerified, busy } = flow;
  const [isDragging, setDragging] = useState(false);
  // Where the finger and the thumb were at the start of a drag, and when. A ref, because changing
  // it needs no new render.
  const touch = useRef({ pageX: 0, offset: 0, at: 0 });
  const canSlide = captcha !== null && !busy && !problem;

  // Remembers the current offset as well, so a drag can continue from where key presses left the
  // thumb.
  const grab = ({ nativeEvent }: GestureResponderEvent) => {
    touch.current = { pageX: nativeEvent.pageX, offset, at: performance.now() };
    setDragging(true);
  };

  // Adds the finger's way to the starting offset and keeps the result between 0 and travel.
  // Grabbed at 100 with offset 20, a finger at 250 gives 170. Page coordinates are needed because
  // the thumb itself moves along.
  const offsetAt = ({ nativeEvent }: GestureResponderEvent) =>
    Math.min(travel, Math.max(0, touch.current.offset + nativeEvent.pageX - touch.current.pageX));

  const release = (event: GestureResponderEvent) => {
    setDragging(false);
    onSlide(offsetAt(event));
    // Checked again, since the puzzle can become busy or get a problem during a drag.
    if (canSlide) onRelease(offsetAt(event), performance.now() - touch.current.at);
  };

  // The clock starts with the push that leaves the start, so later presses count towards the same
  // attempt. PageUp moves 10 steps of 4, that is 40, but not past the end.
  const push = (steps: number) => {
    if (!canSlide) return;
    if (offset === 0) touch.current.at = performance.now();
    onSlide(Math.min(travel, Math.max(0, offset + steps * STEP)));
  };
  // Submits for keys and screen readers, which have no release. At offset 0 nothing is sent, so
  // Enter on an untouched slider costs no attempt.
  const endDrag = () => {
    if (canSlide && offset > 0) onRelease(offset, performance.now() - touch.current.at);
  };
  const act = (name: string) => (KEYS.has(name) ? push(KEYS.get(name)!) : endDrag());

  // The system took the gesture away, so the thumb returns to the start without an answer.
  const cancelDrag = () => {
    setDragging(false);
    onSlide(0);
  };

  if (captchaVerified) {
    return (
      <View role="status" aria-label="Verification passed" style={[styles.track, styles.passed]}>
        <View style={[styles.thumb, { right: 2 }]}>
          <AuthIcon source={authAssets.arrow} />
        </View>
      </View>
    );
  }
  // The thumb refuses to hand a drag over to other views that ask for it. It sits 2 beyond the
  // offset: with its width of 44 and a margin of 2 on each side it fills the 48 of THUMB, so at
  // full travel it ends 2 before the edge.
  return (
    <View style={[styles.track, problem === 'blocked' && styles.short]}>
      <Text
        accessibilityLiveRegion="polite"
        maxFontSizeMultiplier={1.3}
        style={[authStyles.caption, problem ? styles.centred : styles.besideThumb]}
      >
        {problem ? CAPTCHA_PROBLEMS[problem] : statusOf(flow, isDragging)}
      </Text>
      {!problem && (
        <View
          role="slider"
          aria-label="Slide to complete the security puzzle"
          aria-disabled={!canSlide}
          aria-valuemin={0}
          aria-valuemax={100}
          aria-valuenow={Math.round((offset / travel) * 100)}
          tabIndex={0}
          onKeyDown={(event) => {
            const { key } = event.nativeEvent;
            // Other keys, such as Tab, keep their normal effect. For the handled ones the default
            // is prevented, or arrows and space could scroll a web page.
            if (!KEYS.has(key) && key !== 'Enter' && key !== ' ') return;
            event.preventDefault();
            act(key);
          }}
          accessibilityActions={ACTIONS}
          onAccessibilityAction={({ nativeEvent }: AccessibilityActionEvent) => act(nativeEvent.actionName)}
          onStartShouldSetResponder={() => canSlide}
          onMoveShouldSetResponder={() => canSlide}
          onResponderTerminationRequest={() => false}
          onResponderGrant={grab}
          onResponderMove={(event) => onSlide(offsetAt(event))}
          onResponderRelease={release}
          onResponderTerminate={cancelDrag}
          style={[styles.thumb, { left: offset + 2 }]}
        >
          <AuthIcon source={authAssets.arrow} />
        </View>
      )}
    </View>
  );
}

/**
 * Used only when there is no problem; a problem has its own text.
 */
function statusOf({ busy, captcha }: AuthFlowState, isDragging: boolean): string {
  if (busy) return captcha ? 'Verifying...' : 'Loading challenge...';
  return isDragging ? 'Release to verify' : 'Slide to complete the puzzle';
}

/**
 * Selecting text is turned off so that dragging with a mouse doesn't mark the label. The label
 * starts at 60, clear of the resting thumb, which ends at 46.
 */
const styles = StyleSheet.create({
  track: {
    height: 48,
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: authColors.tab,
    userSelect: 'none',
  },
  short: { height: 24 },
  passed: { backgroundColor: '#4D4D4D' },
  centred: { textAlign: 'center' },
  besideThumb: { paddingLeft: 60 },
  thumb: {
    position: 'absolute',
    top: 2,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: authColors.accent,
  },
});
