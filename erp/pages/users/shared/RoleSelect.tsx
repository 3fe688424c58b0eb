import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../../common/office/form/getChoices';
import { userQueries } from '../../../api/administration/users';
import { IdSelect, type IdSelectProps } from '../../../shared/pickers/IdSelect';

export function RoleSelect(select: IdSelectProps) {
  const roles = useQuery(userQueries.roles());
  const { error, ...state } = getChoices(roles).field;
  const choices = (roles.data ?? []).map(({ id, name }) => ({ id, label: name }));
  return <IdSelect {...state} {...select} error={select.error ?? error} choices={choices} />;
}
