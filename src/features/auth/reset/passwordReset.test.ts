/*
 * Drives the reset controller without a screen, with a repository of mocks that succeed unless a
 * test replaces them. Each test opens its own controller, calls its methods in the order a
 * customer would, and reads the state afterwards.
 */
import { createPasswordResetController } from '@/features/auth/reset/passwordReset';

function open() {
  const repository = { requestPasswordReset: jest.fn(async () => {}), resetPassword: jest.fn(async () => {}) };
  // Hands out `getState` and not a state, so each `state()` reads the latest values.
  return { repository, state: createPasswordResetController(repository).getState };
}

const refusal = (code: string) => Promise.reject(Object.assign(new Error('No'), { code }));

// 256 characters is the longest token accepted, and 257 is one too many.
test.each([
  [undefined, 'request'],
  [null, 'invalid_link'],
  ['', 'invalid_link'],
  ['two words', 'invalid_link'],
  ['a'.repeat(256), 'reset'],
  ['a'.repeat(257), 'invalid_link'],
])('a link with the token %j opens at "%s"', (token, phase) => {
  const { state } = open();
  state().initialize(token);
  expect(state().phase).toBe(phase);
});

test('requests a link only for a valid address, and one at a time', async () => {
  const { state, repository } = open();
  await state().request('ann@');
  expect(state().errorCode).toBe('invalid_identifier');
  // The first call sets `busy` before it waits, so the second returns at once. The address that is
  // sent is trimmed and in lower case.
  await Promise.all([state().request(' Ann@Example.com '), state().request('bob@example.com')]);
  expect(repository.requestPasswordReset.mock.calls).toEqual([['ann@example.com']]);
  expect(state()).toMatchObject({ phase: 'requested', busy: false, error: null });
});

test('a new password must be long enough and repeated, and a link works once', async () => {
  const { state, repository } = open();
  state().initialize('t1', '/product/cup');
  await state().submit('short', 'short');
  expect(state().error).toBe('Use 8–128 characters.');
  await state().submit('remembered', 'Remembered');
  expect(state().error).toBe('The passwords do not match.');
  // An unknown code becomes "request_failed" and keeps the link usable, so the next submit can
  // reach the backend.
  repository.resetPassword.mockImplementationOnce(() => refusal('something_new'));
  await state().submit('remembered', 'remembered');
  expect(state()).toMatchObject({ phase: 'reset', errorCode: 'request_failed', busy: false });
  repository.resetPassword.mockImplementationOnce(() => refusal('CUSTOMER_PASSWORD_RESET_INVALID'));
  await state().submit('remembered', 'remembered');
  expect(state()).toMatchObject({ phase: 'invalid_link', nextPath: '/product/cup' });
  await state().submit('remembered', 'remembered');
  // The two refusals are the only calls: the short and the mismatched password stopped earlier,
  // and the last submit found no open reset.
  expect(repository.resetPassword).toHaveBeenCalledTimes(2);
});

test('ignores an answer after the page was closed', async () => {
  const { state, repository } = open();
  let fail = () => {};
  repository.requestPasswordReset.mockImplementation(() => new Promise((_, reject) => (fail = () => reject(new Error('late')))));
  const asked = state().request('ann@example.com');
  // Cancelled before the rejection arrives, so the late error must leave no trace in the state.
  state().cancel();
  fail();
  await asked;
  expect(state()).toMatchObject({ phase: 'request', busy: false, error: null });
});
