/** The backend repeated the failure of an earlier attempt, such as a declined card, which the customer has already seen. */
export class RepeatedFailure extends Error {
  constructor() {
    super('PAYMENT_CHECKOUT_UNAVAILABLE');
  }
}

/** After a restart, the app doesn't know how many attempts have failed before. */
const MOST_REPEATED = 10;

/**
 * Pays. If the backend only repeats the failure of an earlier attempt, tries again at once. Use this for every payment:
 * `payWithNewAttempt(() => retail.pay(request))`.
 */
export async function payWithNewAttempt<T>(pay: () => Promise<T>): Promise<T> {
  for (let repeated = 1; ; repeated += 1) {
    try {
      return await pay();
    } catch (error) {
      if (!(error instanceof RepeatedFailure) || repeated === MOST_REPEATED) throw error;
    }
  }
}
