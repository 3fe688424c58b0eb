import { useQuery } from '@tanstack/react-query';
import { companyQueries } from '../../../../api/administration/companies';
import { useSession } from '../../../../frame/session';

/**
 * The company's default withholding tax code, for vendors without their own; null if there is none. Only loaded if
 * `enabled` is set.
 */
export function useDefaultTaxCode(enabled: boolean) {
  const company = useQuery({
    ...companyQueries.detail(useSession(({ companyId }) => companyId) ?? 0),
    enabled,
    // The user may set it in another tab.
    refetchOnWindowFocus: true,
  });
  const defaultCode = company.data && (company.data.settings.vendor_wht_tax_code || null);
  return { company, defaultCode: enabled ? defaultCode : undefined };
}
