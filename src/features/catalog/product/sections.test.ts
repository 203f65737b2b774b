/*
 * Checks that the two scroll calculations agree for each tab.
 */
import { placeOf, type Section, sectionAt } from '@/features/catalog/product/sections';

const anchors = { overview: 0, details: 900, reviews: 1500, store: 2000 };
const TOP = 24;

test.each<[Section]>([['overview'], ['details'], ['reviews'], ['store']])(
  'the tab "%s" scrolls to its section and is then selected',
  (section) => {
    expect(sectionAt(placeOf(section, anchors, TOP), anchors, TOP)).toBe(section);
    // For "details" the place is 778, and 50 less gives 728 + 24 + 110 = 862, which is short of
    // 900.
    expect(sectionAt(placeOf(section, anchors, TOP) - 50, anchors, TOP)).not.toBe(section === 'overview' ? 'details' : section);
  },
);
