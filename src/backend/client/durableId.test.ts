/*
 * Checks that `segment` throws for parts that are empty, padded, dots or no text.
 */
import { segment } from '@/backend/client/durableId';

test.each(['', ' a', '.', '..', 12, null])('refuses %p as a part of a path', (id) =>
  expect(() => segment(id, 'order.id')).toThrow('INVALID_DURABLE_ID: invalid durable ID for order.id'),
);
