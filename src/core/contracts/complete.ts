/** Names every field of T, also the optional ones: whoever forgets one gets an error. A field can still be undefined. */
export type Complete<T> = { [K in keyof Required<T>]: T[K] };
