// The options of a product: every combination, each with its own price and stock.

import { both } from './languages';

export type Kind = [name: string, ...values: string[]];

/** The further colours of most products. */
export const COLORS = ['Black', 'Sage'];

// oxfmt-ignore
const CHINESE = new Map(Object.entries({
  Size: '尺码', Color: '颜色', Switch: '轴体', Power: '功率', Finish: '外观', Pack: '包装', Capacity: '容量', Glaze: '釉色',
  Material: '材质', Frame: '边框', Waist: '腰围', Volume: '容量', Pattern: '图案', Light: '光色', Version: '版本', Option: '规格',
  'As shown': '如图', Black: '黑色', Sage: '鼠尾草绿', Oat: '燕麦色', Olive: '橄榄绿', Butter: '奶油黄', Khaki: '卡其色', Midnight: '午夜蓝',
  Sand: '沙色', Mustard: '芥末黄', Navy: '藏青色', Yellow: '黄色', Silver: '银色', 'Signal Yellow': '亮黄色', Graphite: '石墨色',
  Chalk: '粉白', Charcoal: '炭黑', Oak: '橡木', Walnut: '胡桃木', Natural: '原木色', Linear: '线性轴', Tactile: '段落轴',
  Small: '小号', Large: '大号', Grid: '格纹', Solid: '纯色', Warm: '暖光', Neutral: '自然光', Standard: '标准版', Set: '套餐',
  '1 piece': '1 件', '2 pieces': '2 件', '5 pieces': '5 件', 'Instrument only': '仅乐器', 'With a padded bag': '含加厚琴包',
}));

/** An option or one of its values in Chinese. */
export const inChinese = (word: string) => CHINESE.get(word) ?? word;

const COLOR: Kind = ['Color', 'As shown', ...COLORS];
const AMOUNT: Kind = ['Pack', '1 piece', '2 pieces'];

/** How much more an option costs than the first one, in percent. */
const SURCHARGES = new Map([
  ['2 pieces', 90],
  ['5 pieces', 320],
  ['With a padded bag', 12],
  ['Sage', 5],
  ['100W', 30],
  ['10000mAh', 35],
  ['900ml', 15],
  ['20L', 20],
  ['Large', 25],
]);

/** Adds colours to a product without them. Other products are sold singly or in pairs. */
export const kindsWith = (first: Kind): Kind[] => [
  first,
  ['Size', 'Waist', 'Power', 'Capacity', 'Volume', 'Switch'].includes(first[0]) ? COLOR : AMOUNT,
];

/** The description of the last option lacks `missing` details. If it has none left, it isn't sent at all. */
export function optionsOf(kinds: Kind[], priceMinor: number, stockQuantity: number, missing = 0) {
  return combined(kinds).map((attributes, place, { length }) => {
    const values = Object.values(attributes);
    const isCareless = place > 0 && place === length - 1;
    const details = Object.entries(attributes).slice(0, isCareless ? Math.max(0, values.length - missing) : undefined);
    const labelled = (say: (word: string) => string) => details.map(([name, value]) => `${say(name)}: ${say(value)}`).join(' · ');
    const json = (say: (word: string) => string) => JSON.stringify(Object.fromEntries(details.map((entry) => entry.map(say))));
    const percent = values.reduce((sum, value) => sum + (SURCHARGES.get(value) ?? 0), 100);
    return {
      attributes,
      specificationJson:
        details.length > 0
          ? both(
              json((word) => word),
              json(inChinese),
            )
          : null,
      // the app uses this name for a combination of several choices
      name: 'Option',
      value: both(
        labelled((word) => word),
        labelled(inChinese),
      ),
      priceMinor: Math.round((priceMinor * percent) / 100),
      // the fourth option is sometimes sold out
      stockQuantity: place === 3 && stockQuantity % 2 > 0 ? 0 : Math.ceil(stockQuantity / (place + 1)),
    };
  });
}

function combined([kind, ...rest]: Kind[]): Record<string, string>[] {
  if (!kind) return [{}];
  const [name, ...values] = kind;
  return values.flatMap((value) => combined(rest).map((others) => ({ [name]: value, ...others })));
}
