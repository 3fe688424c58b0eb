import { useQuery } from '@tanstack/react-query';
import { companyQueries } from '../../../../api/administration/companies';
import { useSession } from '../../../../frame/session';

/**
 * The tax that is kept back from vendors without a code of their own; null when there is none. It is asked for only where
 * it matters.
 */
export function useUsualCode(matters: boolean) {
  const company = useQuery({
    ...companyQueries.detail(useSession(({ companyId }) => companyId) ?? 0),
    enabled: matters,
    // It may be set in another tab.
    refetchOnWindowFocus: true,
  });
  const usual = company.data && (company.data.settings.vendor_wht_tax_code || null);
  return { company, usual: matters ? usual : undefined };
}
