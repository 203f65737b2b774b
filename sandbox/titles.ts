// Titles as sellers write them. Each category has its own words, so that a list of products doesn't repeat itself.
type Words = [english: string, chinese: string][];

/** What stands before the name, and what after it. */
type Vocabulary = { before: Words; after: Words };

// oxfmt-ignore
const VOCABULARY = new Map<string, Vocabulary>(Object.entries({
  APPAREL: {
    before: [['Washed', '水洗'], ['Soft', '柔软'], ['Retro', '复古'], ['Breathable', '透气'], ['Thick', '加厚']],
    after: [
      ['for Spring and Autumn', '春秋款'], ['Soft after Every Wash', '越洗越软'], ['True to Size', '尺码标准'], ['for Long Walks', '久走不累'],
      ['Unisex', '男女同款'], ['from a Small Label in Guangzhou', '广州独立品牌'], ['Wrinkle-Free', '免烫抗皱'], ['with Reinforced Seams', '加固车线'],
    ],
  },
  BAGS_FOOTWEAR: {
    before: [['Lightweight', '轻量'], ['Waterproof', '防水'], ['Expandable', '可扩容'], ['Slim', '薄款'], ['Classic', '经典']],
    after: [
      ['with a Hidden Pocket', '隐藏暗袋'], ['Fits under an Airplane Seat', '可放飞机座椅下'], ['Padded Straps', '加厚肩带'], ['for Work and Weekends', '上班周末两用'],
      ['Holds a 15-Inch Laptop', '可放15寸电脑'], ['Smooth Zips', '顺滑拉链'], ['with a Luggage Strap', '可套拉杆箱'], ['Stands by Itself', '可自立'],
    ],
  },
  SPORTS: {
    before: [['Lightweight', '轻量'], ['Outdoor', '户外'], ['Sturdy', '结实'], ['All-Weather', '四季通用'], ['Compact', '小巧']],
    after: [
      ['a Good First Choice', '入门优选'], ['Ready in Seconds', '拿出即用'], ['with a Carrying Bag', '附收纳袋'], ['Tested at −5 °C', '零下5度实测'],
      ['for Hiking and Fishing', '徒步钓鱼'], ['Easy to Clean', '易清洁'], ['Easy to See at Night', '夜间醒目'], ['for Beginners', '新手友好'],
    ],
  },
  TOOLS: {
    before: [['Sturdy', '结实'], ['Professional', '专业级'], ['Compact', '小巧'], ['Heavy-Duty', '重型'], ['Long-Life', '耐用']],
    after: [
      ['Trusted by Electricians', '师傅推荐'], ['for Home Repairs', '家用维修'], ['Rust-Proof', '防锈'], ['Fits Standard Sizes', '标准尺寸通用'],
      ['Two-Year Warranty', '质保两年'], ['with a Printed Guide', '附安装说明'], ['Clean Finish', '做工精细'], ['for Small Apartments', '小户型适用'],
    ],
  },
  ELECTRONICS: {
    before: [['New', '新款'], ['Original', '原装'], ['Long-Life', '耐用'], ['Universal', '通用'], ['Improved', '升级款']],
    after: [
      ['One-Year Warranty', '质保一年'], ['Ships within 48 Hours', '48小时发货'], ['Factory Direct', '工厂直供'], ['Loved by Students', '学生热选'],
      ['for Home and Office', '家用办公'], ['Tested Piece by Piece', '逐件测试'], ['in a Recycled Box', '环保包装'], ['for Makers and Students', '创客学生适用'],
    ],
  },
  HOME_STORAGE: {
    before: [['Simple', '简约'], ['Calm', '素雅'], ['Handmade', '手作'], ['Nordic', '北欧风'], ['Cream', '奶油风']],
    after: [
      ['for Bedroom and Living Room', '卧室客厅'], ['Easy to Clean', '易清洁'], ['Odorless', '无异味'], ['a Nice Gift', '送礼佳选'],
      ['Made to Last', '经久耐用'], ['Looks Good Everywhere', '百搭耐看'], ['from a Small Studio', '独立工作室'], ['for Rented Rooms', '租房好物'],
    ],
  },
  KITCHENWARE: {
    before: [['Handmade', '手工'], ['Plain', '素雅'], ['Zen-Style', '禅意'], ['Classic', '经典'], ['Small-Batch', '小批量']],
    after: [
      ['from a Workshop in Zhejiang', '浙江工坊'], ['for Home and Tea House', '家用茶馆'], ['Each One Different', '每件不同'], ['Simple to Use', '简单易用'],
      ['in a Cloth Pouch', '附布袋'], ['for Tea and Quiet Evenings', '静心品茶'], ['in Quiet Colors', '色调温润'], ['a Gift for Tea Lovers', '茶友礼物'],
    ],
  },
  PARTY: {
    before: [['Gilded', '烫金'], ['Handmade', '手工'], ['Festive', '喜庆'], ['Illustrated', '国潮插画'], ['Large', '大号']],
    after: [
      ['Pack of Ten', '10件装'], ['Reusable Next Year', '明年可再用'], ['Bright Colors', '色彩鲜亮'], ['for the Whole Family', '全家适用'],
      ['Carefully Packed', '包装仔细'], ['Ready to Use', '开箱即用'], ['for Home and Shop', '家用店铺'], ['Does Not Fade', '不褪色'],
    ],
  },
  HANFU: {
    before: [['Embroidered', '刺绣'], ['Elegant', '雅致'], ['Two-Tone', '渐变色'], ['Jacquard', '提花'], ['Everyday', '日常']],
    after: [
      ['Light Cotton and Linen', '轻薄棉麻'], ['for Photos and Festivals', '拍照节日'], ['Made to Measure', '可量身定做'], ['with a Lining', '有内衬'],
      ['Falls Softly', '垂坠飘逸'], ['for Beginners in Hanfu', '汉服入门'], ['Machine Washable', '可机洗'], ['from Caoxian', '曹县直发'],
    ],
  },
  JEWELRY: {
    before: [['Elegant', '雅致'], ['Floral', '花卉'], ['Fine', '精致'], ['Antique-Style', '仿古'], ['Bridal', '新娘']],
    after: [
      ['Matches Every Robe', '百搭'], ['Comfortable All Day', '久戴舒适'], ['Sewn by Hand', '手工缝制'], ['in a Gift Box', '礼盒装'],
      ['for Weddings and Photos', '婚礼写真'], ['from Suzhou', '苏州制作'], ['One of Two Hundred', '限量200件'], ['in Rich Colors', '色彩浓郁'],
    ],
  },
  STATIONERY: {
    before: [['Classic', '经典'], ['Student', '学生'], ['Master’s', '大师款'], ['Elegant', '雅致'], ['Travel', '便携']],
    after: [
      ['for First Strokes', '初学适用'], ['Chosen by Teachers', '老师推荐'], ['for Running Script', '行书适用'], ['from Xuancheng', '宣城产'],
      ['Neatly Packed', '包装精美'], ['with a Copybook', '附字帖'], ['for Practice and Display', '练习展示两用'], ['for Desk and Studio', '书房画室'],
    ],
  },
  STAGE: {
    before: [['Stage-Quality', '演出级'], ['Practice', '练习用'], ['Hand-Finished', '手工打磨'], ['Traditional', '传统'], ['Children’s', '儿童']],
    after: [
      ['Checked before It Leaves', '逐件检验'], ['with Spare Parts', '附配件'], ['for School Groups', '校园社团'], ['Loved by Schools', '学校热选'],
      ['Bold Colors', '色彩鲜艳'], ['with Video Lessons', '附教学视频'], ['Built in Suzhou', '苏州制作'], ['for the Whole Family', '全家同乐'],
    ],
  },
} satisfies Record<string, Vocabulary>));

