import { expect, test } from 'vitest';
import { isAssetBill } from './isAssetBill';

test('finds asset bills by the English name, Bengali name or id of their category', () => {
  const categories = [
    { id: 4, name: 'Machines', name_bn: 'যন্ত্রপাতি', is_asset_khat: true },
    { id: 5, name: 'Rent', name_bn: null, is_asset_khat: false },
  ];
  const codes = ['Machines', ' যন্ত্রপাতি ', '4', 'Rent', '5', ' ', null];
  expect(codes.filter((expense_category_code) => isAssetBill({ expense_category_code }, categories))).toEqual(
    ['Machines', ' যন্ত্রপাতি ', '4'],
  );
});
