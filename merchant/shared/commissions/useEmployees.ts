import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../common/office/form/getChoices';
import { userDirectoryQuery } from '../../api/orders/orderHub';

/** The names of employees. Those who are missing in the directory are shown by id. */
export function useEmployees() {
  const { all, field } = getChoices(useQuery({ ...userDirectoryQuery(), select: ({ items }) => items }));
  const nameOf = (id: number | null | undefined, fallback = '—') =>
    id == null ? fallback : all.find((user) => user.id === id)?.full_name || `#${id}`;
  const data = all.map(({ id }) => ({ value: String(id), label: nameOf(id) }));
  return { all, nameOf, choices: { data, ...field } };
}
