/** A picture that is part of the app, as `require` returns it. */
export type Picture = number;

/** Gives a table of `require` calls its type. Without it, every picture would have the type `any`. */
export const pictures = <Key extends string>(table: Record<Key, Picture>) => table;
