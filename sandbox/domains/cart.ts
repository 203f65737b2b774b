/*
 * Keeps a cart for each customer and answers the app's requests to read and change it. A change
 * names the version it is based on; change() works out the new lines, the version goes up, and
 * show() sends the whole cart back. The stored lines hold just the option and the customer's
 * choices, while title, price and stock are looked up for each answer. An order goes through three
 * steps: rememberOrder() stores what was bought, the action consumeOrder takes it from the cart,
 * and restoreLines() returns it after a cancellation.
 */
import type { ServerCartLine } from '@/core/contracts/cart';
import { quoteIn, retailPrice } from '@/core/rules/retailPricing';

import { findOption, goods, isForSale, pricing } from '../goods';
import { both } from '../languages';
import { routes } from '../router';
import { requireCustomer, requireText, requireWhole } from '../rules';
import { keepForEach, scenario } from '../state';
import { refuse, refuseInWords } from '../wire';

const CART_CHANGED = both('Your cart changed. Review it and try again.', '购物车已更新，请核对后重试。');
const PRICE_CHANGED = both('The price has changed. Check it and try again.', '价格已更新，请核对后重试。');
const OPTION_GONE = both('This option is no longer available. Choose another one.', '该规格已下架，请选择其他规格。');

type Body = Record<string, unknown>;
type Bought = { catalogSkuId: string; quantity: number };
type KeptLine = Bought & { selected: boolean; note: string; mediaIds: string[] };

/**
 * mutations holds the ids of the changes already applied. In orders, bought is what an order still
 * has to take from the cart, and taken is what it has taken so far.
 */
const cartOf = keepForEach(() => ({
  version: 0,
  currency: 'USD',
  lines: [] as KeptLine[],
  mutations: new Set<string>(),
  orders: new Map<string, { bought: Bought[]; taken: KeptLine[] }>(),
}));

/**
 * The code here replaces the array on each change instead of editing it, so a caller that holds on
 * to the result keeps the old lines.
 */
export const linesOf = (customerId: string) => cartOf(customerId).lines;

/** The currency in which the customer last saw the cart. */
export const usualCurrency = (customerId: string) => cartOf(customerId).currency;

export const cartRoutes = routes({
  'GET /client/commerce/cart': (request) => show(requireCustomer(request).id, request.query),

  'POST /client/commerce/cart/changes': (request) => {
    const { id } = requireCustomer(request);
    const { body, query } = request;
    const cart = cartOf(id);
    const mutationId = requireText(body, 'mutationId');
    // A repeated change skips the version check as well and gets the current cart. Otherwise a
    // second try after a lost answer would be refused, because the first has already raised the
    // version.
    if (!cart.mutations.has(mutationId)) {
      if (body.expectedVersion !== cart.version) refuseInWords('cart_changed', CART_CHANGED);
      // change() comes before the version and the id are touched. If it refuses, both stay as they
      // were, and the same mutationId can be sent again.
      cart.lines = change(id, body, currencyOf(query));
      cart.version += 1;
      cart.mutations.add(mutationId);
    }
    return show(id, query);
  },
});

/**
 * Adds lines from several shops and marketplaces. The fourth
 * product is no longer for sale: `{"customerId": "1", "count": 7}`
 */
scenario('cart', ({ customerId = '1', count = 7 }) => {
  const cart = cartOf(String(customerId));
  // Makes an app that has already loaded this cart fail the version check at its next change.
  cart.version += 1;
  // Each line has a product of its own, because the app expects no variant twice. The first 25 are from many shops.
  const offered = goods().map((good, index, all) => (index < 25 ? all[(index * 8) % 25]! : good));
  // The options rotate with the index. Every fourth line isn't selected, so with the usual 7 lines
  // only the fourth is left out.
  cart.lines = offered.slice(0, Number(count)).map(({ variants }, index) => {
    const { catalogSkuId, stockQuantity } = variants[index % variants.length]!;
    // Goes through 1, 2 and 3 pieces, limited by the stock. A sold-out option still gets 1,
    // because a line with no pieces makes no sense in a cart.
    const quantity = Math.max(1, Math.min(stockQuantity, 1 + (index % 3)));
    return {
      catalogSkuId,
      quantity,
      selected: index % 4 < 3,
      note: index === 1 ? both('In one box, please', '请放在一个箱子里') : '',
      mediaIds: [],
    };
  });
});

