import { useQuery, useQueryClient } from '@tanstack/react-query';
import { partyQueries } from '../../../../api/parties';

/** How long a vendor's accounts are taken as known, in milliseconds; own changes to them are seen at once. */
const KNOWN_FOR = 60_000;

/** The first of the vendors whom no bank transfer can reach. They are asked for one after another. */
export function useMissingBankAccount(vendorIds: readonly number[]) {
  const queryClient = useQueryClient();
  const check = useQuery({
    queryKey: ['party-banks', 'check', vendorIds.join()],
    queryFn: async () => {
      for (const id of vendorIds) {
        const accounts = await queryClient.fetchQuery({
          ...partyQueries.bankAccounts(id),
          staleTime: KNOWN_FOR,
        });
        if (!accounts.some(({ active }) => active)) return { missing: id };
      }
      return {};
    },
    enabled: vendorIds.length > 0,
  });
  const answer: { missing?: number } = check.data ?? {};
  return { missing: answer.missing, isChecking: check.isLoading };
}
