import type { TenantCompanyProfile } from '../../../api/settings/company';
import type { PrintSettings } from '../engine/settings';

/** What the company says of itself in its profile, for its papers. */
export const companyDetails = (company: TenantCompanyProfile | undefined) => ({
  businessName: company?.name ?? '',
  businessAddress: company?.address ?? '',
  businessPhone: company?.mobile ?? '',
  businessEmail: company?.email ?? '',
  businessWebsite: '',
  logoUrl: company?.logo_url ?? '',
});

export type CompanyDetails = ReturnType<typeof companyDetails>;

/** Nobody types the company's details a second time to print: only what differs from the profile. */
export function withCompanyDetails(typed: PrintSettings, details: CompanyDetails): PrintSettings {
  const names = Object.keys(details) as (keyof CompanyDetails)[];
  return { ...typed, ...Object.fromEntries(names.map((name) => [name, typed[name] || details[name]])) };
}
