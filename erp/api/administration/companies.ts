import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import type { Edit } from '../../../common/office/calls/mergeEdit';
import { buildQuery, zeroWhenOff } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { changedFields } from '../changedFields';
import { withCompanyId } from '../company';
import { getFile } from '../files';
import { get, patch, post } from '../request';

/** The companies of the business, and their branches. */

export interface CompanySettings {
  bkash_number?: string | null;
  nagad_number?: string | null;
  ar_writeoff_threshold?: string | null;
  ar_credit_check?: boolean | string | null;
  vendor_wht_tax_code?: string | null;
  industry_pack?: string | null;
  [name: string]: unknown;
}
export interface Company {
  id: number;
  name: string;
  /** An `http` or `data:` URL, or any other text if the logo has to be downloaded from the service. */
  logo_url: string | null;
  active: boolean;
  base_currency: string;
  timezone: string;
  legal_name: string | null;
  reg_no: string | null;
  tin: string | null;
  bin_vat: string | null;
  address: string | null;
  email: string | null;
  mobile: string | null;
  can_manage: boolean;
  settings: CompanySettings;
}
export interface Branch {
  id: number;
  name: string;
  code: string;
  active: boolean;
}

/** With `activeOnly` false, inactive companies are included. */
export const listCompanies = (activeOnly = true) =>
  get<{ results: Company[] }>(`/org/companies?active=${activeOnly ? 1 : 0}`).then(({ results }) => results);
export const getCompany = (id: number) => get<Company>(`/org/companies/${id}`);
export const getCompanyLogo = (id: number) =>
  getFile(`/org/companies/${id}/logo`, { fallbackName: 'logo' }).then(({ blob }) => blob);
export const listBranches = (companyId: number, activeOnly = true) =>
  get<{ results: Branch[] }>(
    `/org/companies/${companyId}/branches${buildQuery({ active: zeroWhenOff(activeOnly) })}`,
  ).then(({ results }) => results);

export const companyQueries = {
  active: () =>
    queryOptions({
      queryKey: ['companies'],
      queryFn: () => listCompanies(),
      staleTime: 5 * 60_000,
      retry: false,
      // The layout that renders after a failure uses this query too: no second request on its mount.
      retryOnMount: false,
    }),
  all: () =>
    queryOptions({ queryKey: ['companies', 'all'], queryFn: () => listCompanies(false), retry: false }),
  detail: (id: number) => queryOptions({ queryKey: ['company', id], queryFn: () => getCompany(id) }),
  logo: (id: number) =>
    queryOptions({ queryKey: ['company', id, 'logo'], queryFn: () => getCompanyLogo(id), retry: false }),
  branches: (companyId: number, activeOnly = true) =>
    queryOptions({
      queryKey: ['branches', companyId, activeOnly],
      queryFn: () => listBranches(companyId, activeOnly),
      retry: false,
    }),
};

type CompanyFields = Omit<Company, 'id' | 'logo_url' | 'base_currency' | 'can_manage' | 'settings'>;
const touchedByCompany = ({ id }: { id: number }) => [['companies'], ['company', id]];

export const companyChanges = {
  createCompany: defineChange({
    send: (company: Pick<Company, 'name' | 'base_currency' | 'timezone'>) =>
      post<Company>('/org/companies', { ...company, company_id: withCompanyId().company_id ?? 0 }),
    invalidates: () => [['companies']],
    retry: newIn(() => listCompanies(), containsValues),
  }),
  updateCompany: defineChange({
    send: async ({ id, ...edit }: Edit<Partial<CompanyFields>>): Promise<unknown> =>
      patch(`/org/companies/${id}`, await changedFields(edit, () => getCompany(id))),
    invalidates: touchedByCompany,
    retry: 'idempotent',
  }),
  updateSettings: defineChange({
    async send({ id, ...edit }: Edit<CompanySettings>): Promise<unknown> {
      const settings = await changedFields(edit, async () => (await getCompany(id)).settings);
      return patch(`/org/companies/${id}`, { settings });
    },
    invalidates: touchedByCompany,
    retry: 'idempotent',
  }),
  uploadCompanyLogo: defineChange({
    send({ id, file }: { id: number; file: File }): Promise<unknown> {
      const form = new FormData();
      form.set('file', file);
      return post(`/org/companies/${id}/logo`, form);
    },
    invalidates: touchedByCompany,
    retry: 'idempotent',
  }),
  createBranch: defineChange({
    send: ({ companyId, ...branch }: { companyId: number; name: string; code: string }): Promise<unknown> =>
      post(`/org/companies/${companyId}/branches`, branch),
    invalidates: ({ companyId }) => [['branches', companyId]],
    retry: newIn(({ companyId }) => listBranches(companyId), containsValues),
  }),
  updateBranch: defineChange({
    send: ({ id, active }: { id: number; active: boolean }): Promise<unknown> =>
      patch(`/org/branches/${id}`, { active }),
    invalidates: () => [['branches']],
    retry: 'idempotent',
  }),
};
