// What matters about goods when they fly: batteries, liquids and the like.
import { both } from './languages';

/**
 * Titles are searched with `found`. A row without it is never picked by a title.
 */
type Row = [code: string, name: string, description: string, found?: RegExp];

/**
 * Every route carries this, even one without a `takes` list, and it stands in when no other code
 * fits.
 */
export const GENERAL = 'GENERAL_GOODS';

/**
 * The routes name these codes in `takes`, so a code must be changed in both places. The patterns
 * know words of both languages. Keep them without the `g` flag: `test` would then go on from its
 * last position and miss titles.
 */
const GROUPS: [code: string, name: string, rows: Row[]][] = [
  [
    'GENERAL',
    both('General goods', '普通商品'),
    [[GENERAL, both('Everyday goods', '日常用品'), both('Nothing special about them.', '不含敏感属性。')]],
  ],
  [
    'POWER',
    both('Batteries and magnets', '带电与带磁'),
    [
      [
        'BATTERY',
        both('Built-in battery', '内置电池'),
        both('Headphones, cameras, lamps.', '耳机、相机、灯具。'),
        /headphone|camera|lantern|耳机|相机|露营灯/i,
      ],
      [
        'POWER_BANK',
        both('Power bank or loose battery', '充电宝或纯电池'),
        both('Without a device around it.', '单独的电池。'),
        /power bank|battery|充电宝|电池/i,
      ],
      ['MAGNET', both('Strong magnet', '强磁'), both('Speakers, holders, toys.', '音箱、支架、玩具。'), /magnetic|magnet|磁吸/i],
    ],
  ],
  [
    'SUBSTANCE',
    both('Liquids and powders', '液体与粉末'),
    [
      [
        'LIQUID',
        both('Liquid or cream', '液体或膏体'),
        both('Ink, perfume, cosmetics.', '墨汁、香水、化妆品。'),
        /\bink\b|perfume|cream|墨汁/i,
      ],
      ['POWDER', both('Powder', '粉末'), both('Incense powder, spices, tea dust.', '香粉、香料、茶粉。'), /powder|香粉/i],
    ],
  ],
  [
    'SHARP',
    both('Blades', '刀具'),
    [['BLADE', both('Knife or blade', '刀具'), both('Also for crafts and tea.', '包括手工刀和茶刀。'), /knives|knife|刀/i]],
  ],
];

/**
 * `sortOrder` starts again at 10 in each group.
 */
export const FREIGHT_ATTRIBUTES = GROUPS.map(([code, name, rows]) => ({
  code,
  name,
  attributes: rows.map(([attribute, title, description], index) => ({
    code: attribute,
    name: title,
    description,
    sensitive: attribute !== GENERAL,
    sortOrder: (index + 1) * 10,
  })),
}));

/** The codes for all products of a parcel together, read from their titles. */
export function attributesOf(titles: string[]): string[] {
  // Each code appears once, in the order of the rows, however many titles match. One title can
  // give several: "Magnetic power bank" gives POWER_BANK and MAGNET.
  const codes = GROUPS.flatMap(([, , rows]) => rows).flatMap(([code, , , found]) =>
    found && titles.some((title) => found.test(title)) ? [code] : [],
  );
  // Also the answer for an empty list.
  return codes.length > 0 ? codes : [GENERAL];
}
