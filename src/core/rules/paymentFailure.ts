/** The backend repeated the failure of an earlier attempt, such as a declined card, which the customer has already seen. */
export class RepeatedFailure extends Error {
  /** `isCertain` is false if it could also be a new failure, because this run of the app doesn't know the earlier attempt. */
  constructor(readonly isCertain: boolean) {
    super('PAYMENT_CHECKOUT_UNAVAILABLE');
  }
}

/**
 * Pays. If the backend only repeats the failure of an earlier attempt, tries again at once. It does so only once if that
 * isn't certain, because the provider can be down. Use this for every payment: `payWithNewAttempt(() => retail.pay(request))`.
 */
export async function payWithNewAttempt<T>(pay: () => Promise<T>): Promise<T> {
  for (let guesses = 0; ;) {
    try {
      return await pay();
    } catch (error) {
      if (!(error instanceof RepeatedFailure)) throw error;
      if (!error.isCertain) guesses += 1;
      if (guesses > 1) throw error;
    }
  }
}
