import { useQuery } from '@tanstack/react-query';
import { type Company, companyQueries } from '../../api/administration/companies';
import { useSession } from '../../frame/session';

export function useOpenCompany(): Company | undefined {
  const companyId = useSession((session) => session.companyId);
  const { data } = useQuery(companyQueries.active());
  return data?.find(({ id }) => id === companyId) ?? data?.[0];
}
