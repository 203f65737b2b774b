/** The cart stores codes in capital letters, the backend may not. */
export const isSameCoupon = (code: string, other: string | null): boolean => code.toUpperCase() === other?.toUpperCase();
