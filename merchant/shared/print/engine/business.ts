import type { BrandInfo } from '../../../api/print/printTemplates';
import type { TenantCompanyProfile } from '../../../api/settings/company';

/** The details of the business on printed documents. */

/** The type of the input field for each detail. */
export const BUSINESS_DETAILS = {
  businessName: 'text',
  businessAddress: 'text',
  businessPhone: 'tel',
  businessEmail: 'email',
  businessWebsite: 'url',
  logoUrl: 'url',
} as const satisfies Record<keyof BrandInfo, string>;

/** A source of business details, which may be incomplete. */
export type BusinessSource = { [Name in keyof BrandInfo]?: string | null | undefined };
const NAMES = Object.keys(BUSINESS_DETAILS) as (keyof BrandInfo)[];

const details = (read: (name: keyof BrandInfo) => string | null | undefined): BusinessSource =>
  Object.fromEntries(NAMES.map((name) => [name, read(name)]));

/**
 * Takes each detail from the first source that has it: the template, then the print settings, then the company's
 * profile. An empty string in a template counts, and prints nothing.
 */
export const mergeBusinessDetails = (...sources: readonly BusinessSource[]) =>
  details((name) => sources.find((source) => source[name] != null)?.[name] ?? '') as BrandInfo;

/** Removes empty details, for sources where empty means not set. */
export const omitEmptyDetails = (source: BusinessSource): BusinessSource =>
  details((name) => source[name] || undefined);

export const companyBusiness = (company: TenantCompanyProfile | undefined): BusinessSource => ({
  businessName: company?.name,
  businessAddress: company?.address,
  businessPhone: company?.mobile,
  businessEmail: company?.email,
  logoUrl: company?.logo_url,
});
