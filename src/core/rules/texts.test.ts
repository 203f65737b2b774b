/*
 * Builds a table with a plain text and one that takes a number, then reads both languages back.
 */
import { texts } from '@/core/rules/texts';

test('a table has all texts in both languages, including those with a number', () => {
  const table = texts({ title: ['Cart', '购物车'], items: [(count: number) => `${count} items`, (count) => `${count} 件`] });
  expect([table.en.title, table.en.items(2)]).toEqual(['Cart', '2 items']);
  expect([table.zh.title, table.zh.items(2)]).toEqual(['购物车', '2 件']);
});
