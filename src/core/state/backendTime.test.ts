import { backendNow, learnBackendTime } from '@/core/state/backendTime';

const MINUTE = 60_000;
const answeredAt = (ms: number) => learnBackendTime(new Date(ms).toUTCString());

test('a phone that is an hour fast compares with the backend’s time, also when its clock is corrected', () => {
  jest.useFakeTimers({ now: 60 * MINUTE });
  answeredAt(0);
  jest.setSystemTime(70 * MINUTE);
  expect(backendNow()).toBe(10 * MINUTE);
  learnBackendTime(null);
  learnBackendTime('soon');
  expect(backendNow()).toBe(10 * MINUTE);

  jest.setSystemTime(11 * MINUTE);
  answeredAt(11 * MINUTE - 1000);
  expect(backendNow()).toBe(11 * MINUTE - 1000);
});
