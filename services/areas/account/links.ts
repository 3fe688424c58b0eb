/*
 * Shows which products an account is linked to or could be linked to, and adds or removes those
 * links. The suggestions look for traces of the person elsewhere: e-mail address for ERP and CRM,
 * phone number for the customer app. The confirm routes for ERP and CRM run the same lookup again
 * before they add a link, so a suggestion shown earlier isn't enough by itself. The customer link
 * needs a code sent to the phone first. Links live in one array on the account, which mixes plain
 * product names with objects for CRM workspaces and modules.
 */
import { z } from 'zod';
import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { personByEmail } from '../../erp/people';
import { tenantsOf } from '../../erp/tenants';
import { type Account, companies, consumerOf, consumers, crmLinks, members } from '../../people';
import { account } from '../../services';
import { redeemPhoneCode, sendPhoneCode } from '../consumer/signIn';
import { productBadges } from './badges';
import { moduleListings } from './modules';

/** Products that are linked to a platform account, and products that could be. */

/** Staff records with the account's e-mail address in companies that aren't linked to it yet. */
const crmMatches = (store: Store, person: Account) =>
  store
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

/** Whether any business has given this person access to its books. */
function hasErpLogin(store: Store, { email }: Account): boolean {
  const person = personByEmail(store, email);
  // A person record without any tenant doesn't count, as there would be no books to open.
  return person !== undefined && tenantsOf(store, person).length > 0;
}

/**
 * Goes by a consumer record with the same phone number that isn't deleted, not by the orders
 * themselves.
 */
const hasOrders = (store: Store, person: Account) =>
  store.get(consumers).some(({ phone, deleted }) => phone === person.phone && !deleted);

function suggestions(store: Store, person: Account) {
  // Follows the order of the links. A linked workspace whose company record is gone drops out, and
  // the linked flag for CRM below then depends on the ones that remain.
  const links = crmLinks(person).flatMap((tenantId) =>
    store
      .get(companies)
      .filter(({ tenant_id }) => tenant_id === tenantId)
      .map(({ tenant_id, name, code }) => ({ tenant_id, company_name: name, tenant_code: code })),
  );
  const badges = store.get(productBadges);
  // A suggestion is an empty object when something was found and isn't linked yet, otherwise null.
  // Once linked, it is null even if the match still exists. Tessel passes false, so it is never
  // suggested.
  const product = (code: 'erp' | 'customer' | 'tessel', found: boolean) => {
    const linked = person.links.includes(code);
    return { linked, available: true, suggestion: !linked && found ? {} : null, badge: badges.get(code) };
  };
  return {
    account_id: person.id,
    email: person.email,
    full_name: person.full_name,
    business_name: person.business_name,
    phone: person.phone,
    email_verified: person.email_verified,
    must_change_password: person.must_change_password,
    mfa_enabled: person.mfa !== null,
    recovery_email: person.recovery_email,
    recovery_email_verified: person.recovery_email_verified ?? false,
    is_platform_staff: person.is_platform_staff,
    hidden_products: person.hidden_products,
    erp: product('erp', hasErpLogin(store, person)),
    crm: {
      linked: links.length > 0,
      available: true,
      links,
      matches: crmMatches(store, person),
      badge: badges.get('crm'),
    },
    customer: product('customer', hasOrders(store, person)),
    tessel: product('tessel', false),
    modules: moduleListings(store, person),
  };
}

const tenant = { tenant_id: z.number().int() };

export default [
  account.get('/link/suggestions', {}, ({ store, account: person }) => suggestions(store, person)),

  account.post(
    '/link/hidden',
    { body: { product: z.string(), hidden: z.boolean() } },
    ({ account: person, body }) => {
      // Removes the product before adding it again, so it can't be listed twice. With erp and crm
      // hidden, hiding erp again gives crm, erp; showing it gives crm.
      const others = person.hidden_products.filter((product) => product !== body.product);
      person.hidden_products = body.hidden ? [...others, body.product] : others;
      return { hidden_products: person.hidden_products };
    },
  ),

  account.post('/link/erp/confirm', {}, ({ store, account: person }) => {
    // Checked before the lookup, so repeating the request succeeds even if the ERP login has since
    // been removed.
    if (person.links.includes('erp')) return {};
    if (!hasErpLogin(store, person)) throw new Refusal(404, 'No ERP account was found for your email.');
    person.links.push('erp');
    return {};
  }),

  account.post('/link/crm/confirm', { body: tenant }, ({ store, account: person, body }) => {
    // The matches leave out workspaces that are already linked. Confirming the same one twice is
    // therefore refused here, which also keeps a second link from being added.
    if (!crmMatches(store, person).some(({ tenant_id }) => tenant_id === body.tenant_id)) {
      throw new Refusal(404, 'No CRM user was found for your email in this workspace.');
    }
    person.links.push({ crm: body.tenant_id });
    return {};
  }),

  account.post('/link/crm/unlink', { body: tenant }, ({ account: person, body }) => {
    if (!crmLinks(person).includes(body.tenant_id)) throw new Refusal(404, 'This workspace is not linked.');
    // Keeps plain names, module links and links to other workspaces. The typeof test must come
    // first, because the in operator throws on a string.
    person.links = person.links.filter(
      (link) => typeof link !== 'object' || !('crm' in link) || link.crm !== body.tenant_id,
    );
    return {};
  }),

  account.post('/link/customer/request-otp', {}, ({ store, account: person }) => {
    // Stands before the sending, so no code goes out to a number that has no customer record.
    if (!hasOrders(store, person)) throw new Refusal(404, 'No orders were found for your phone number.');
    sendPhoneCode(store, person.phone);
    return {};
  }),

  account.post(
    '/link/customer/confirm',
    { body: { otp: z.string() } },
    ({ store, account: person, body }) => {
      // Must come before the link is added. Its result isn't used, so a wrong code can stop the
      // linking just by throwing.
      redeemPhoneCode(store, person.phone, body.otp);
      if (!person.links.includes('customer')) person.links.push('customer');
      consumerOf(store, person);
      return {};
    },
  ),

  account.post('/link/tessel/confirm', {}, ({ account: person }) => {
    // Needs no matching record, and repeating it adds no second entry.
    if (!person.links.includes('tessel')) person.links.push('tessel');
    return {};
  }),
];
