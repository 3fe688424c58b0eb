import { localStore } from '../../device/storage';
import { moveItem } from './moveItem';

/** The visible columns of a table and their order, stored on the device. */

export interface LayoutColumn {
  /** Unique within the table. */
  key: string;
  /** In pixels. */
  width: number;
}

export interface ColumnLayout {
  hidden: ReadonlySet<string>;
  /** Undefined means the page's own order. */
  order?: readonly string[] | undefined;
}

export const PINNED_COLUMNS: readonly string[] = ['action'];

const parse = (text: string | null): unknown => {
  try {
    return text ? JSON.parse(text) : null;
  } catch {
    return null;
  }
};
const texts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((entry) => typeof entry === 'string') : [];

/**
 * `key` is the layout's name in the browser's storage. Under `legacyKey` older versions stored a bare list of hidden
 * columns.
 */
export function readColumnLayout(key: string, legacyKey = ''): ColumnLayout {
  const stored = parse(localStore.get(key)) as { hidden?: unknown; order?: unknown } | null;
  if (stored === null) return { hidden: new Set(texts(parse(localStore.get(legacyKey)))) };
  const order = texts(stored.order);
  return { hidden: new Set(texts(stored.hidden)), order: order.length > 0 ? order : undefined };
}

export function saveColumnLayout(key: string, { hidden, order }: ColumnLayout, legacyKey = ''): void {
  localStore.set(key, JSON.stringify({ hidden: [...hidden], order }));
  localStore.remove(legacyKey);
}

/** The known keys in the given order, then those that it lacks in the page's order. */
export function completeOrder(keys: readonly string[], order: readonly string[] = []): string[] {
  const known = order.filter((key) => keys.includes(key));
  return [...known, ...keys.filter((key) => !known.includes(key))];
}

/** Pinned columns are always last. */
export function orderColumns<Column extends LayoutColumn>(
  columns: readonly Column[],
  order?: readonly string[],
  pinned = PINNED_COLUMNS,
): Column[] {
  const keys = completeOrder(
    columns.map((column) => column.key),
    order,
  );
  return [...keys.filter((key) => !pinned.includes(key)), ...pinned].flatMap(
    (key) => columns.find((column) => column.key === key) ?? [],
  );
}

/** Moves a column by one position among those that are not pinned; the pinned ones stay at the end. */
export function moveColumn(
  keys: readonly string[],
  key: string,
  direction: 'up' | 'down',
  pinned = PINNED_COLUMNS,
): readonly string[] {
  const movable = keys.filter((each) => !pinned.includes(each));
  const from = movable.indexOf(key);
  const to = direction === 'up' ? from - 1 : from + 1;
  if (from < 0 || to < 0 || to >= movable.length) return keys;
  return [...moveItem(movable, from, to), ...keys.filter((each) => pinned.includes(each))];
}
