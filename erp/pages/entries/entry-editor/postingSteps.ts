import { failureText } from '../../../../common/failures/failureText';
import { ApiError } from '../../../../common/office/calls/ApiError';
import type { Account, Category } from '../../../api/books/chart';
import type { NewEntry } from '../../../api/books/entries';
import type { EntryValues } from './entryDraft';

/** The next step before posting an entry: asking for a lender if cash is short, then whether to register an asset. */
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

/** Whether the balance of the paying account is lower than the amount. */
export function isCashShort(
  accounts: readonly Pick<Account, 'id' | 'kind' | 'cached_balance'>[],
  { splits }: Pick<NewEntry, 'splits'>,
): boolean {
  return splits.some(({ account_id, direction, amount }) => {
    const account = accounts.find(({ id }) => id === account_id);
    // Credit cards normally have a negative balance.
    if (direction !== 'source' || !account || account.kind === 'card') return false;
    return Number.parseFloat(account.cached_balance) < Number(amount);
  });
}

/** Removes the field's name from the message, as users don't know it. */
export const readableRefusal = (error: unknown) => failureText(error).replace(/\s*\(lender_party_id\)/i, '');

/** The service rejects overdrafts with this field's name in the message. After a reload, only the message is left. */
export const asksForLender = (error: unknown) =>
  (!(error instanceof ApiError) || error.status === 409) && /lender_party_id/i.test(failureText(error));
