import type { Category } from '../../api/books/chart';

/**
 * Top-level categories, each followed by its subcategories. Categories with a missing parent come last, so that they
 * can still be edited.
 */
export function categoryTree(categories: readonly Category[]): Category[] {
  const childrenOf = new Map<number | null, Category[]>();
  for (const category of categories) {
    childrenOf.set(category.parent, [...(childrenOf.get(category.parent) ?? []), category]);
  }
  const inOrder = (parent: number | null) =>
    (childrenOf.get(parent) ?? []).toSorted(
      (one, other) => one.sort_order - other.sort_order || shownName(one).localeCompare(shownName(other)),
    );
  const ids = new Set(categories.map(({ id }) => id));
  return [
    ...inOrder(null).flatMap((top) => [top, ...inOrder(top.id)]),
    ...categories.filter(({ parent }) => parent !== null && !ids.has(parent)),
  ];
}

const shownName = ({ name, name_bn }: Category) => name_bn || name;