/** Stores which lines belong to an order, so that the cart can remove them when the app asks for it. */
export function rememberOrder(customerId: string, orderId: string, bought: Bought[]): void {
  // Leaves the lines alone. Storing the same orderId again also forgets what that order has taken.
  cartOf(customerId).orders.set(orderId, { bought, taken: [] });
}

/** After the order was cancelled, puts back what the cart has lost to it. */
export function restoreLines(customerId: string, orderId: string): void {
  const cart = cartOf(customerId);
  const { taken = [] } = cart.orders.get(orderId) ?? {};
  // the app can ask late to remove the lines of this order, and then they stay
  cart.orders.set(orderId, { bought: [], taken: [] });
  // True as well for an unknown order and for one that was restored before, so a second call
  // changes neither the lines nor the version.
  if (taken.length === 0) return;
  const added = (line: KeptLine) => quantityOf(taken, line);
  const isNew = (line: KeptLine) => quantityOf(cart.lines, line) === 0;
  // A line that is still in the cart gets its pieces back and keeps its present note and
  // selection: 1 left and 1 taken give 2. A line that is gone returns as it was when it was taken,
  // at the end.
  cart.lines = [...cart.lines.map((line) => ({ ...line, quantity: line.quantity + added(line) })), ...taken.filter(isNew)];
  cart.version += 1;
}

/**
 * Returns the new lines and leaves it to the route to store them. Only consumeOrder writes
 * something itself, the entry of the order. An option that isn't in the cart makes remove and
 * select return the lines unchanged.
 */
function change(customerId: string, body: Body, currency: string): KeptLine[] {
  const { lines, orders } = cartOf(customerId);
  const isNamed = ({ catalogSkuId }: KeptLine) => catalogSkuId === body.catalogSkuId;
  const selected = body.selected === true;

  switch (body.action) {
    case 'upsert': {
      // The quantity is the new total and isn't added to the old one. The note, the selection and
      // the media are replaced too.
      const wanted = requireLine(body, currency);
      return lines.some(isNamed) ? lines.map((line) => (isNamed(line) ? wanted : line)) : [...lines, wanted];
    }
    case 'replace': {
      const wanted = requireLine(body, currency);
      // The new line takes the place of the old one, and another line with the new option is
      // dropped so that no option appears twice. The requested quantity counts, not the sum.
      // Testing isOld first keeps the line when old and new option are the same.
      const isOld = ({ catalogSkuId }: KeptLine) => catalogSkuId === body.previousSkuId;
      return lines.filter((line) => isOld(line) || !isNamed(line)).map((line) => (isOld(line) ? wanted : line));
    }
    case 'remove':
      return lines.filter((line) => !isNamed(line));
    case 'select':
      return lines.map((line) => (isNamed(line) ? { ...line, selected } : line));
    case 'selectAll':
      return lines.map((line) => ({ ...line, selected }));
    case 'consume':
      return without(lines, [{ catalogSkuId: requireText(body, 'catalogSkuId'), quantity: requireWhole(body, 'quantity') }]);
    case 'consumeOrder': {
      const orderId = requireText(body, 'checkoutOrderId');
      const { bought, taken } = orders.get(orderId) ?? refuse(404, 404, 'No such order');
      const left = without(lines, bought);
      // Counts what each line has really lost. If the order has 3 pieces but the cart only 1, this
      // gives 1, so a cancellation returns no more than the cart had. The copy also carries the
      // note along.
      const lost = lines.map((line) => ({ ...line, quantity: line.quantity - quantityOf(left, line) }));
      // With bought emptied, asking again under another mutationId takes nothing more.
      orders.set(orderId, { bought: [], taken: [...taken, ...lost.filter(({ quantity }) => quantity > 0)] });
      return left;
    }
    default:
      return refuse(400, 400, 'action is unknown');
  }
}

