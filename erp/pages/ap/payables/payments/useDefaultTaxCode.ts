import { useQuery } from '@tanstack/react-query';
import { companyQueries } from '../../../../api/administration/companies';
import { useSession } from '../../../../frame/session';

/**
 * The company's default withholding tax code, for vendors without their own; null if there is none. Only loaded if
 * `matters` is set.
 */
export function useDefaultTaxCode(matters: boolean) {
  const company = useQuery({
    ...companyQueries.detail(useSession(({ companyId }) => companyId) ?? 0),
    enabled: matters,
    // The user may set it in another tab.
    refetchOnWindowFocus: true,
  });
  const usual = company.data && (company.data.settings.vendor_wht_tax_code || null);
  return { company, usual: matters ? usual : undefined };
}
