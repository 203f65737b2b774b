/*
 * Moves a fake phone clock, feeds `learnBackendTime` with dated answers and checks the time that
 * `backendNow` derives.
 */
import { backendNow, learnBackendTime } from '@/core/state/backendTime';

const MINUTE = 60_000;
const answeredAt = (ms: number, headers = {}) => learnBackendTime(new Headers({ date: new Date(ms).toUTCString(), ...headers }));

test('a phone that is an hour fast compares with the backend’s time, also when its clock is corrected', () => {
  jest.useFakeTimers({ now: 60 * MINUTE });
  answeredAt(0);
  jest.setSystemTime(70 * MINUTE);
  expect(backendNow()).toBe(10 * MINUTE);
  learnBackendTime(new Headers());
  learnBackendTime(new Headers({ date: 'soon' }));
  answeredAt(5 * MINUTE, { 'cache-control': 'public, max-age=600' });
  answeredAt(5 * MINUTE, { age: '300' });
  expect(backendNow()).toBe(10 * MINUTE);

  jest.setSystemTime(11 * MINUTE);
  // The new difference of 1000 ms is compared with the stored hour, not with zero, so it exceeds
  // the tolerance and replaces it.
  answeredAt(11 * MINUTE - 1000);
  expect(backendNow()).toBe(11 * MINUTE - 1000);
});
