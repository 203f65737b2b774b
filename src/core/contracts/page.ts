export type PageResult<T> = {
  items: T[];
  page: number;
  size: number;
  total: number;
  /** How many entries of this page are not in `items`, because they can't be read. `total` counts them. */
  leftOut?: number;
};
