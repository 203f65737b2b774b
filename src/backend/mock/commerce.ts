/*
 * Keeps the wishlist and one of the two kinds of orders in the shared database. `createOrder`
 * passes `build` and `add` to `placeOrder`, which builds the order once for a key and adds it
 * after the wait.
 */
import { type MockDatabase, nextFixedOrderId } from '@/backend/mock/database';
import { placeOrder, type Wait } from '@/backend/mock/frame';
import { numbered } from '@/backend/mock/numbering';
import { requireStock, requireVariant } from '@/backend/mock/stock';
import type { CommerceOrder, CommerceOrderRequest, CommerceRepository } from '@/core/contracts/commerce';
import { calculateCart } from '@/core/rules/cartTotals';

export function createCommerceRepository(database: MockDatabase, wait: Wait): CommerceRepository {
  function build({ lines: requested }: CommerceOrderRequest): CommerceOrder {
    if (requested.length === 0) throw new Error('EMPTY_ORDER');
    const lines = requested.map(({ productId, sku, quantity }) => {
      const { product } = requireVariant(database, { productId, sku });
      // Title and price come from the catalogue and are stored in the line, so a later change to
      // the product doesn't alter the order.
      return { productId, sku, title: product.title, unitPriceMinor: product.priceMinor, quantity };
    });
    const { payableMinor, currency } = calculateCart({ lines, currency: 'USD' });
    requireStock(database, lines);
    // Stays behind the checks because it raises the counter, and a refused order must not use up a
    // number. `orderNo` reads the same counter next, so `order_001` goes with `VL-000001`.
    const id = nextFixedOrderId(database);
    const orderNo = numbered('VL-', database.orderCounter, 6);
    return { id, orderNo, status: 'awaiting_payment', totalMinor: payableMinor, currency, lines };
  }

  return {
    async toggleWishlist(productId) {
      await wait();
      if (!database.products.some(({ id }) => id === productId)) throw new Error('PRODUCT_NOT_FOUND');
      const wished = database.wishlistIds;
      // `delete` tells whether the id was there, so one call serves as both test and removal.
      if (!wished.delete(productId)) wished.add(productId);
      return [...wished];
    },
    async createOrder(request) {
      const { id } = await placeOrder(database, database.orderReservations, request.idempotencyKey, {
        build: () => build(request),
        add: (order) => database.orders.push(order),
        wait,
      });
      return { orderId: id, status: 'awaiting_payment' };
    },
    async listOrders() {
      await wait();
      return structuredClone(database.orders);
    },
  };
}
