/** The cart keeps codes in capitals, whatever the backend writes. */
export const isSameCoupon = (code: string, other: string | null): boolean => code.toUpperCase() === other?.toUpperCase();
