import { useQuery } from '@tanstack/react-query';
import { offered } from '../../../../common/office/form/offered';
import { userQueries } from '../../../api/administration/users';
import { IdSelect, type IdSelectProps } from '../../../shared/pickers/IdSelect';

export function RoleSelect(select: IdSelectProps) {
  const roles = useQuery(userQueries.roles());
  const { error, ...state } = offered(roles).field;
  const choices = (roles.data ?? []).map(({ id, name }) => ({ id, label: name }));
  return <IdSelect {...state} {...select} error={select.error ?? error} choices={choices} />;
}
