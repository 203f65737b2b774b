import { isRefused } from '@/core/rules/failure';
import { failureAfter } from '@/core/state/lostAnswers';

const refusal = { details: { status: 409 } };
const offline = { details: { reason: 'network' } };

test('a refusal says nothing while a request without an answer can still be running', () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now());
  const pass = (seconds: number) => clock.mockReturnValue(Date.now() + seconds * 1000);
  const earlier = { sentAt: new Date().toISOString() };
  const isFinal = (before?: object) => isRefused(failureAfter(before, refusal));

  expect(failureAfter(undefined, offline)).toBe(offline);
  expect([isFinal(), isFinal(earlier)]).toEqual([true, false]);
  pass(121);
  expect(isFinal(earlier)).toBe(true);
  // the first request never arrived, but the second one did
  failureAfter(earlier, offline);
  pass(5);
  expect(isFinal(earlier)).toBe(false);
  pass(121);
  expect(isFinal(earlier)).toBe(true);
  clock.mockRestore();
});
