import type { Category } from '../../../api/books/chart';

/** Whether a bill belongs to an asset category. Its code may be the category's English name, Bengali name or id. */
export function isAssetBill(
  { expense_category_code }: { expense_category_code: string | null },
  categories: readonly Pick<Category, 'id' | 'name' | 'name_bn' | 'is_asset_khat'>[],
): boolean {
  const code = expense_category_code?.trim();
  if (!code) return false;
  return categories.some(
    ({ id, name, name_bn, is_asset_khat }) => is_asset_khat && [name, name_bn, String(id)].includes(code),
  );
}
