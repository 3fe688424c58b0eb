import { failureText } from '../../../../common/failures/failureText';
import { ApiError } from '../../../../common/office/calls/ApiError';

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

/** Whether an account holds less than what leaves it. */
export function isCashShort(
  account: { cached_balance: string; kind: string } | undefined,
  amount: string,
): boolean {
  // A credit card is meant to be below zero.
  if (!account || account.kind === 'card') return false;
  const balance = Number.parseFloat(account.cached_balance);
  return Number.isFinite(balance) && balance < Number(amount);
}

/** The code is for programs. */
export const readableRefusal = (error: unknown) => failureText(error).replace(/\s*\(lender_party_id\)/i, '');

/** The service refuses with these words what would leave an account below zero. */
export const asksForLender = (error: unknown) =>
  error instanceof ApiError && error.status === 409 && /lender_party_id/i.test(error.message);