/**
 * Builds the line to store after checking the option, then the price, then the stock, so a request
 * that is wrong in two ways hears about the price first.
 */
function requireLine(body: Body, currency: string): KeptLine {
  const catalogSkuId = requireText(body, 'catalogSkuId');
  const quantity = requireWhole(body, 'quantity');
  const { option } = requireOption(catalogSkuId);
  // show() uses the same calculation, so a price sent back unchanged in the same currency passes
  // as long as neither the product's price nor the rates have moved.
  if (priceOf(option, currency).priceMinor !== body.expectedPriceMinor) refuseInWords('price_changed', PRICE_CHANGED);
  if (quantity < 1 || quantity > option.stockQuantity)
    refuseInWords('stock_changed', both(`Only ${option.stockQuantity} left.`, `仅剩 ${option.stockQuantity} 件。`));
  const mediaIds = Array.isArray(body.mediaIds) ? body.mediaIds.map(String) : [];
  return { catalogSkuId, quantity, selected: body.selected === true, note: String(body.note ?? ''), mediaIds };
}

/**
 * A line can fall below zero when more was bought than the cart has. The filter drops it just like
 * a line with exactly zero.
 */
const without = (lines: KeptLine[], bought: Bought[]) =>
  lines.map((line) => ({ ...line, quantity: line.quantity - quantityOf(bought, line) })).filter(({ quantity }) => quantity > 0);

/**
 * Adds up all entries for the option and gives 0 if there is none, which restoreLines() uses to
 * tell whether a line is gone.
 */
const quantityOf = (goods: Bought[], { catalogSkuId: wanted }: Bought): number =>
  goods.reduce((sum, { catalogSkuId, quantity }) => sum + (catalogSkuId === wanted ? quantity : 0), 0);

/**
 * More than a read: it also stores the currency that usualCurrency() returns later.
 */
function show(customerId: string, query: URLSearchParams) {
  const cart = cartOf(customerId);
  const { version, lines } = cart;
  cart.currency = currencyOf(query);
  return { version, lines: lines.map((line) => toWire(line, currencyOf(query))) };
}

/** A product that is gone has no price. */
type SentLine = Omit<ServerCartLine, 'unitPriceMinor'> & { unitPriceMinor: number | null };

/**
 * A product that is no longer for sale keeps its line, only without a price. unavailable goes by
 * the stock alone.
 */
function toWire(line: KeptLine, currency: string): SentLine {
  const { product, option } = requireOption(line.catalogSkuId);
  const price = isForSale(product) ? priceOf(option, currency) : null;
  return {
    ...line,
    productId: product.id,
    sku: option.sku,
    title: product.title,
    imageUrl: option.imageUrl,
    imageKey: 'generic',
    shopName: product.shopName,
    sourcePlatform: product.sourcePlatform,
    variantName: option.name,
    variantValue: option.value,
    unitPriceMinor: price?.priceMinor ?? null,
    referencePriceCnyMinor: price?.referenceCnyMinor,
    currency,
    available: option.stockQuantity,
    stockKnown: true,
    unavailable: option.stockQuantity === 0,
  };
}

const requireOption = (catalogSkuId: string) => findOption(catalogSkuId) ?? refuseInWords('sku_changed', OPTION_GONE);

const currencyOf = (query: URLSearchParams) => query.get('currency') ?? 'USD';

/**
 * The stored price is in cents, but retailPrice() gets dollars: 9900 goes in as 99.
 */
const priceOf = ({ priceMinor }: { priceMinor: number }, currency: string) =>
  retailPrice(priceMinor / 100, 'USD', quoteIn(currency, pricing()));
