/** The sections of the product page that have a tab, from top to bottom. */
export const SECTIONS = ['overview', 'details', 'reviews', 'store'] as const;

export type Section = (typeof SECTIONS)[number];

/** The position of each section on the page. */
export type Anchors = Record<Section, number>;

const BUTTONS = 44;
const TABS = 54;

/** The empty space above the heading of a section. The tabs can cover it. */
const SPACE_ABOVE: Anchors = { overview: 0, details: 0, reviews: 24, store: 32 };

/** The section that the customer sees at this scroll position. */
export const sectionAt = (offset: number, anchors: Anchors, top: number): Section =>
  [...SECTIONS].reverse().find((section) => anchors[section] <= offset + top + 110) ?? 'overview';

/** Where to scroll so that a section begins right below the header. */
export const placeOf = (section: Section, anchors: Anchors, top: number): number =>
  section === 'overview' ? 0 : Math.max(0, anchors[section] + SPACE_ABOVE[section] - top - BUTTONS - TABS);

/** Whether the picture is no longer behind the header. */
export const isPastPicture = (offset: number, height: number, top: number): boolean => offset > height - top - BUTTONS;
