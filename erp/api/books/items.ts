import { queryOptions } from '@tanstack/react-query';
import { newestOf, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import type { Edit } from '../../../common/office/calls/mergeEdit';
import { flag, whenNotNull } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { changedFields } from '../changedFields';
import { companyQueryString, LEDGER_QUERY_KEYS, withCompanyId } from '../company';
import { get, patch, post } from '../request';
import { getInventoryRecon, listPostings } from './reports';

/** Items, landed costs and inventory adjustments. */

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
    `/coa/items${companyQueryString({ category_id: whenNotNull(category_id), active: flag(include_inactive, '0') })}`,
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

const listAdjustments = ({ variance_account_id, entry_date }: InventoryAdjustment) =>
  listPostings(variance_account_id, entry_date, 'inventory_adjustment');

const touchedByItem = () => [['items'], ['report']];

export const itemChanges = {
  createItem: defineChange({
    send: (item: ItemFields & { category_id: number }): Promise<unknown> =>
      post('/coa/items', withCompanyId(item)),
    invalidates: touchedByItem,
    retry: newIn(({ category_id }) => listItems({ category_id, include_inactive: true }), containsValues),
  }),
  updateItem: defineChange({
    async send({ id, ...edit }: Edit<ItemFields & Pick<Item, 'active'>>): Promise<unknown> {
      const read = async () => (await listItems({ include_inactive: true })).find((item) => item.id === id);
      return patch(`/coa/items/${id}`, withCompanyId(await changedFields(edit, read)));
    },
    invalidates: touchedByItem,
    retry: 'idempotent',
  }),
  createLandedCost: defineChange({
    send: (cost: LandedCost) => post<{ doc_no: string | null }>('/cst/landed-cost', withCompanyId(cost)),
    invalidates: () => LEDGER_QUERY_KEYS,
    retry: newIn(
      (cost) => listPostings(cost.cost_source_account_id, cost.entry_date, 'landed_cost'),
      (posting, { cost_amount, memo }) =>
        Math.abs(posting.amount) === Number(cost_amount) && containsValues(posting, { memo }),
    ),
  }),
  createInventoryAdjustment: defineChange({
    send: (adjustment: InventoryAdjustment) =>
      post<{ doc_no: string | null }>('/cst/inventory-adjust', withCompanyId(adjustment)),
    invalidates: () => LEDGER_QUERY_KEYS,
    retry: {
      before: async (change) => newestOf(await listAdjustments(change)),
      async find(change, before) {
        const posting = (await listAdjustments(change)).find(({ id, memo, amount }) => {
          const isSameValue =
            change.adjustment_type === 'quantity' ||
            Math.abs(amount) === Math.abs(Number(change.value_delta));
          return id > before && isSameValue && containsValues({ memo }, { memo: change.memo });
        });
        if (!posting || change.adjustment_type === 'cost') return posting;
        // A count has no amount to compare: it was saved if the books now show the counted quantity.
        const { items } = await getInventoryRecon(change.entry_date);
        const item = items.find(({ item_id }) => item_id === change.item_id);
        return Number(item?.qty_on_hand) === Number(change.physical_qty) ? posting : undefined;
      },
    },
  }),
};
