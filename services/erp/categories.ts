import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';
import { type Account, accountFor } from './accounts';
import { badFields } from './refusals';

export interface Category {
  id: number;
  kind: 'income' | 'expense';
  parent: number | null;
  name: string;
  name_bn: string | null;
  sort_order: number;
  is_asset_khat: boolean;
  active: boolean;
  /** Account for entries of this category, by default the general one for income or expenses. */
  account_id: number | null;
}

/** A company's categories, by id. */
export const categories = table(() => new Map<number, Category>());

export function categoryOf(books: Store, id: number): Category {
  const category = books.get(categories).get(id);
  if (!category) throw notFound('Category');
  return category;
}

type NewCategory = Partial<Category> & Pick<Category, 'kind' | 'name'>;

export function addCategory(books: Store, fields: NewCategory): Category {
  const parent = fields.parent ? categoryOf(books, fields.parent) : null;
  if (parent && (parent.parent !== null || parent.kind !== fields.kind)) {
    throw badFields({ parent_id: 'Choose a top-level category of the same type.' });
  }
  const duplicate = [...books.get(categories).values()].find(
    ({ kind, name, parent: above }) =>
      kind === fields.kind && name === fields.name && above === (parent?.id ?? null),
  );
  if (duplicate) throw badFields({ name: `There is a category ${fields.name} already.` });
  const category: Category = {
    id: books.next('category'),
    parent: null,
    name_bn: null,
    sort_order: 0,
    is_asset_khat: false,
    active: true,
    account_id:
      parent?.account_id ?? accountFor(books, fields.kind === 'income' ? 'other_income' : 'other_expense').id,
    ...fields,
  };
  books.get(categories).set(category.id, category);
  return category;
}

/** Default category of an income or expense account. Never one for equipment, which has to be chosen explicitly. */
export const categoryOfAccount = (books: Store, { id, acct_type }: Account): Category | undefined =>
  acct_type === 'income' || acct_type === 'expense'
    ? [...books.get(categories).values()].find(
        ({ account_id, is_asset_khat }) => account_id === id && !is_asset_khat,
      )
    : undefined;

/** Finds a category by its English or Bengali name, ignoring case, or by its id. */
export function categoryByText(books: Store, text: string): Category | undefined {
  const wanted = text.trim().toLowerCase();
  return [...books.get(categories).values()].find(
    ({ id, name, name_bn }) => name.toLowerCase() === wanted || name_bn === wanted || String(id) === wanted,
  );
}

export const accountOfCategory = (books: Store, { account_id, kind }: Category): number =>
  account_id ?? accountFor(books, kind === 'income' ? 'other_income' : 'other_expense').id;

/** The Bengali name if there is one, because most users read it faster. */
export const preferredName = ({ name, name_bn }: { name: string; name_bn: string | null }): string =>
  name_bn || name;
