import { useQuery } from '@tanstack/react-query';
import { userQueries } from '../../../api/administration/users';
import { IdSelect, type IdSelectProps } from '../../../shared/pickers/IdSelect';
import { pickerState } from '../../../shared/pickers/pickerState';

export function RoleSelect(select: IdSelectProps) {
  const roles = useQuery(userQueries.roles());
  const { error, ...state } = pickerState(roles);
  const choices = (roles.data ?? []).map(({ id, name }) => ({ id, label: name }));
  return <IdSelect {...state} {...select} error={select.error ?? error} choices={choices} />;
}
