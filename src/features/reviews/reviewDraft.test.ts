/*
 * Checks the storage key of a draft, and which fields survive when a stored draft is read back.
 */
import { parseReviewDraft, reviewDraftKey } from '@/features/reviews/reviewDraft';

const id = '0f8fad5b-d9cb-469f-a165-70867728950e';

// The parts are encoded, so a separator inside an id can't be mistaken for one between the parts.
test('a draft belongs to a customer, a product and a review', () => {
  expect(reviewDraftKey('c 1', 'p/2')).toBe('velmora:review-draft:000000:c%201:p%2F2:new');
  expect(reviewDraftKey('c 1', 'p/2', '7')).toBe('velmora:review-draft:000000:c%201:p%2F2:7');
});

// An id that is one character short or contains a "g" is dropped. Too long a text is cut instead.
// Among the photos the number is removed before counting to four, and duplicates stay.
test.each([
  [
    { rating: 4, content: 'ok', mutationId: id },
    { rating: 4, content: 'ok', mutationId: id },
  ],
  [{ mutationId: id.toUpperCase() }, { mutationId: id.toUpperCase() }],
  [{ mutationId: id.slice(1) }, {}],
  [{ mutationId: id.replace('f', 'g') }, {}],
  [{ rating: 6 }, {}],
  [{ rating: 2.5 }, {}],
  [{ rating: '4' }, {}],
  [{ content: 'x'.repeat(3500) }, { content: 'x'.repeat(3000) }],
  [{ mediaIds: [1, 'A', 'A', 'B', 'C', 'D'] }, { mediaIds: ['A', 'A', 'B', 'C'] }],
  [null, {}],
])('restores only the valid fields of %j', (stored, draft) => {
  expect(parseReviewDraft(JSON.stringify(stored))).toEqual(draft);
});
