import type { Category } from '../../api/books/chart';

/**
 * Every top-level category with its own below it. Those whose parent is missing stand at the end, so that they can still
 * be edited.
 */
export function categoryTree(categories: readonly Category[]): Category[] {
  const below = new Map<number | null, Category[]>();
  for (const category of categories) {
    below.set(category.parent, [...(below.get(category.parent) ?? []), category]);
  }
  const inOrder = (parent: number | null) =>
    (below.get(parent) ?? []).toSorted(
      (one, other) => one.sort_order - other.sort_order || shownName(one).localeCompare(shownName(other)),
    );
  const known = new Set(categories.map(({ id }) => id));
  return [
    ...inOrder(null).flatMap((top) => [top, ...inOrder(top.id)]),
    ...categories.filter(({ parent }) => parent !== null && !known.has(parent)),
  ];
}

const shownName = ({ name, name_bn }: Category) => name_bn || name;
