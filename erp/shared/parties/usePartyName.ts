import { useQuery } from '@tanstack/react-query';
import { partyQueries } from '../../api/parties';

/** Thousands of names are not read again for each page of a list; whoever changes one here reads them anew. */
const FRESH_FOR = 5 * 60_000;

/** A party's name for a record that knows only its number; who is archived keeps the number. */
export function usePartyName(id: number): string {
  const parties = useQuery({ ...partyQueries.list(), staleTime: FRESH_FOR });
  if (parties.isPending) return '…';
  return parties.data?.results.find((party) => party.id === id)?.name ?? `#${id}`;
}
