import { queryOptions } from '@tanstack/react-query';
import { holds } from '../../common/holds';
import { defineChange } from '../../common/office/calls/defineChange';
import { flag, whenNotNull } from '../../common/office/calls/query';
import { newIn } from '../../common/sendOnce';
import { BOOKS, forCompany, inCompany } from './company';
import { listPostings } from './reports';
import { get, patch, post } from './request';

/** Goods, what it costs to bring them in, and what a count of the stock changes. */

export interface Item {
  id: number;
  category: number;
  name: string;
  unit: string;
  /** At this stock or below, the item counts as low. */
  low_stock_qty: string | null;
  is_inventoriable: boolean;
  active: boolean;
}

interface ItemFilter {
  category_id?: number | null;
  include_inactive?: boolean;
}

export const listItems = ({ category_id, include_inactive }: ItemFilter = {}) =>
  get<Item[]>(
    `/coa/items${inCompany({ category_id: whenNotNull(category_id), active: flag(include_inactive, '0') })}`,
  );

export const itemQueries = {
  list: (filter: ItemFilter = {}) =>
    queryOptions({ queryKey: ['items', filter], queryFn: () => listItems(filter) }),
};

type ItemFields = Pick<Item, 'name' | 'unit' | 'low_stock_qty' | 'is_inventoriable'>;

export interface LandedCost {
  cost_amount: string;
  landed_item_ids: number[];
  method: 'by_value' | 'by_quantity';
  cost_source_account_id: number;
  entry_date: string;
  memo: string;
}

/** Either the counted quantity or a change of the value. */
export type InventoryAdjustment = {
  item_id: number;
  variance_account_id: number;
  entry_date: string;
  memo: string;
} & (
  | { adjustment_type: 'quantity'; physical_qty: string }
  | { adjustment_type: 'cost'; value_delta: string }
);

const touchedByItem = () => [['items'], ['report']];

export const itemChanges = {
  createItem: defineChange({
    send: (item: ItemFields & { category_id: number }): Promise<unknown> =>
      post('/coa/items', forCompany(item)),
    touches: touchedByItem,
    again: newIn(({ category_id }) => listItems({ category_id, include_inactive: true }), holds),
  }),
  updateItem: defineChange({
    send: ({ id, ...changes }: Partial<ItemFields> & { id: number; active?: boolean }): Promise<unknown> =>
      patch(`/coa/items/${id}`, forCompany(changes)),
    touches: touchedByItem,
    again: 'harmless',
  }),
  createLandedCost: defineChange({
    send: (cost: LandedCost) => post<{ doc_no: string | null }>('/cst/landed-cost', forCompany(cost)),
    touches: () => BOOKS,
    again: newIn(
      (cost) => listPostings(cost.cost_source_account_id, cost.entry_date, 'landed_cost'),
      (posting, { cost_amount }) => Math.abs(posting.amount) === Number(cost_amount),
    ),
  }),
  createInventoryAdjustment: defineChange({
    send: (adjustment: InventoryAdjustment) =>
      post<{ doc_no: string | null }>('/cst/inventory-adjust', forCompany(adjustment)),
    touches: () => BOOKS,
    // A quantity that was counted is set once more; a change of the value would be added twice.
    again: newIn(
      (change) => listPostings(change.variance_account_id, change.entry_date, 'inventory_adjustment'),
      (posting, change) =>
        change.adjustment_type === 'cost' &&
        Math.abs(posting.amount) === Math.abs(Number(change.value_delta)),
    ),
  }),
};
