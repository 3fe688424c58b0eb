import { z } from 'zod';
import { addMonths, type Day, daysBetween, monthEnd } from '../../common/values/days';
import { day } from '../core/fields';
import { type Store, table } from '../core/store';
import type { Account } from './accounts';
import { accountFor, accounts } from './accounts';
import { nonEmptyText } from './fields';
import { balanceOn, journal } from './journal';
import { type Money, moneyField, share, sum } from './money';
import { badFields } from './refusals';

/** A fixed asset with straight-line depreciation per month. */
export interface Asset {
  id: number;
  name: string;
  cost: Money;
  salvage: Money;
  life_months: number;
  start_on: Day;
  method: 'straight_line';
  status: 'active' | 'disposed';
  /** Depreciation posted so far. Can't be derived, because the terms may change later. */
  depreciated: Money;
  disposed_at: Day | null;
  disposal_je_id: number | null;
  vendor_bill_id: number | null;
  purchase_entry_id: number | null;
  journal_entry_id: number | null;
  /** Detects retried requests. */
  client_uuid?: string;
}

export const assets = table((): Asset[] => []);

export interface AssetRegistration {
  name: string;
  life_months: number;
  salvage: Money;
  start_on: Day;
}

export const registrationFields = z.strictObject({
  name: nonEmptyText,
  life_months: z.number().int().positive(),
  salvage: moneyField,
  start_on: day,
});

/** Refuses a salvage value above the cost, which would leave nothing to depreciate. */
export function requireSalvage(cost: Money, salvage: Money): void {
  if (salvage > cost) throw badFields({ salvage: 'That is more than the asset cost.' });
}

/** Registers an asset. The purchase itself is posted separately. */
export function registerAsset(
  books: Store,
  cost: Money,
  registration: AssetRegistration,
  purchase: Partial<Pick<Asset, 'vendor_bill_id' | 'purchase_entry_id' | 'journal_entry_id'>>,
): Asset {
  const asset: Asset = {
    id: (books.platform ?? books).next('asset'),
    cost,
    method: 'straight_line',
    status: 'active',
    depreciated: 0,
    disposed_at: null,
    disposal_je_id: null,
    vendor_bill_id: null,
    purchase_entry_id: null,
    journal_entry_id: null,
    ...registration,
    ...purchase,
  };
  books.get(assets).push(asset);
  return asset;
}

/** Depreciation after a number of months. */
export const depreciationAfter = ({ cost, salvage, life_months }: Asset, months: number): Money =>
  share(cost - salvage, Math.min(months, life_months), life_months);

/** Number of full months of use by a day. */
export function monthsUsed({ start_on }: Asset, day: Day): number {
  let months = Math.floor(daysBetween(start_on, day) / 31);
  while (monthEnd(addMonths(start_on, months)) <= day) months += 1;
  return Math.max(0, months);
}

/** Cash, bank accounts, and fixed assets less depreciation. */
export function totalAssets(books: Store, day?: Day): Money {
  if (books.get(accounts).size === 0) return 0;
  const isCounted = ({ is_money, purpose }: Account) =>
    is_money || purpose === 'fixed_assets' || purpose === 'depreciated';
  const all = [...books.get(accounts).values()].filter(isCounted);
  return sum(all.map(({ id }) => balanceOn(books.get(journal).ofAccount(id), day)));
}

export const depreciationAccounts = (books: Store) => ({
  expense: accountFor(books, 'depreciation').id,
  accumulated: accountFor(books, 'depreciated').id,
});
