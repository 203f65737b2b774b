/*
 * Fixes which date texts readDate accepts, which ones isDateTime refuses, and how writeDate writes
 * a moment in English and Chinese. Expected values for texts without a zone are built in local
 * time, so the tests pass in any time zone.
 */
import { isDateTime, readDate, writeDate } from '@/core/rules/dates';

test.each([
  ['2024-02-29T10:00:05.250Z', Date.UTC(2024, 1, 29, 10, 0, 5, 250)],
  ['2026-07-18T10:00:00.123456Z', Date.UTC(2026, 6, 18, 10, 0, 0, 123)],
  ['2026-07-18T10:00:00.5+08:00', Date.UTC(2026, 6, 18, 2, 0, 0, 500)],
  ['2026-07-18 10:00:00+0800', Date.UTC(2026, 6, 18, 2)],
  ['2026-07-18', Date.UTC(2026, 6, 18)],
  ['2026-07-18T10:00', new Date(2026, 6, 18, 10).getTime()],
  ['2026-07-18 10:00:07', new Date(2026, 6, 18, 10, 0, 7).getTime()],
])('reads "%s"', (text, moment) => expect(readDate(text)).toBe(moment));

// Some of these have the right form but name no real moment, such as 29 February 2023.
test.each([
  '',
  '2024-13-05',
  '2024-13-45',
  '2023-02-29',
  '2024-01-01T25:00:00Z',
  '2024-01-01T10:60:00Z',
  '2024-01-01T10:00:00+25:00',
  '2025/01/01 10:00',
  '2025-1-1',
  '1 January 2025',
  ' 2025-01-01',
  '2025-01-01T10:00:00Zebra',
  '1735689600000',
])('refuses "%s"', (text) => expect(isDateTime(text)).toBe(false));

/**
 * The two hours, 16 and 0, cover PM and the special case of midnight, which is 12 AM and not 0 AM.
 */
const afternoon = '2026-07-06T16:05:09Z';
const midnight = '2026-07-06T00:05:09Z';

test.each([
  [afternoon, 'Jul 6', 'Jul 6', '7月6日'],
  [afternoon, 'July 6, 2026', 'July 6, 2026', '2026年7月6日'],
  [afternoon, '07/06/2026', '07/06/2026', '2026/07/06'],
  [midnight, 'Jul 6, 4:05 PM', 'Jul 6, 12:05 AM', '7月6日 00:05'],
  [afternoon, 'Jul 6, 2026, 04:05 PM', 'Jul 6, 2026, 04:05 PM', '2026年7月6日 16:05'],
  [afternoon, '6 Jul 2026, 16:05:09', '6 Jul 2026, 16:05:09', '2026/07/06 16:05:09'],
  ['soon', 'Jul 6', '', ''],
] as const)('writes %s like "%s"', (text, form, english, chinese) => {
  expect(writeDate(text, form, 'en', 'UTC')).toBe(english);
  expect(writeDate(text, form, 'zh', 'UTC')).toBe(chinese);
});

// 16:05 in UTC plus eight hours passes midnight, so the day changes too.
test('writes the time of China', () =>
  expect(writeDate(afternoon, 'Jul 6 2026, 16:05', 'en', 'UTC+8')).toBe('Jul 7 2026, 00:05'));

test('reads a time without a zone in the zone of the phone', () =>
  expect(writeDate('2026-01-31 23:59:00', 'Jul 6 2026, 16:05', 'en')).toBe('Jan 31 2026, 23:59'));
