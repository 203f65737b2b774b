/*
 * Checks who gets a kept screenshot and when its file is deleted. A list of deleted addresses
 * stands in for the file system, and a fake clock lets five minutes pass at once. The tests keep a
 * file, let something happen, and compare the list, where a file that is deleted twice would
 * appear twice.
 */
import { mobileSessionStore } from '@/backend/app/session';
import { keepScreenshot, screenshotOwner, takeScreenshot } from './screenshotHandoff';

/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with "mock".
 */
const mockDeleted: string[] = [];

jest.mock('expo-file-system', () => ({
  File: class {
    exists = true;
    uri: string;
    constructor(uri: string) {
      this.uri = uri;
    }
    delete = () => mockDeleted.push(this.uri);
  },
}));

const signIn = (accessToken: string) => mobileSessionStore.setState({ customerId: '1', sessionId: '2', accessToken });
const keep = (uri: string) => keepScreenshot({ uri, owner: screenshotOwner(), purpose: 'search' });
const take = () => takeScreenshot(screenshotOwner(), 'search')?.uri;

beforeEach(async () => {
  jest.useFakeTimers();
  signIn('a');
  // what an earlier test has left
  take();
  // A deletion may finish after the call that asked for it, so the list is emptied only then.
  await jest.advanceTimersByTimeAsync(0);
  mockDeleted.length = 0;
});

afterEach(() => jest.useRealTimers());

it('hands a screenshot over once, and only for its purpose', async () => {
  keep('file:///a.png');
  expect(takeScreenshot(screenshotOwner(), 'support')).toBeNull();
  expect([take(), take()]).toEqual(['file:///a.png', undefined]);
  await jest.advanceTimersByTimeAsync(400_000);
  expect(mockDeleted).toEqual([]);
});

// Both times lie one millisecond past the limit. `setSystemTime` moves the clock without running
// timers, so there `takeScreenshot` itself has to notice the age.
it.each([
  ['nobody takes it in time', () => jest.advanceTimersByTimeAsync(300_001)],
  ['the phone has slept, so that the timer is late', () => jest.setSystemTime(Date.now() + 300_001)],
  ['the customer signs out', () => mobileSessionStore.setState({ customerId: null, accessToken: undefined })],
  ['the session gets another token', () => signIn('b')],
  ['another session asks for it', () => takeScreenshot('3:4:c', 'search')],
])('deletes the file once when %s', async (_, happens) => {
  keep('file:///a.png');
  await happens();
  expect(take()).toBeUndefined();
  // Passes the limit once more, so that a timer that was still running would show up as a second
  // deletion.
  await jest.advanceTimersByTimeAsync(400_000);
  expect(mockDeleted).toEqual(['file:///a.png']);
});

it('keeps only the newest screenshot', async () => {
  keep('file:///a.png');
  keep('file:///b.png');
  await jest.advanceTimersByTimeAsync(0);
  expect([mockDeleted, take()]).toEqual([['file:///a.png'], 'file:///b.png']);
});
