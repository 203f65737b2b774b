/*
 * Checks the rules and screens around the sign-in pages: address suggestions, the reasons that
 * stop a puzzle, the puzzle itself and the invitation code. The two rule tables call plain
 * functions with a fixed `now`. The screen tests render a component with a partial flow that has
 * just the members the test needs, fire native events, and look at the calls or the accessibility
 * value that result.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Keyboard } from 'react-native';
import type { AuthFlowController, AuthFlowState } from '@/core/state/authFlowState';
import { CaptchaPuzzle } from '@/features/auth/pages/CaptchaPuzzle';
import { captchaProblem } from '@/features/auth/pages/captchaProblem';
import { emailSuggestions } from '@/features/auth/pages/emailSuggestions';
import { InvitationScreen } from '@/features/auth/pages/InvitationScreen';

const now = Date.parse('2030-01-01T00:00:00Z');
/**
 * A valid puzzle that the tests share. It expires long after the fixed `now`, so a case that needs
 * an expired one overrides `expiresAt`.
 */
const captcha = {
  challengeId: 'c1',
  backgroundImage: 'data:image/png;base64,AA==',
  pieceImage: 'data:image/png;base64,AA==',
  width: 480,
  height: 240,
  pieceWidth: 80,
  pieceHeight: 80,
  pieceY: 10,
  expiresAt: '2099-01-01T00:00:00Z',
};

// The first row shows that the domain is matched in lower case while the name keeps its capitals.
// The others give nothing: a complete known domain, no name, a second "@", a space, and a domain
// that no known one starts with.
test.each([
  ['Ann.Lee@ICL', ['Ann.Lee@icloud.com']],
  ['ann@gmail.com', []],
  ['@g', []],
  ['ann@g@', []],
  ['an n@g', []],
  ['ann@z', []],
])('"%s" can become %j', (typed, addresses) => {
  expect(emailSuggestions(typed)).toEqual(addresses);
});

// Each row lists only what differs from a healthy, unsolved puzzle. The pairs with
// `captchaVerified` show that the same error stops mattering after the right answer, and the
// expired puzzle ended one second before `now`.
test.each<[Partial<AuthFlowState>, string | null]>([
  [{}, null],
  [{ errorCode: 'request_failed' }, null],
  [{ errorCode: 'rate_limited' }, 'blocked'],
  [{ errorCode: 'rate_limited', captchaVerified: true }, null],
  [{ captcha: { ...captcha, expiresAt: '2029-12-31T23:59:59Z' } }, 'expired'],
  [{ errorCode: 'captcha_invalid' }, 'mismatch'],
  [{ errorCode: 'captcha_invalid', captchaVerified: true }, null],
  [{ captcha: null }, 'unloaded'],
  [{ captcha: null, busy: true }, null],
])('a puzzle with %j is stopped: %s', (state, stop) => {
  const whole = { captcha, captchaVerified: false, errorCode: null, busy: false, ...state } as AuthFlowState;
  // The image counts as loaded here, so "unloaded" can come only from a missing captcha while
  // nothing is busy.
  expect(captchaProblem(whole, now, false)).toBe(stop);
});

test('sends the position in pixels of the picture, not beyond its edge, and the time in whole milliseconds', async () => {
  let now = 0;
  // Every reading is 100.3 ms after the last, so the time between two neighbouring readings is a
  // fraction unless the component rounds it.
  jest.spyOn(performance, 'now').mockImplementation(() => (now += 100.3));
  const solveCaptcha = jest.fn();
  const flow = { phase: 'captcha', captcha, error: null, solveCaptcha } as unknown as AuthFlowController;
  await render(<CaptchaPuzzle flow={flow} onReport={() => {}} />);
  const slideTo = async (pageX: number) => {
    const thumb = screen.getByLabelText('Slide to complete the security puzzle');
    await fireEvent(thumb, 'responderGrant', { nativeEvent: { pageX: 0 } });
    await fireEvent(thumb, 'responderRelease', { nativeEvent: { pageX } });
  };
  await slideTo(145);
  await slideTo(900);
  // The second slide goes far past the end and is held at 400, the picture's width of 480 less the
  // piece's 80.
  expect(solveCaptcha.mock.calls.map(([positionX]) => positionX)).toEqual([200, 400]);
  expect(solveCaptcha.mock.calls.map(([, elapsedMs]) => Number.isInteger(elapsedMs))).toEqual([true, true]);
});

test('the piece returns to the start after a failure, and stays in the gap while the next answer is checked', async () => {
  const flow = { phase: 'captcha', captcha, error: null, solveCaptcha() {} } as unknown as AuthFlowController;
  const { rerender } = await render(<CaptchaPuzzle flow={flow} onReport={() => {}} />);
  // Builds a new flow object for each render but keeps the same captcha, so a changed position
  // comes from the error and not from a new puzzle.
  const show = (error: string | null) => rerender(<CaptchaPuzzle flow={{ ...flow, error }} onReport={() => {}} />);
  const thumb = () => screen.getByLabelText('Slide to complete the security puzzle');
  const slide = () => fireEvent(thumb(), 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
  await slide();
  await show('Connection failed.');
  expect(thumb()).toHaveAccessibilityValue({ now: 0 });
  await slide();
  // Clearing the old error is a change of `error` too, and it must not send the piece back as the
  // failure did.
  await show(null);
  expect(thumb()).not.toHaveAccessibilityValue({ now: 0 });
});

// Each row gives the event name, a way to build its payload, and the steps. The last step, Enter
// or activate, is the one that hands in the answer.
test.each([
  [
    'by keys',
    'keyDown',
    (key: string) => ({ nativeEvent: { key }, preventDefault() {} }),
    ['PageUp', 'ArrowRight', 'ArrowLeft', 'Enter'],
  ],
  [
    'with a screen reader',
    'accessibilityAction',
    (actionName: string) => ({ nativeEvent: { actionName } }),
    ['increment', 'activate'],
  ],
])('the puzzle can be solved %s', async (_, event, eventOf, steps) => {
  const solveCaptcha = jest.fn();
  const flow = { phase: 'captcha', captcha, error: null, solveCaptcha } as unknown as AuthFlowController;
  await render(<CaptchaPuzzle flow={flow} onReport={() => {}} />);
  // Waits for each step and finds the thumb again, so the next event meets the handlers of the
  // latest render.
  for (const step of steps) await fireEvent(screen.getByLabelText('Slide to complete the security puzzle'), event, eventOf(step));
  // Exactly one call shows that the moves before the last step don't submit anything.
  expect(solveCaptcha.mock.calls).toEqual([[expect.any(Number), expect.any(Number)]]);
  expect(solveCaptcha.mock.calls[0][0]).toBeGreaterThan(0);
});

test('a whole invitation code closes the keyboard, which hides the button to continue', async () => {
  const dismiss = jest.spyOn(Keyboard, 'dismiss');
  const flow = { invitationCode: '', error: null, clearError() {} } as unknown as AuthFlowController;
  await render(<InvitationScreen flow={flow} />);
  // Five characters are still incomplete, so the keyboard must stay. The sixth one below completes
  // the code.
  await fireEvent.changeText(screen.getByLabelText('Invitation code'), 'demo0');
  expect(dismiss).not.toHaveBeenCalled();
  await fireEvent.changeText(screen.getByLabelText('Invitation code'), 'demo01');
  expect(dismiss).toHaveBeenCalled();
});
