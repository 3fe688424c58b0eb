import { useQueries } from '@tanstack/react-query';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { partyQueries, type RegisteredParty } from '../../../api/parties';

/** One message for all balances that failed to load. Their cells show a dash. */
export function WalletFailure({ parties }: { parties: readonly RegisteredParty[] }) {
  const wallets = useQueries({
    queries: parties.map(({ id }) => ({ ...partyQueries.wallet(id), enabled: false })),
  });
  const failed = wallets.filter(({ isError }) => isError);
  const retry = () => Promise.all(failed.map(({ refetch }) => refetch()));
  return <FailureAlert error={failed[0]?.error} onRetry={retry} />;
}
