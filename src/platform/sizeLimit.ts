/** The backend accepts no larger files: 5 MB. */
export const MAX_BYTES = 5_242_880;

export const isTooLarge = (base64: string): boolean => (base64.length * 3) / 4 > MAX_BYTES;
