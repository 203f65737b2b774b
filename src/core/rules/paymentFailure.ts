/** The backend repeated the failure of an earlier attempt, such as a declined card, which the customer has already seen. */
export class RepeatedFailure extends Error {
  constructor() {
    super('PAYMENT_CHECKOUT_UNAVAILABLE');
  }
}

/** A limit, so that this always ends. Nobody tries this many cards. */
const MAX_REPETITIONS = 10;

/**
 * Pays. While the backend only repeats the failure of an earlier attempt, tries again at once. Use this for every
 * payment: `payWithNewAttempt(() => retail.pay(request))`.
 */
export async function payWithNewAttempt<T>(pay: () => Promise<T>): Promise<T> {
  for (let repetitions = 0; ; repetitions++) {
    try {
      return await pay();
    } catch (error) {
      if (!(error instanceof RepeatedFailure) || repetitions === MAX_REPETITIONS) throw error;
    }
  }
}
