// The photographed products: their titles in both languages and their categories.

/** `more` continues the short English name, as in a translated title. */
type Row = [slug: string, category: string, more: string, titleZh: string];

// oxfmt-ignore
const ROWS: Row[] = [
  ['classic-canvas-sneakers', "Men's Sneakers", 'Low-Top Lace-Up Casual Shoes for Men and Women, Soft Rubber Sole', '经典帆布鞋 男女同款低帮系带休闲鞋 软胶底'],
  ['compact-mechanical-keyboard', 'Mechanical Keyboards', '68 Hot-Swappable Keys, Metal Case, for Office and Games', '紧凑型机械键盘 68键热插拔 金属外壳 办公游戏两用'],
  ['portable-gan-charger', 'Phone Chargers', 'Fast Charging Plug with Three Ports for Phone, Tablet and Laptop', '便携氮化镓充电器 三口快充 手机平板笔记本通用'],
  ['smart-desk-light', 'Desk Lamps', 'Stepless Dimming without Flicker, for Reading and Drawing at Night', '智能护眼台灯 无级调光无频闪 夜读绘画'],
  ['velmora-pocket-camera', 'Digital Cameras', 'Light Travel Camera with Film Look, for Students and Beginners', '口袋相机 轻便旅行数码相机 复古胶片感 学生入门'],
  ['magnetic-wireless-power-bank', 'Power Banks', 'Ultra-Thin Battery that Holds on While You Call, Cabin Approved', '磁吸无线充电宝 超薄便携 边充边用 可带上飞机'],
  ['ceramic-pour-over-set', 'Pour-Over Coffee Sets', 'Dripper and Sharing Jug of Warm Glazed Stoneware, for Two Cups', '陶瓷手冲咖啡套装 温润釉面 滤杯分享壶 两人份'],
  ['linen-cushion-cover-pair', 'Cushion Covers', 'Washed Natural Linen with a Hidden Zip, 45 × 45 cm, without Filling', '亚麻抱枕套 两只装 水洗天然亚麻 隐形拉链 45×45厘米'],
  ['modular-desk-organizer', 'Desk Organizers', 'Solid Wood Trays for Pens, Phone and Notes that Fit Together', '模块化桌面收纳盒 实木拼接 笔筒手机便签'],
  ['soft-loop-bath-mat', 'Bath Mats', 'Thick Absorbent Loops with a Back that Does Not Slip, Machine Washable', '柔软毛圈浴室地垫 加厚吸水防滑 可机洗'],
  ['stackable-storage-crates', 'Storage Boxes & Chests', 'Folding Boxes with Lid for Clothes, Toys and the Boot of a Car', '可叠放收纳筐 折叠带盖储物箱 衣物玩具车载'],
  ['minimal-wall-clock', 'Wall Clocks', 'Silent Sweep Movement in a Thin Wooden Frame, for Living Room and Office', '极简静音挂钟 细木边框 客厅办公室时钟'],
  ['heavyweight-boxy-tee', "Men's T-Shirts", '320 g Combed Cotton with Dropped Shoulders, for Men and Women', '重磅纯棉宽松T恤 320克精梳棉 落肩男女同款'],
  ['utility-crossbody-bag', 'Crossbody Bags', 'Water-Repellent Shoulder Bag with Seven Pockets, for City and Travel', '多袋机能斜挎包 防泼水七口袋 通勤旅行'],
  ['relaxed-tapered-trousers', 'Casual Trousers', 'Elastic Waist and Soft Drape, Ankle Length, for Spring and Autumn', '宽松锥形休闲裤 松紧腰垂感九分 春秋款'],
  ['velmora-wireless-headphones', 'Wireless Headphones', 'Over-Ear with 40 Hours of Battery and a Folding Frame', '无线降噪头戴式耳机 40小时续航 可折叠'],
  ['recycled-knit-cap', 'Knitted Hats', 'Warm Ribbed Beanie that Does Not Itch, for Men and Women', '再生纱线针织帽 保暖不扎 男女同款'],
  ['everyday-overshirt', 'Casual Shirts', 'Loose Workwear Jacket of Washed Cotton with Two Chest Pockets', '日常工装衬衫外套 水洗棉宽松 双胸袋'],
  ['packable-rain-shell', 'Rain Jackets', 'Light Hooded Hiking Jacket that Folds into Its Own Pocket', '可收纳防雨冲锋衣 轻量连帽徒步外套'],
  ['insulated-trail-bottle', 'Water Bottles', 'Double-Walled Steel that Keeps Tea Hot for 12 Hours', '户外保温水壶 304不锈钢双层 保温12小时'],
  ['folding-camp-stool', 'Camping Stools', 'Light Steel Seat for Fishing, Sketching and Queues, Holds 120 kg', '折叠露营凳 便携钢架马扎 钓鱼写生 承重120公斤'],
  ['compact-picnic-blanket', 'Picnic Mats', 'Waterproof Back and Carrying Strap, Room for Four on Grass and Sand', '便携野餐垫 防潮防水带提手 四人草地沙滩'],
  ['solar-camp-lantern', 'Camping Lights & Lanterns', 'Rechargeable Tent Light with Warm Glow and Hook, Three Levels', '太阳能露营灯 可充电帐篷挂灯 三档暖光'],
  ['waterproof-dry-bag', 'Dry Bags', 'Roll-Top Sack with Shoulder Strap for Kayak, Beach and Rain', '防水桶包 卷口带背带 漂流海滩收纳袋'],
];

/**
 * Turns the rows into a lookup by slug. The slug becomes the key and isn't repeated in the value,
 * so get('folding-camp-stool') gives the category Camping Stools with its two texts, and an
 * unknown slug gives undefined. Slugs have to stay unique: with a duplicate, the later row would
 * silently replace the earlier one. The two texts aren't alike: titleZh is a whole title that
 * already names the product, while more needs the English name in front of it. Iteration follows
 * the order of the rows. The slugs are the ones used in opinions.ts, so renaming one here means
 * renaming it there too.
 */
export const PHOTOGRAPHED = new Map(ROWS.map(([slug, category, more, titleZh]) => [slug, { category, more, titleZh }]));
