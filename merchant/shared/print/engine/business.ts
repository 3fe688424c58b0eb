import type { BrandInfo } from '../../../api/print/printTemplates';
import type { TenantCompanyProfile } from '../../../api/settings/company';

/** The business as paper names it. */

/** Each detail with the kind of field that it is typed into. */
export const BUSINESS_DETAILS = {
  businessName: 'text',
  businessAddress: 'text',
  businessPhone: 'tel',
  businessEmail: 'email',
  businessWebsite: 'url',
  logoUrl: 'url',
} as const satisfies Record<keyof BrandInfo, string>;

/** Where details are known from; it may not know all of them. */
export type BusinessSource = { [Name in keyof BrandInfo]?: string | null | undefined };
const NAMES = Object.keys(BUSINESS_DETAILS) as (keyof BrandInfo)[];

const details = (read: (name: keyof BrandInfo) => string | null | undefined): BusinessSource =>
  Object.fromEntries(NAMES.map((name) => [name, read(name)]));

/**
 * Every detail as the first source tells it: the template, then what is typed for printing, then the company's profile.
 * One that a template keeps empty is empty on paper.
 */
export const businessFrom = (...sources: readonly BusinessSource[]) =>
  details((name) => sources.find((source) => source[name] != null)?.[name] ?? '') as BrandInfo;

/** Only the filled fields of a source, where an empty one says nothing. */
export const filledIn = (source: BusinessSource): BusinessSource =>
  details((name) => source[name] || undefined);

export const companyBusiness = (company: TenantCompanyProfile | undefined): BusinessSource => ({
  businessName: company?.name,
  businessAddress: company?.address,
  businessPhone: company?.mobile,
  businessEmail: company?.email,
  logoUrl: company?.logo_url,
});
