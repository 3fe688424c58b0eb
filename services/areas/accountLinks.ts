import { z } from 'zod';
import type { Store } from '../core/store';
import { type Account, companies, crmLinks, members } from '../people';
import { account } from '../services';

/** Which products a platform account opens, and which it could link. */

/** The staff records of an account that no workspace link covers yet. */
function crmMatches(store: Store, person: Account) {
  return store
    .get(companies)
    .filter(({ tenant_id }) => !crmLinks(person).includes(tenant_id))
    .flatMap(({ tenant_id, name, code }) =>
      store
        .company(tenant_id)
        .get(members)
        .filter(({ email }) => email === person.email)
        .map(({ user_id, full_name, role }) => ({
          tenant_id,
          company_name: name,
          tenant_code: code,
          crm_user_id: user_id,
          full_name,
          role,
          status: 'active',
        })),
    );
}

function suggestions(store: Store, person: Account) {
  const links = crmLinks(person).flatMap((tenantId) =>
    store
      .get(companies)
      .filter(({ tenant_id }) => tenant_id === tenantId)
      .map(({ tenant_id, name, code }) => ({ tenant_id, company_name: name, tenant_code: code })),
  );
  const matches = crmMatches(store, person);
  const linked = (product: 'erp' | 'customer' | 'tessel') => person.links.includes(product);
  return {
    account_id: person.id,
    email: person.email,
    full_name: person.full_name,
    phone: person.phone,
    email_verified: person.email_verified,
    must_change_password: person.must_change_password,
    mfa_enabled: person.mfa !== null,
    recovery_email: person.recovery_email,
    is_platform_staff: person.is_platform_staff,
    hidden_products: person.hidden_products,
    erp: { linked: linked('erp'), badge: 'paid' },
    crm: { linked: links.length > 0, available: true, links, matches, badge: 'paid' },
    customer: { linked: linked('customer'), available: true, badge: 'free' },
    tessel: { linked: linked('tessel'), available: true, badge: 'free' },
    modules: [],
  };
}

export default [
  account.get('/link/suggestions', {}, ({ store, account: person }) => suggestions(store, person)),

  account.post(
    '/link/hidden',
    { body: { product: z.string(), hidden: z.boolean() } },
    ({ account: person, body }) => {
      const others = person.hidden_products.filter((product) => product !== body.product);
      person.hidden_products = body.hidden ? [...others, body.product] : others;
      return { hidden_products: person.hidden_products };
    },
  ),

  account.post('/link/erp/confirm', {}, ({ account: person }) => {
    if (!person.links.includes('erp')) person.links.push('erp');
    return {};
  }),
];
