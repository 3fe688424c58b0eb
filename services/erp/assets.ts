import { z } from 'zod';
import { addMonths, type Day, daysBetween, monthEnd } from '../../common/values/days';
import { day } from '../core/fields';
import { type Store, table } from '../core/store';
import type { Account } from './accounts';
import { accountFor, accounts } from './accounts';
import { words } from './fields';
import { balanceOn, journal } from './journal';
import { type Money, moneyField, share, sum } from './money';
import { badFields } from './refusals';

/** Things that the company uses for years and writes off month by month, in equal parts. */
export interface Asset {
  id: number;
  name: string;
  cost: Money;
  salvage: Money;
  life_months: number;
  start_on: Day;
  method: 'straight_line';
  status: 'active' | 'disposed';
  /** What is posted of its depreciation: its terms may be changed afterwards. */
  depreciated: Money;
  disposed_at: Day | null;
  disposal_je_id: number | null;
  vendor_bill_id: number | null;
  purchase_entry_id: number | null;
  journal_entry_id: number | null;
  /** By which a repeated request is known. */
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
  name: words,
  life_months: z.number().int().positive(),
  salvage: moneyField,
  start_on: day,
});

/** What is worth more at its end than it has cost would never be written off. */
export function requireSalvage(cost: Money, salvage: Money): void {
  if (salvage > cost) throw badFields({ salvage: 'That is more than the asset cost.' });
}

/** Puts a purchase on the register; the purchase itself is posted by whoever made it. */
export function registerAsset(
  books: Store,
  cost: Money,
  registration: AssetRegistration,
  bought: Partial<Pick<Asset, 'vendor_bill_id' | 'purchase_entry_id' | 'journal_entry_id'>>,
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
    ...bought,
  };
  books.get(assets).push(asset);
  return asset;
}

/** What is to be written off after so many months. */
export const writtenOff = ({ cost, salvage, life_months }: Asset, months: number): Money =>
  share(cost - salvage, Math.min(months, life_months), life_months);

/** Months of use that have ended by a day. */
export function monthsUsed({ start_on }: Asset, day: Day): number {
  let months = Math.floor(daysBetween(start_on, day) / 31);
  while (monthEnd(addMonths(start_on, months)) <= day) months += 1;
  return Math.max(0, months);
}

/** Cash and bank, and the fixed assets less what is written off. */
export function totalAssets(books: Store, day?: Day): Money {
  if (books.get(accounts).size === 0) return 0;
  const counts = ({ is_money, purpose }: Account) =>
    is_money || purpose === 'fixed_assets' || purpose === 'depreciated';
  const all = [...books.get(accounts).values()].filter(counts);
  return sum(all.map(({ id }) => balanceOn(books.get(journal).ofAccount(id), day)));
}

export const depreciationAccounts = (books: Store) => ({
  expense: accountFor(books, 'depreciation').id,
  accumulated: accountFor(books, 'depreciated').id,
});
