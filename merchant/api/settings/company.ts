import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { changesOf, type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { get, patch, post } from '../request';

/** The company's profile, and its settings for the inbox. */

const COMPANY_TEXTS = [
  'name',
  'legal_name',
  'reg_no',
  'tin',
  'bin_vat',
  'timezone',
  'email',
  'mobile',
  'address',
] as const;
type CompanyTexts = Record<(typeof COMPANY_TEXTS)[number], string | null>;
/** Missing values are empty strings. */
export type CompanyForm = Record<keyof CompanyTexts, string>;

export interface TenantCompanyProfile extends CompanyTexts {
  active: boolean;
  logo_url: string | null;
  /** Counts as on when absent. */
  order_from_chat_enabled?: boolean;
  /** Counts as off when absent. */
  orderless_messaging_enabled?: boolean;
}

const COMPANY_PROFILE = '/api/v1/company-profile/';
/** The inbox and the settings page read the same record. */
export const COMPANY_PROFILE_KEY = ['company-profile'];

const change = (fields: Partial<TenantCompanyProfile>) =>
  patch<TenantCompanyProfile>(COMPANY_PROFILE, fields);

export const getCompanyProfile = () => get<TenantCompanyProfile>(COMPANY_PROFILE);
/** Empty strings are stored as null. */
export const updateCompanyProfile = (texts: Partial<CompanyTexts>) =>
  change(Object.fromEntries(Object.entries(texts).map(([field, text]) => [field, text?.trim() || null])));
export const setCompanyActive = (active: boolean) => change({ active });
export const setOrderFromChatEnabled = (enabled: boolean) => change({ order_from_chat_enabled: enabled });
export const setOrderlessMessagingEnabled = (enabled: boolean) =>
  change({ orderless_messaging_enabled: enabled });

export function uploadCompanyLogo(file: File) {
  const form = new FormData();
  form.append('file', file);
  return post<TenantCompanyProfile>(`${COMPANY_PROFILE}logo/`, form);
}

export const companyForm = (company: TenantCompanyProfile) =>
  Object.fromEntries(COMPANY_TEXTS.map((name) => [name, company[name] ?? ''])) as CompanyForm;

export const companyProfileQuery = () =>
  queryOptions({ queryKey: ['settings', 'companyProfile'], queryFn: getCompanyProfile });

/** The layout shows the company's name and logo, too. */
const touchedByProfile = () => [['settings', 'companyProfile'], COMPANY_PROFILE_KEY, ['me']];

export const companyChanges = {
  update: defineChange({
    async send({ opened, edited }: Omit<Edit<CompanyForm>, 'id'>) {
      const now = companyForm(await getCompanyProfile());
      return updateCompanyProfile(changesOf(now, mergeEdit(opened, edited, now)));
    },
    invalidates: touchedByProfile,
    retry: 'idempotent',
  }),
  setActive: defineChange({ send: setCompanyActive, invalidates: touchedByProfile, retry: 'idempotent' }),
  uploadLogo: defineChange({ send: uploadCompanyLogo, invalidates: touchedByProfile, retry: 'idempotent' }),
};

/** Shown if there is no logo: the first letters of the first and the last word. */
export function companyInitials(name: string): string {
  const words = name.split(/\s+/).filter(Boolean);
  const ends = words.length > 1 ? [words[0], words.at(-1)] : words;
  return ends.map((word) => word?.[0]?.toUpperCase()).join('') || 'C';
}

export const COMPANY_TIMEZONES = [
  'Asia/Dhaka',
  'Asia/Kolkata',
  'Asia/Dubai',
  'Asia/Singapore',
  'Asia/Karachi',
  'Asia/Riyadh',
  'Europe/London',
  'Europe/Berlin',
  'America/New_York',
  'America/Chicago',
  'America/Los_Angeles',
  'Australia/Sydney',
  'UTC',
];
