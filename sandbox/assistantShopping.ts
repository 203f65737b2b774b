// How the assistant finds and compares products.
import type { AiSuggestedProduct } from '@/core/contracts/assistant';
import { quoteIn, retailPrice } from '@/core/rules/retailPricing';

import type { Answer, Question } from './assistantReplies';
import { linesOf, usualCurrency } from './domains/cart';
import { averageOf } from './domains/reviews';
import { findOption, type Good, goods, pricing } from './goods';
import { isChinese } from './languages';
import { decimal } from './wire';

/**
 * Limits both the products in a comparison and the cards in an answer.
 */
const MOST = 3;

/**
 * Takes one of two paths. A request to compare that names no product uses the products already
 * shown, or else the cart. Anything else is a search: match words, sort if asked, apply the price
 * limit, cut to three, then write the text and the cards from the same list, so that both show the
 * same products in the same order.
 */
export function shoppingAnswer(question: Question): Answer {
  const { customerId, text, before = '', mode, shown } = question;
  const inChinese = isChinese(text);
  const say = (english: string, chinese: string) => (inChinese ? chinese : english);
  const currency = usualCurrency(customerId);
  const toCard = (good: Good) => suggestion(good, currency, inChinese);

  const named = matches(text);
  const compares = /compare|对比|比较/i.test(text);
  if (compares && named.length === 0) {
    // An option that can't be found gives undefined here. No product has that id, so the lookup
    // two lines below drops it.
    const inCart = linesOf(customerId).map(({ catalogSkuId }) => findOption(catalogSkuId)?.product.id);
    // One shown product is not enough to compare, so the cart is used then. The Set keeps a
    // product from being compared with itself when two of its options are in the cart.
    const ids = [...new Set(shown.length > 1 ? shown : inCart)].slice(0, MOST);
    const products = ids.flatMap((id) => goods().find((good) => good.id === id) ?? []);
    if (products.length > 1) return { text: comparison(products, currency, say), products: products.map(toCard) };
    return {
      text: say(
        'Which products? **Add them to your cart**, or ask me to find some first.',
        '要对比哪些商品？请先**加入购物车**，或先让我找商品。',
      ),
    };
  }

  // A follow-up such as "cheaper please" names no product, so the search falls back to the earlier
  // text. Without one, the empty default matches nothing and the answer ends as `noResults`.
  const all = named.length > 0 ? named : matches(before);
  // Must run before the list is cut to three, or the cheapest products could already be missing.
  // Sorting in place is fine, because `matches` returns a new array.
  if (/cheap|便宜/i.test(text)) all.sort((a, b) => a.priceMinor - b.priceMinor);
  const limit = limitIn(text, currency);
  // The limit counts as included. Prices are converted to the currency of the limit, which can
  // differ from the one shown on the cards. Without a limit the amount is Infinity.
  const cheap = all.filter((good) => Number(priceIn(good, limit.currency)) <= limit.amount);
  // If the limit excludes everything, the nearest matches are offered anyway, and the heading
  // below says that nothing is below it.
  const found = (cheap.length > 0 ? cheap : all).slice(0, MOST);
  if (found.length === 0) {
    const nothing = say(
      'I found nothing. Try another **product name** or material.',
      '没有找到合适的商品，请换个**商品名称**或材质试试。',
    );
    return { status: 'noResults', text: nothing };
  }
  const fits = found.length === 1 ? say('One product fits', '找到一件合适的商品') : say('These fit best', '这些最合适');
  const heading =
    cheap.length > 0
      ? fits
      : say(
          `Nothing below ${limit.currency} ${limit.amount}, but these come close`,
          `没有低于 ${limit.currency} ${limit.amount} 的商品，以下比较接近`,
        );
  const advice = /\bor\b|还是/i.test(text) ? `\n\n${choice(text, say)}` : '';
  // Quick mode lists only names and prices, but a question that asks to compare still gets ratings
  // and a verdict.
  const body = mode === 'quick' && !compares ? lines(found, currency, say) : comparison(found, currency, say);
  const note = say('Prices don’t include international freight.', '价格不含国际运费。');
  return { text: `## ${heading}${advice}\n\n${body}\n\n${note}`, products: found.map(toCard) };
}

type Say = (english: string, chinese: string) => string;

const nameIn = ({ name, nameZh }: Good, say: Say) => say(name, nameZh);

const lines = (products: Good[], currency: string, say: Say) =>
  products.map((good) => `**${nameIn(good, say)}** ${say('for', '售价')} ${currency} ${priceIn(good, currency)}`).join('\n');

