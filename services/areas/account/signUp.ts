import { z } from 'zod';
import { today } from '../../../common/values/days';
import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { personOf } from '../../erp/people';
import { createTenant } from '../../erp/tenants';
import { type Account, accounts, companies, members, setEmployer } from '../../people';
import { account } from '../../services';
import { mobileNumber } from '../consumer/signIn';
import { companyProfile } from '../crm/settings/company';
import { requireStrongPassword } from './passwords';
import { handoffAddress, requireVerified } from './signIn';
import { mailVerification, parseEmail, requireFreeAddress } from './verification';

/** Sign-up, which also creates the first workspace of the chosen product. */

const words = z.string().trim().min(1);

const workspace = {
  full_name: words,
  business_name: words,
  phone: words.optional(),
  address: words.optional(),
  country: words.optional(),
};
type Workspace = z.output<z.ZodObject<typeof workspace>>;

/** Creates a company that the account owns. */
function openCompany(store: Store, person: Account, { full_name, business_name, phone, address }: Workspace) {
  const known = store.get(companies);
  const tenantId = Math.max(...known.map(({ tenant_id }) => tenant_id)) + 1;
  known.push({ tenant_id: tenantId, name: business_name, code: '', store_url: '', logo_url: '' });
  const company = store.company(tenantId);
  Object.assign(companyProfile(company), { address: address ?? null, mobile: phone ?? null });
  const owner = setEmployer(company, {
    user_id: 1,
    account_id: person.id,
    full_name,
    email: person.email,
    role: 'owner',
    avatar_url: '',
    contact_number: phone ?? person.phone,
    about: '',
    gender: '',
    designation: 'Owner',
    department: '',
    joining_date: today(),
  });
  company.get(members).push(owner);
  return tenantId;
}

export default [
  account.open.post(
    '/auth/signup',
    {
      body: {
        email: z.string(),
        password: z.string(),
        product: z.enum(['erp', 'crm']).optional(),
        business_name: words.optional(),
        full_name: words,
        phone: words,
      },
    },
    ({ store, body }) => {
      const email = parseEmail(body.email);
      if (body.product && !body.business_name) throw new Refusal(400, 'Company name is required.');
      requireFreeAddress(store, email);
      requireStrongPassword(body.password, 8);
      const known = store.get(accounts);
      const person: Account = {
        ...body,
        id: Math.max(...known.map(({ id }) => id)) + 1,
        email,
        phone: mobileNumber(body.phone),
        email_verified: false,
        must_change_password: false,
        mfa: null,
        recovery_email: null,
        is_platform_staff: false,
        hidden_products: [],
        links: [],
      };
      known.push(person);
      mailVerification(store, person);
      return { verification_email_sent: true };
    },
  ),

  account.post('/provision/crm', { body: workspace }, ({ store, request, account: person, login, body }) => {
    requireVerified(person);
    const tenantId = openCompany(store, person, body);
    person.business_name ??= body.business_name;
    person.links.push({ crm: tenantId });
    return handoffAddress(store, request, {
      product: 'crm',
      personId: person.id,
      tenantId,
      accountLogin: login,
    });
  }),

  account.post('/provision/erp', { body: workspace }, ({ store, request, account: person, login, body }) => {
    requireVerified(person);
    createTenant(store, personOf(store, person), body.business_name);
    person.business_name ??= body.business_name;
    if (!person.links.includes('erp')) person.links.push('erp');
    return handoffAddress(store, request, { product: 'erp', personId: person.id, accountLogin: login });
  }),
];
