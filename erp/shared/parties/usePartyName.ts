import { useQuery } from '@tanstack/react-query';
import { partyQueries } from '../../api/parties';

/** Thousands of names aren't refetched for each page of a list. Editing a party invalidates them anyway. */
const FRESH_FOR = 5 * 60_000;

/** The name of a party by id. Archived parties are shown by id. */
export function usePartyName(id: number): string {
  const parties = useQuery({ ...partyQueries.list(), staleTime: FRESH_FOR });
  if (parties.isPending) return '…';
  return parties.data?.results.find((party) => party.id === id)?.name ?? `#${id}`;
}
