import type { Store } from '../core/store';
import { accounts } from './accounts';
import { assets, depreciationAccounts, monthsUsed, writtenOff } from './assets';
import { categoryOfAccount } from './categories';
import type { Day } from './days';
import { post } from './journal';

/** Posts what the assets lost up to a day and is not in the books yet. Running it twice posts nothing more. */
export function runDepreciation(books: Store, day: Day, by: number | null = null, at?: number): number {
  const to = depreciationAccounts(books);
  const category = categoryOfAccount(books, books.get(accounts).get(to.expense) as never);
  let posted = 0;
  for (const asset of books.get(assets)) {
    if (asset.status !== 'active') continue;
    const months = Math.min(monthsUsed(asset, day), asset.life_months);
    const amount = writtenOff(asset, months) - writtenOff(asset, asset.posted_months);
    if (amount <= 0) continue;
    post(
      books,
      [
        { account_id: to.expense, amount, category_id: category?.id ?? null },
        { account_id: to.accumulated, amount: -amount },
      ],
      { type: 'depreciation', id: asset.id, date: day, memo: `Depreciation: ${asset.name}`, by, at },
    );
    asset.posted_months = months;
    posted += 1;
  }
  return posted;
}
