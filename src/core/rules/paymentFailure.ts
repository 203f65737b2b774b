/** What the backend answers to the key of an attempt that the customer has already seen fail, as on a declined card. */
export class RepeatedFailure extends Error {
  constructor() {
    super('PAYMENT_CHECKOUT_UNAVAILABLE');
  }
}

/** More cards than anybody tries. */
const MOST_REPETITIONS = 10;

/**
 * Pays, and goes on with the next attempt at once as long as all that comes is the failure of an earlier one. Whoever pays
 * does it through here: `payAnew(() => retail.pay(request))`.
 */
export async function payAnew<T>(pay: () => Promise<T>): Promise<T> {
  for (let repetitions = 0; ; repetitions++) {
    try {
      return await pay();
    } catch (error) {
      if (!(error instanceof RepeatedFailure) || repetitions === MOST_REPETITIONS) throw error;
    }
  }
}
