import { useQuery } from '@tanstack/react-query';
import { userDirectoryQuery } from '../../api/orders/orderHub';

/** Names of colleagues. People whom the directory doesn't know are shown by their number. */
export function useEmployees() {
  const { data } = useQuery(userDirectoryQuery());
  const all = data?.items ?? [];
  const nameOf = (id: number | null | undefined, nobody = '—') =>
    id == null ? nobody : all.find((user) => user.id === id)?.full_name || `#${id}`;
  return { all, nameOf, options: all.map(({ id }) => ({ value: String(id), label: nameOf(id) })) };
}