/** What decides between them, in one line for each. */
function comparison(products: Good[], currency: string, say: Say): string {
  // Without a start value, `reduce` throws on an empty list, so callers must pass at least one
  // product. On a tie the earlier product wins, here and for the rating.
  const cheapest = products.reduce((a, b) => (b.priceMinor < a.priceMinor ? b : a));
  const best = products.reduce((a, b) => ((averageOf(b.id) ?? 0) > (averageOf(a.id) ?? 0) ? b : a));
  const rows = products.map((good) => {
    const stars = averageOf(good.id);
    const liked = stars ? `${stars.toFixed(1)} ★` : say('no reviews yet', '暂无评价');
    const price = `${currency} ${priceIn(good, currency)}`;
    return say(`**${nameIn(good, say)}**: ${price}, ${liked}`, `**${nameIn(good, say)}**：${price}，${liked}`);
  });
  // A missing rating counts as 0 above. If even the best has none, no product here has one, and a
  // verdict about what buyers like would have no basis.
  if (!averageOf(best.id)) return rows.join('\n');
  const verdict =
    cheapest === best
      ? say(`${nameIn(best, say)} is the cheapest and the best rated.`, `${nameIn(best, say)}价格最低，评分也最高。`)
      : say(
          `${nameIn(cheapest, say)} costs the least, and buyers like ${nameIn(best, say)} most.`,
          `${nameIn(cheapest, say)}价格最低，${nameIn(best, say)}评分最高。`,
        );
  return `${rows.join('\n')}\n\n${verdict}`;
}

/** Dresses are what customers ask this about. Other choices depend on the use. */
const choice = (text: string, say: Say) =>
  /mini|midi|裙/i.test(text)
    ? say(
        '**Midi** suits the office and cool evenings. **Mini** is lighter in the heat and easier to pack.',
        '**中长裙**适合上班和凉爽的晚上，**短裙**夏天更清爽，也更好收纳。',
      )
    : say('It depends on how you use it. For every day, choose the lighter one.', '看使用场景。日常使用建议选更轻便的。');

/** Words that name no product. */
const STOP_WORDS = new Set(
  `
  the and for are can you get any one ones find help choose under below looking want need with that this these them some
  cheap cheaper cheapest product products summer mini midi have what your does who how much many best good size sell show
  give something please but not from about`.split(/\s+/),
);

/** The products that share the most words with the question. Different ones come first, then other sellers of the same. */
function matches(question: string): Good[] {
  // Chinese has no spaces between words, so each two neighbouring signs are searched as a word.
  // Other characters become spaces first, so that no pair reaches across them: "红裙子？" gives 红裙 and
  // 裙子.
  const chinese = question.replaceAll(/[^\u4E00-\u9FFF]/g, ' ');
  const pairs = [...chinese].flatMap((sign, index) =>
    `${sign}${chinese[index + 1]}`.includes(' ') ? [] : [sign + chinese[index + 1]],
  );
  const english = (question.toLowerCase().match(/[a-z]{3,}/g) ?? []).filter((word) => !STOP_WORDS.has(word));
  // "jackets" loses its s and then finds both "jacket" and "jackets". A pair loses a final 子, so
  // 裙子 also finds 中长裙. The group must stay non-capturing: `split` below would add captured text to
  // its result and raise the count.
  const words = [
    ...english.map((word) => new RegExp(`\\b${word.replace(/s$/, '')}(?:e?s)?\\b`)),
    ...pairs.map((pair) => new RegExp(pair.replace(/子$/, ''))),
  ];
  // the more often the categories name it, the better: "Clothing & Shoes" also contains jackets
  const worth = ({ name, nameZh, words: all }: Good, word: RegExp) =>
    word.test(`${name} ${nameZh}`.toLowerCase()) ? 3 : Math.min(2, all.split(word).length - 1);
  // A word in the name is worth 3, one found only in the categories 1 or 2. With one word in the
  // name and another once in the categories, a product scores 3 + 1 = 4.
  const score = (good: Good) => words.reduce((sum, word) => sum + worth(good, word), 0);
  // `filter` makes a copy, so the sort leaves the order of `goods()` as it is.
  const found = goods()
    .filter((good) => good.status === 'ACTIVE' && score(good) > 0)
    .sort((a, b) => score(b) - score(a));
  // Keeps products with at least half of the top score. If the best has 6, a product with 3 stays
  // and one with 2 goes. `found[0]` is read only when there is a product to test.
  const best = found.filter((good) => score(good) * 2 >= score(found[0]!));
  // Sellers of the same product share its name. Moving repeats to the end gives the few places in
  // an answer to different products first.
  const isFirst = (good: Good) => best.find(({ name }) => name === good.name) === good;
  return [...best.filter(isFirst), ...best.filter((good) => !isFirst(good))];
}

function limitIn(question: string, usual: string) {
  // The number can follow the words or come before them: "under ¥200" fills `before`, "200元以内"
  // fills `after`. Up to six other characters may stand between, such as a currency sign.
  const [, before, after] = /(?:under|below|less than|低于|不超过)\D{0,6}(\d+)|(\d+)\s*元?以内/i.exec(question) ?? [];
  return { amount: Number(before ?? after ?? Infinity), currency: /cny|rmb|¥|元/i.test(question) ? 'CNY' : usual };
}

/**
 * Stored prices are in US cents, and `retailPrice` gets them in dollars. The result is formatted
 * for display, so comparisons convert it with `Number`.
 */
const priceIn = ({ priceMinor }: Good, currency: string) =>
  decimal(retailPrice(priceMinor / 100, 'USD', quoteIn(currency, pricing())).priceMinor);

function suggestion(good: Good, currency: string, inChinese: boolean): AiSuggestedProduct {
  const { id, title, titleZh, imageUrl, shopName } = good;
  return { id, title: inChinese ? titleZh : title, imageUrl, shopName, price: priceIn(good, currency), currency };
}