/**
 * The plain name in both languages. `titleOf` adds words from the same places of the vocabulary to
 * both, so the two titles say the same.
 */
interface Named {
  name: string;
  nameZh: string;
}

/** `place` chooses the words, so that neighbours in a list differ. */
export function titleOf({ name, nameZh }: Named, root: string, place: number) {
  // `root` must be a key of `VOCABULARY`. The `!` only quiets the type checker: with any other
  // root, this line throws.
  const { before, after } = VOCABULARY.get(root)!;
  // `place` must be a whole number from 0, because a negative remainder finds no entry. With five
  // words, the sixth product in a row starts with the first word again.
  const [first, firstZh] = before[place % before.length]!;
  // Steps of 3 through eight phrases reach each one before any comes back: places 0 to 7 take 0,
  // 3, 6, 1, 4, 7, 2, 5. This works because 3 and 8 have no common factor. With nine phrases, only
  // three would ever be used here.
  const [second, secondZh] = after[(place * 3) % after.length]!;
  // The third phrase lies 1 to 5 entries after the second, so in a list of eight it is never the
  // same one. At place 4, the second has index 12 % 8 = 4 and the third 17 % 8 = 1. A list with
  // fewer than six phrases could repeat one within a title.
  const [third, thirdZh] = after[(place * 3 + 1 + (place % 5)) % after.length]!;
  // The form changes too: kind 0 has no third phrase, kind 1 has no word before the name, and
  // kinds 2 and 3 have everything. Together with five words and eight phrases, the same name gets
  // the same title again after 40 places.
  const kind = place % 4;
  // The space belongs to the word, as the comma below belongs to the phrase, so a part that is
  // left out leaves no gap or stray comma.
  const lead = kind === 1 ? '' : `${first} `;
  const end = kind === 0 ? '' : `, ${third}`;
  // For a "Linen Shirt" in APPAREL, place 1 gives "Linen Shirt, for Long Walks, from a Small Label
  // in Guangzhou", and place 4 gives "Thick Linen Shirt, Unisex". The Chinese title leaves out the
  // same parts, but joins the first word without a space and separates the phrases with spaces
  // instead of commas.
  return {
    title: `${lead}${name}, ${second}${end}`,
    titleZh: `${kind === 1 ? '' : firstZh}${nameZh} ${secondZh}${kind === 0 ? '' : ` ${thirdZh}`}`,
  };
}

/** These come in pairs or in packs. */
const PLURAL = /(trousers|shoes|sneakers|boots|gloves|insoles|headphones|clappers|sleeves|knives|sticks|coils|tops|cords)$/i;

/** "Tea Scoops" are a category, and a "Tea Scoop" is a product. */
export function singular(name: string): string {
  // Names with "&" stay whole, because the steps below change only the end: "Cups & Plates" would
  // become "Cups & Plate".
  if (PLURAL.test(name) || /[&(]/.test(name)) return name;
  // The order matters. "Brushes" has to lose its "es" in the second step, or the last one would
  // leave "Brushe". The last step spares a double s, so "Dresses" becomes "Dress" and stays so.
  // "Accessories" becomes "Accessory" in the first step, and "Tea Scoops" changes only in the
  // last.
  return name
    .replace(/ies$/, 'y')
    .replace(/(ss|x|ch|sh)es$/, '$1')
    .replace(/([^s])s$/, '$1');
}
