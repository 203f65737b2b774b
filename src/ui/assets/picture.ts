/** A picture that ships with the app, as `require` answers it; expo-image draws it. */
export type Picture = number;

/** Gives a table of `require` calls its type: without it every picture would be `any`. */
export const pictures = <Key extends string>(table: Record<Key, Picture>) => table;
