/** The parts of the page that its tabs lead to, from top to bottom. */
export const SECTIONS = ['overview', 'details', 'reviews', 'store'] as const;

export type Section = (typeof SECTIONS)[number];

/** Where each begins, as it was laid out. */
export type Anchors = Record<Section, number>;

const BUTTONS = 44;
const TABS = 54;

/** Above the heading of these there is some air, which the tabs may cover. */
const AIR: Anchors = { overview: 0, details: 0, reviews: 24, store: 32 };

/** The section that a reader at this place has in front of them. */
export const sectionAt = (offset: number, anchors: Anchors, top: number): Section =>
  [...SECTIONS].reverse().find((section) => anchors[section] <= offset + top + 110) ?? 'overview';

/** Where to scroll so that a section begins right below the header. */
export const placeOf = (section: Section, anchors: Anchors, top: number): number =>
  section === 'overview' ? 0 : Math.max(0, anchors[section] + AIR[section] - top - BUTTONS - TABS);

/** The square picture has left the room behind the header. */
export const isPastPicture = (offset: number, width: number, top: number): boolean => offset > width - top - BUTTONS;
