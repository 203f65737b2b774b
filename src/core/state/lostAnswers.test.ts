/*
 * Checks what `failureAfter` makes of a refusal, for a first and for a repeated command, and of a
 * failure that is no refusal. The checks share the module's one `lostAt`, so their order matters.
 */
import { isRefused } from '@/core/rules/failure';
import { failureAfter } from '@/core/state/lostAnswers';

const refusal = { details: { status: 409 } };
const offline = { details: { reason: 'network' } };

test('a refusal says nothing while a request without an answer can still be running', () => {
  const clock = jest.spyOn(Date, 'now');
  const pass = (seconds: number) => clock.mockReturnValue(Date.now() + seconds * 1000);
  const isFinal = (isRepeated: boolean) => isRefused(failureAfter(isRepeated, refusal));

  // the app can have ended while it waited for an answer
  expect([isFinal(false), isFinal(true)]).toEqual([true, false]);
  pass(121);
  expect(isFinal(true)).toBe(true);
  // The same object comes back, but the call also records a newly lost answer.
  expect(failureAfter(true, offline)).toBe(offline);
  pass(119);
  expect(isFinal(true)).toBe(false);
  pass(2);
  expect(isFinal(true)).toBe(true);
  clock.mockRestore();
});
