import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';

export interface Company {
  id: number;
  name: string;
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
  /** Settings of the different areas. */
  settings: Record<string, unknown>;
}

/** A tenant's companies. */
export const companies = table((): Company[] => []);

export function addCompany(tenant: Store, name: string, more: Partial<Company> = {}): Company {
  // Company ids are unique across tenants, so that data stored in a browser never matches another tenant's company.
  const id = tenant.platform?.next('erp-company') ?? tenant.next('company');
  const company: Company = {
    id,
    name,
    logo_url: null,
    active: true,
    base_currency: 'BDT',
    timezone: 'Asia/Dhaka',
    legal_name: null,
    reg_no: null,
    tin: null,
    bin_vat: null,
    address: null,
    email: null,
    mobile: null,
    settings: {},
    ...more,
  };
  tenant.get(companies).push(company);
  return company;
}

export function companyOf(tenant: Store, companyId: number): Company {
  const company = tenant.get(companies).find(({ id }) => id === companyId);
  if (!company) throw notFound('Company');
  return company;
}

/** The name of the company whose books these are. */
export const ownCompanyName = (books: Store): string =>
  companyOf(books.platform as Store, books.tenantId).name;
