// Reviews of the products, in both languages.
import { isChinese } from './languages';

/**
 * One opinion, with its fields told apart by position alone. Five of the six are strings, so the
 * compiler accepts a row in which two of them have changed places, and only the rating would be
 * caught by its type. The English text comes before the Chinese one in each row, even if the
 * author wrote in Chinese, because the code below relies on that order when it picks the original.
 * The rating is a plain number without a checked range; the rows use 2 to 5. A slug may occur in
 * several rows, one for each opinion, and nothing here checks that it belongs to a product.
 */
type Row = [slug: string, rating: number, author: string, country: string, english: string, chinese: string];

// oxfmt-ignore
const ROWS: Row[] = [
  ['classic-canvas-sneakers', 5, 'Maya R.', 'US', 'True to size, light, and the white soles arrived spotless. I wear them to work and nobody minds.', '尺码标准，很轻，白色鞋底到手时干干净净。上班也能穿。'],
  ['classic-canvas-sneakers', 4, '小林', 'CN', 'Comfortable after two days of walking. The laces are a little short.', '穿了两天就很舒服了，鞋带稍微有点短。'],
  ['classic-canvas-sneakers', 5, 'Jonas', 'DE', 'The warehouse photographed the soles for me before shipping. Exactly what I ordered.', '发货前仓库帮我拍了鞋底照片，和订单完全一致。'],
  ['classic-canvas-sneakers', 3, 'Priya S.', 'IN', 'Good shoes, thin insole. I put in my own.', '鞋子不错，就是鞋垫薄，我自己换了一双。'],
  ['classic-canvas-sneakers', 5, '阿宁', 'SG', 'Second pair. My brother took the first one.', '第二双了，第一双被我弟弟穿走了。'],
  ['classic-canvas-sneakers', 4, 'Tom', 'GB', 'Nice canvas, dries quickly after rain.', '帆布质量好，淋雨后干得快。'],
  ['classic-canvas-sneakers', 5, 'Claire', 'FR', 'They go with everything in my suitcase.', '行李箱里的衣服都能搭。'],
  ['classic-canvas-sneakers', 2, 'Marek', 'PL', 'One size too narrow for me. The return went through within a day.', '对我来说窄了一码，一天就办好了退货。'],
  ['classic-canvas-sneakers', 5, '小满', 'CN', 'The color is the same as in the photo. Soft soles, good for summer.', '颜色和照片一样，鞋底很软，适合夏天。'],
  ['classic-canvas-sneakers', 4, 'Ana', 'ES', 'Simple and well made. The box was a bit dented, the shoes were not.', '简单又结实。鞋盒有点压痕，鞋子没事。'],
  ['classic-canvas-sneakers', 5, 'Liam', 'IE', 'Four weeks of city walking and still in shape.', '在城市里走了四周，还没变形。'],
  ['classic-canvas-sneakers', 4, 'Noor', 'AE', 'Lovely green. The white toe caps do show dust.', '绿色很好看，就是白色鞋头容易显灰。'],

  ['compact-mechanical-keyboard', 5, 'Dario', 'IT', 'Small, heavy and quiet enough for a shared office.', '小巧有分量，声音轻，办公室里用也合适。'],
  ['compact-mechanical-keyboard', 5, '键盘侠老王', 'CN', 'Hot-swapping works at once, no soldering. The case is metal, not painted plastic.', '热插拔真的很方便，外壳是金属的，不是喷漆塑料。'],
  ['portable-gan-charger', 5, 'Hana', 'JP', 'Charges my laptop and phone together and stays cool.', '能同时给笔记本和手机充电，也不烫。'],
  ['portable-gan-charger', 4, '小周', 'CN', 'Fast, but bring your own cable.', '充电很快，不过要自己准备线。'],
  ['smart-desk-light', 5, 'Emil', 'SE', 'Warm light for the evening, bright light for drawing. It remembers both.', '晚上用暖光，画画用亮光，两种设置都能记住。'],
  ['smart-desk-light', 4, '木子', 'CN', 'Even light without flicker. The touch key takes some getting used to.', '光线均匀不闪，触摸键要适应一下。'],
  ['velmora-pocket-camera', 5, 'Greta', 'AT', 'Fits into a jacket pocket, and the pictures look like film.', '放得进外套口袋，照片很有胶片感。'],
  ['velmora-pocket-camera', 4, '阿杰', 'MY', 'Great for traveling. One battery lasts about a day.', '旅行很合适，一块电池大概能用一天。'],
  ['magnetic-wireless-power-bank', 4, 'Sofia', 'PT', 'Holds on firmly, even in a bag. One full charge for my phone.', '放在包里也吸得很牢，能给手机充满一次。'],
  ['magnetic-wireless-power-bank', 5, '小鹿', 'CN', 'Thin enough to keep on while I call.', '很薄，打电话的时候也可以一直吸着。'],
  ['ceramic-pour-over-set', 5, 'Oliver', 'GB', 'Arrived without a scratch in far too much paper. The coffee runs slowly and evenly.', '包装纸多得用不完，到手没有一点划痕。出水慢而均匀。'],
  ['ceramic-pour-over-set', 5, '豆豆妈', 'CN', 'A cup every morning. The glaze is as warm as in the pictures.', '每天早上一杯，釉色和图片一样温润。'],
  ['linen-cushion-cover-pair', 4, 'Ines', 'ES', 'Real linen, a little creased, which is the point.', '真亚麻，有点自然褶皱，我就喜欢这样。'],
  ['linen-cushion-cover-pair', 5, '叶子', 'TW', 'The zip is hidden well. Washed twice without shrinking.', '拉链藏得很好，洗了两次都没有缩水。'],
  ['modular-desk-organizer', 5, 'Peter', 'NL', 'My pens have a home at last. The wood smells good.', '笔终于有地方放了，木头很好闻。'],
  ['modular-desk-organizer', 4, '整理控', 'CN', 'The parts fit together tightly. I bought a second set.', '拼接很紧，又买了一套。'],
  ['soft-loop-bath-mat', 4, 'Karin', 'DE', 'Thick and soft. It needs a whole day to dry.', '又厚又软，晾干要一整天。'],
  ['soft-loop-bath-mat', 5, '小雨', 'CN', 'Feels good underfoot, dries my feet quickly and doesn’t slip.', '脚感很好，吸水快，不打滑。'],
  ['stackable-storage-crates', 5, 'Luca', 'CH', 'Six of them hold everything that used to lie in my hall.', '买了六个，走廊里的杂物全收好了。'],
  ['stackable-storage-crates', 3, '阿芳', 'CN', 'Sturdy, but smaller than I expected. Check the size first.', '很结实，就是比想象的小一点，买之前看好尺寸。'],
  ['minimal-wall-clock', 5, 'Freya', 'DK', 'Truly silent. I checked at three in the morning.', '真的没有声音，凌晨三点我还特意听过。'],
  ['minimal-wall-clock', 4, '老陈', 'CN', 'Plain and good. The hook for the wall was missing.', '简洁好看，就是少了一个挂钩。'],
  ['heavyweight-boxy-tee', 5, 'Andre', 'BR', 'Heavy cotton that keeps its shape. I took one size down.', '棉料厚实不变形，我买小了一码。'],
  ['heavyweight-boxy-tee', 4, '大熊', 'CN', 'Thick enough that nothing shows through. A bit warm in August.', '够厚不透，八月穿有点热。'],
  ['utility-crossbody-bag', 5, 'Zoe', 'AU', 'Passport, phone, camera, snacks. And it still closes.', '护照、手机、相机、零食都放得下，拉链还能拉上。'],
  ['utility-crossbody-bag', 5, '背包客小北', 'CN', 'Took it through three countries. The zips are smooth.', '背着走了三个国家，拉链很顺。'],
  ['relaxed-tapered-trousers', 4, 'Hugo', 'BE', 'Comfortable on a long flight, tidy enough for dinner.', '坐长途飞机很舒服，去吃晚饭也不失礼。'],
  ['relaxed-tapered-trousers', 5, '小夏', 'CN', 'The length is just right for me at 175 cm.', '我身高一米七五，长度刚刚好。'],
  ['velmora-wireless-headphones', 5, 'Kenji', 'JP', 'The train disappears. So do my colleagues.', '一戴上就听不到火车声了，同事说话也听不到。'],
  ['velmora-wireless-headphones', 4, '音乐盒', 'CN', 'Clear voices and soft pads. The case is rather large.', '人声很清楚，耳垫很软，就是收纳盒有点大。'],
  ['recycled-knit-cap', 4, 'Elsa', 'NO', 'Warm without itching.', '暖和，不扎头。'],
  ['recycled-knit-cap', 5, '北方来的', 'CN', 'Good at minus ten degrees.', '零下十度也够用。'],
  ['everyday-overshirt', 5, 'Sam', 'CA', 'My spring jacket and my autumn shirt.', '春天当外套，秋天当衬衫。'],
  ['everyday-overshirt', 4, '阿哲', 'HK', 'Fine stitching. The chest pocket fits a phone.', '做工很细，胸前口袋放得下手机。'],
  ['packable-rain-shell', 5, 'Eilidh', 'GB', 'Two days of Scottish rain, and I stayed dry.', '在苏格兰淋了两天雨，身上还是干的。'],
  ['packable-rain-shell', 5, '徒步老张', 'CN', 'Folds into its own pocket and weighs nothing.', '可以收进自己的口袋，几乎没有重量。'],
  ['insulated-trail-bottle', 5, 'Rita', 'PT', 'Tea at six in the morning, still hot at noon.', '早上六点泡的茶，中午还是热的。'],
  ['insulated-trail-bottle', 4, '小溪', 'CN', 'Keeps the cold well. The lid takes a strong hand.', '保冷很好，盖子有点紧。'],
  ['folding-camp-stool', 4, 'Björn', 'SE', 'Holds me and my heavy coat. Folds flat.', '我穿着厚外套坐也很稳，折起来是平的。'],
  ['folding-camp-stool', 5, '钓鱼佬', 'CN', 'Steady for a whole day of fishing, and takes no space when folded.', '坐了一整天都很稳，收起来也不占地方。'],
  ['compact-picnic-blanket', 5, 'Lucie', 'FR', 'Wet grass below, dry people above.', '草地是湿的，坐在上面是干的。'],
  ['compact-picnic-blanket', 4, '小麦', 'CN', 'Big enough for four. Sand shakes off easily.', '四个人坐刚好，沙子一抖就掉。'],
  ['solar-camp-lantern', 5, 'Tomas', 'CZ', 'A day in the window gives a night of light.', '在窗边晒一天，晚上能亮一整夜。'],
  ['solar-camp-lantern', 4, '星空下', 'CN', 'A gentle warm light for the tent. It charges slowly on cloudy days.', '帐篷里光线很柔和，阴天充得慢。'],
  ['waterproof-dry-bag', 5, 'Kai', 'NZ', 'Fell out of the kayak twice. My phone never noticed.', '两次从皮划艇上掉进水里，手机一点事都没有。'],
  ['waterproof-dry-bag', 4, '浪里小白', 'CN', 'No leak after a day on the river. The strap could be softer.', '漂流一天没有进水，背带再软一点就好了。'],
];

/** Authors write in the language of their name. */
export const opinions = ROWS.map(([slug, rating, author, country, english, chinese]) => {
  // The name alone decides which text counts as the original; the country isn't consulted. That
  // matters for rows such as 叶子 from TW or 阿宁 from SG, whose names are in Chinese characters
  // though their country isn't CN. Where the check holds, the pair is swapped, so the Chinese text
  // becomes the content and the English one its translation. For every other name the row's order
  // stays, so Jonas from DE has English content and not German. Either text can end up as the
  // content, so a new row needs both. Renaming an author from one script to the other also
  // exchanges the two texts.
  const [content, translation] = isChinese(author) ? [chinese, english] : [english, chinese];
  // One object comes out for each row, in the order of the rows, so several objects share a slug
  // and a reader has to filter by it instead of expecting a single match. The second row becomes
  // slug classic-canvas-sneakers, rating 4, author 小林, country CN, with the Chinese sentence as
  // content and the English one as translation. No field says which language the content is in;
  // that follows only from the author's name. The mapping runs once, when the module is loaded,
  // and importers share the same objects, so a change made to one of them is seen everywhere.
  return { slug, rating, author, country, content, translation };
});
