/** What the backend answers to the key of an attempt that the customer has already seen fail, as on a declined card. */
export class RepeatedFailure extends Error {
  constructor() {
    super('PAYMENT_CHECKOUT_UNAVAILABLE');
  }
}

/**
 * Pays, and goes on with the next attempt at once when all that came was the failure of an earlier one. Whoever pays
 * does it through here: `payAnew(() => retail.pay(request))`.
 */
export async function payAnew<T>(pay: () => Promise<T>): Promise<T> {
  try {
    return await pay();
  } catch (error) {
    if (!(error instanceof RepeatedFailure)) throw error;
    return pay();
  }
}
