import { failureText } from '../../../../common/failures/failureText';
import { ApiError } from '../../../../common/office/calls/ApiError';
import type { Account, Category } from '../../../api/books/chart';
import type { NewEntry } from '../../../api/books/entries';
import type { EntryValues } from './entryDraft';

/** What has to be asked before a new entry is posted: who lends the missing cash, then whether it is an asset. */
export type PostStep = 'rule8' | 'register_asset' | 'post';

export function choosePostStep({
  cashShort,
  needsAsset,
}: {
  cashShort: boolean;
  needsAsset: boolean;
}): PostStep {
  if (cashShort) return 'rule8';
  return needsAsset ? 'register_asset' : 'post';
}

export const isAssetPurchase = ({ etype }: Pick<EntryValues, 'etype'>, category: Category | undefined) =>
  etype === 'expense' && category?.is_asset_khat === true;

/** Whether the account that pays holds less than that. */
export function isCashShort(
  accounts: readonly Pick<Account, 'id' | 'kind' | 'cached_balance'>[],
  { splits }: Pick<NewEntry, 'splits'>,
): boolean {
  return splits.some(({ account_id, direction, amount }) => {
    const account = accounts.find(({ id }) => id === account_id);
    // A credit card is meant to be below zero.
    if (direction !== 'source' || !account || account.kind === 'card') return false;
    return Number.parseFloat(account.cached_balance) < Number(amount);
  });
}

/** The code is for programs. */
export const readableRefusal = (error: unknown) => failureText(error).replace(/\s*\(lender_party_id\)/i, '');

/** The service refuses with these words what would leave an account below zero. After a reload only the words are left. */
export const asksForLender = (error: unknown) =>
  (!(error instanceof ApiError) || error.status === 409) && /lender_party_id/i.test(failureText(error));
