/*
 * Checks the lines about where and when a review or follow-up was written, in both languages.
 */
import { followupLine, reviewedLine } from '@/features/reviews/reviewLines';

/**
 * Noon in UTC is the same calendar day from UTC-12 to UTC+11, so the expected date holds in those
 * time zones.
 */
const createdAt = '2024-12-01T12:00:00Z';

// An unknown country or unreadable date takes its connecting word with it.
test.each([
  [{ country: 'US', createdAt }, 'Reviewed in US on Dec 1, 2024', '评价于 US 2024年12月1日'],
  [{ country: '', createdAt }, 'Reviewed on Dec 1, 2024', '评价于 2024年12月1日'],
  [{ country: 'US', createdAt: 'yesterday' }, 'Reviewed in US', '评价于 US'],
  [{ country: '', createdAt: '' }, 'Reviewed', '评价于'],
])('where and when %j was written', (review, english, chinese) => {
  expect(reviewedLine(review, 'en')).toBe(english);
  expect(reviewedLine(review, 'zh')).toBe(chinese);
});

// There is no month 13, so the date and its dot are both left out.
test.each([
  [createdAt, 'Follow-up · 12/1/2024', '追加评价 · 2024/12/1'],
  ['2024-13-45', 'Follow-up', '追加评价'],
])('an addition of "%s"', (moment, english, chinese) => {
  expect(followupLine({ createdAt: moment }, 'en')).toBe(english);
  expect(followupLine({ createdAt: moment }, 'zh')).toBe(chinese);
});
