import type { Day } from '../../common/values/days';
import type { Store } from '../core/store';
import { accountFor } from './accounts';
import { type Asset, assets, depreciationAccounts, depreciationAfter, monthsUsed } from './assets';
import { post } from './journal';
import type { Money } from './money';

/** Posts the depreciation of an asset up to a day, as far as it isn't posted yet. */
function postDepreciation(books: Store, asset: Asset, day: Day, by: number | null, at?: number): boolean {
  const amount = depreciationAfter(asset, monthsUsed(asset, day)) - asset.depreciated;
  if (amount <= 0) return false;
  const accounts = depreciationAccounts(books);
  post(
    books,
    [
      { account_id: accounts.expense, amount },
      { account_id: accounts.accumulated, amount: -amount },
    ],
    { type: 'depreciation', id: asset.id, date: day, memo: `Depreciation: ${asset.name}`, by, at },
  );
  asset.depreciated += amount;
  return true;
}

/** Posts the depreciation of all active assets. Idempotent. */
export function runDepreciation(books: Store, day: Day, by: number | null = null, at?: number): number {
  const inUse = books.get(assets).filter(({ status }) => status === 'active');
  return inUse.filter((asset) => postDepreciation(books, asset, day, by, at)).length;
}

/** Disposes of an asset. Its book value less the proceeds is posted as a loss. */
export function disposeAsset(
  books: Store,
  asset: Asset,
  sale: { disposed_at: Day; proceeds: Money; proceeds_account_id: number | null },
  by: number,
): void {
  const { disposed_at, proceeds, proceeds_account_id } = sale;
  const depreciated = Math.max(asset.depreciated, depreciationAfter(asset, monthsUsed(asset, disposed_at)));
  const result = accountFor(books, 'disposal');
  const sides = [
    { account_id: depreciationAccounts(books).accumulated, amount: depreciated },
    { account_id: proceeds_account_id ?? 0, amount: proceeds },
    {
      account_id: result.id,
      amount: asset.cost - depreciated - proceeds,
    },
    { account_id: accountFor(books, 'fixed_assets').id, amount: -asset.cost },
  ];
  const entry = post(
    books,
    sides.filter(({ amount }) => amount !== 0),
    { type: 'disposal', id: asset.id, date: disposed_at, memo: `Disposal: ${asset.name}`, by },
  );
  // Written off last, so that a refused disposal changes nothing.
  postDepreciation(books, asset, disposed_at, by);
  Object.assign(asset, { status: 'disposed', disposed_at, disposal_je_id: entry.id });
}
