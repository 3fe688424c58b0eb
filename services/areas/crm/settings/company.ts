import { z } from 'zod';
import { notFound, Refusal } from '../../../core/refusal';
import { hasSamples, type Store, table } from '../../../core/store';
import { email } from '../../../crm/fields';
import { type Company, companies } from '../../../people';
import { crm } from '../../../services';

/** Company profile. The name is stored with the platform, which all products read it from. */

const profiles = table((company) => ({
  legal_name: hasSamples(company) ? 'Sundarban Honey House Ltd.' : null,
  reg_no: hasSamples(company) ? 'C-148233/2021' : null,
  tin: null as string | null,
  bin_vat: null as string | null,
  timezone: 'Asia/Dhaka' as string | null,
  email: hasSamples(company) ? 'office@honey.example' : null,
  mobile: hasSamples(company) ? '01711000900' : null,
  address: hasSamples(company) ? 'House 14, Road 27, Dhanmondi, Dhaka' : null,
  active: true,
  order_from_chat_enabled: true,
  orderless_messaging_enabled: false,
}));

/** Uploaded logos, the latest last. */
const logos = table((): File[] => []);
const MAX_LOGO_BYTES = 2 * 1024 * 1024;

export const companyProfile = (company: Store) => company.get(profiles);

function ownCompany(store: Store, company: Store): Company {
  const own = store.get(companies).find(({ tenant_id }) => tenant_id === company.tenantId);
  if (!own) throw new Refusal(404, 'Company not found', 'not_found');
  return own;
}

function profileJson(store: Store, company: Store) {
  const { name, logo_url } = ownCompany(store, company);
  return { name: name || null, logo_url: logo_url || null, ...companyProfile(company) };
}

const words = z.string().trim().min(1).nullable().optional();

export default [
  crm.get('/api/v1/company-profile/', {}, ({ store, company }) => profileJson(store, company)),

  crm.patch(
    '/api/v1/company-profile/',
    {
      permission: 'feature.company_profile.manage',
      body: {
        name: words,
        legal_name: words,
        reg_no: words,
        tin: words,
        bin_vat: words,
        timezone: words,
        email: email.nullable().optional(),
        mobile: words,
        address: words,
        active: z.boolean().optional(),
        order_from_chat_enabled: z.boolean().optional(),
        orderless_messaging_enabled: z.boolean().optional(),
      },
    },
    ({ store, company, body: { name, ...fields } }) => {
      if (name !== undefined) ownCompany(store, company).name = name ?? '';
      Object.assign(companyProfile(company), fields);
      return profileJson(store, company);
    },
  ),

  crm.post(
    '/api/v1/company-profile/logo/',
    { permission: 'feature.company_profile.manage', form: true, body: { file: z.instanceof(File) } },
    ({ store, company, body: { file } }) => {
      if (!['image/png', 'image/jpeg', 'image/webp'].includes(file.type)) {
        throw new Refusal(400, 'A logo is a PNG, JPEG or WebP picture.', 'invalid_file');
      }
      if (file.size > MAX_LOGO_BYTES) throw new Refusal(400, 'The logo is larger than 2 MB.', 'invalid_file');
      const count = company.get(logos).push(file);
      ownCompany(store, company).logo_url = `/media/company-logos/${company.tenantId}/${count}`;
      return profileJson(store, company);
    },
  ),
  crm.open.get('/media/company-logos/:company/:id', {}, ({ store, params, id }) => {
    const logo = store.company(Number(params.company)).get(logos)[id - 1];
    if (!logo) throw notFound('Logo');
    return new Response(logo, { headers: { 'Content-Type': logo.type, 'Cache-Control': 'max-age=3600' } });
  }),
];
