import { useQuery } from '@tanstack/react-query';
import { partyQueries } from '../../../api/parties';

/** Whoever is not among the parties is known by number. */
export function useEmployeeName(id: number): string {
  const { data, isPending } = useQuery(partyQueries.list());
  const name = data?.results.find((party) => party.id === id)?.name;
  return name ?? (isPending ? '…' : `#${id}`);
}

export const EmployeeName = ({ id }: { id: number }) => <bdi>{useEmployeeName(id)}</bdi>;
