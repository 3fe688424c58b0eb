import { expect, test } from 'vitest';
import type { Category } from '../../api/books/chart';
import { categoryTree } from './categoryTree';

const category = (id: number, name: string, parent: number | null = null, sort_order = 0, name_bn = '') =>
  ({ id, name, parent, sort_order, name_bn }) as Category;

test('lists children below their parent, by sort order and then by displayed name', () => {
  const tree = categoryTree([
    category(1, 'Lost child', 99),
    category(2, 'A last one', null, 1),
    category(3, 'Rent'),
    category(4, 'Web', 5),
    category(5, 'Advertising'),
    category(6, 'Zoo posters', 5, -1),
    category(7, 'Xylophone', 5, 0, 'Banner'),
  ]);
  expect(tree.map(({ name }) => name)).toEqual([
    'Advertising',
    'Zoo posters',
    'Xylophone',
    'Web',
    'Rent',
    'A last one',
    'Lost child',
  ]);
});
