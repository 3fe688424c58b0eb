import { z } from 'zod';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { branches } from '../../erp/branches';
import { addCompany, type Company, companies, companyOf } from '../../erp/companies';
import { badFields, requireEmail } from '../../erp/refusals';
import { requireRoleInCompany, type User, userHasErpPermission } from '../../erp/tenants';
import { erp } from '../../services';

/** The companies of a tenant, their logos and branches. */

const activeQuery = { active: z.enum(['0', '1']).optional() };
const nonEmptyText = z.string().trim().min(1);
const optional = z.string().min(1).nullable().optional();

const companyRecord = (user: User, company: Company) => ({
  ...company,
  can_manage: userHasErpPermission(user, 'company.manage'),
});

/** Uploaded logos, by company. */
const logos = table(() => new Map<number, Blob>());

function drawLogo({ name }: Company): Response {
  const letter = name.slice(0, 1).replace(/[&<]/, '');
  const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><rect width="64" height="64" rx="12" fill="#0e7f93"/><text x="32" y="44" font-family="sans-serif" font-size="34" font-weight="700" fill="#fff" text-anchor="middle">${letter}</text></svg>`;
  return new Response(drawing, { headers: { 'Content-Type': 'image/svg+xml' } });
}

const mayEnter = (user: User, { id }: Company) => {
  try {
    requireRoleInCompany(user, id);
    return true;
  } catch {
    return false;
  }
};

function requireTimezone(timezone: string | null | undefined): void {
  try {
    new Intl.DateTimeFormat('en', { timeZone: timezone ?? undefined });
  } catch {
    throw badFields({ timezone: 'This time zone does not exist.' });
  }
}

const branchOf = (tenant: Store, id: number) => {
  const branch = tenant.get(branches).find((one) => one.id === id);
  if (!branch) throw notFound('Branch');
  return branch;
};

export default [
  erp.get('/org/companies', { query: activeQuery }, ({ tenant, user, query }) => ({
    results: tenant.store
      .get(companies)
      .filter((company) => mayEnter(user, company) && (query.active === '0' || company.active))
      .map((company) => companyRecord(user, company)),
  })),

  erp.get('/org/companies/:id', {}, ({ tenant, user, id }) => {
    requireRoleInCompany(user, id);
    return companyRecord(user, companyOf(tenant.store, id));
  }),

  erp.post(
    '/org/companies',
    {
      permission: 'company.manage',
      body: {
        company_id: z.number().int(),
        name: nonEmptyText,
        base_currency: nonEmptyText,
        timezone: nonEmptyText,
      },
    },
    ({ tenant, user, body: { company_id: _, name, ...more } }) => {
      requireTimezone(more.timezone);
      if (tenant.store.get(companies).some((one) => one.name === name)) {
        throw badFields({ name: 'There is a company of this name already.' });
      }
      const company = addCompany(tenant.store, name, more);
      if (!user.is_owner) user.roles.push({ company_id: company.id, role_id: 1 });
      else
        for (const one of tenant.users)
          if (one.is_owner) one.roles.push({ company_id: company.id, role_id: 1 });
      return companyRecord(user, company);
    },
  ),

  erp.patch(
    '/org/companies/:id',
    {
      permission: 'company.manage',
      body: {
        name: nonEmptyText.optional(),
        legal_name: optional,
        reg_no: optional,
        tin: optional,
        bin_vat: optional,
        timezone: optional,
        address: optional,
        email: optional,
        mobile: optional,
        active: z.boolean().optional(),
        settings: z.record(z.string(), z.unknown()).optional(),
      },
    },
    ({ tenant, user, id, body: { settings, ...fields } }) => {
      const company = companyOf(tenant.store, id);
      if (fields.timezone) requireTimezone(fields.timezone);
      requireEmail(fields.email);
      Object.assign(company, fields);
      Object.assign(company.settings, settings);
      return companyRecord(user, company);
    },
  ),

  erp.get('/org/companies/:id/logo', {}, ({ tenant, user, id }) => {
    requireRoleInCompany(user, id);
    const company = companyOf(tenant.store, id);
    const uploaded = tenant.store.get(logos).get(id);
    if (uploaded) return new Response(uploaded, { headers: { 'Content-Type': uploaded.type } });
    if (!company.logo_url) throw notFound('Logo');
    return drawLogo(company);
  }),

  erp.post(
    '/org/companies/:id/logo',
    { permission: 'company.manage', form: true, body: { file: z.instanceof(File) } },
    ({ tenant, id, body: { file } }) => {
      const company = companyOf(tenant.store, id);
      if (!/^image\/(png|jpeg|webp|gif)$/.test(file.type))
        throw new Refusal(400, 'Only image files are allowed');
      tenant.store.get(logos).set(id, file);
      // A new URL for each upload, so that browsers don't show the cached old logo.
      company.logo_url = `logos/${id}-${tenant.store.next('logo')}`;
    },
  ),

  erp.get('/org/companies/:id/branches', { query: activeQuery }, ({ tenant, user, id, query }) => {
    requireRoleInCompany(user, id);
    const results = tenant.store
      .get(branches)
      .filter(({ company_id, active }) => company_id === id && (query.active === '0' || active));
    return { results };
  }),

  erp.post(
    '/org/companies/:id/branches',
    { permission: 'company.manage', body: { name: nonEmptyText, code: z.string() } },
    ({ tenant, id, body }) => {
      const branch = {
        id: tenant.store.next('branch'),
        company_id: companyOf(tenant.store, id).id,
        active: true,
        ...body,
      };
      tenant.store.get(branches).push(branch);
      return branch;
    },
  ),

  erp.patch(
    '/org/branches/:id',
    { permission: 'company.manage', body: { active: z.boolean() } },
    ({ tenant, id, body }) => Object.assign(branchOf(tenant.store, id), body),
  ),
];
