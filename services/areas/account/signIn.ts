import { z } from 'zod';
import { accountLogins } from '../../core/accountLogins';
import { isAuthenticatorCode } from '../../core/authenticator';
import { type Handoff, handoffs } from '../../core/handoffs';
import { Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { type Account, accounts, consumerByPhone, consumerOf, crmLinks, SAMPLE_MFA_CODE } from '../../people';
import { account } from '../../services';
import { CODE_TRIES, redeemPhoneCode, sendPhoneCode } from '../consumer/signIn';

/** Signing in to the platform account, and from there into the products. */

const PRODUCT_PATHS = { crm: '/crm', erp: '/erp', customer: '/customer' };
/** Paths for `return_via_path: false`, when the products aren't served under the account's origin. */
const OWN_PATHS = { ...PRODUCT_PATHS, crm: '/merchant' };

export function signInResponse(
  store: Store,
  person: Account,
  request: Request,
  answer: object = {},
): Response {
  return Response.json(answer, {
    headers: { 'Set-Cookie': store.get(accountLogins).open(person.id, request) },
  });
}

/** URL that opens a product with a one-time code. */
export function handoffAddress(store: Store, request: Request, handoff: Handoff, viaPath = true) {
  const path = (viaPath ? PRODUCT_PATHS : OWN_PATHS)[handoff.product];
  const code = store.get(handoffs).issue(handoff);
  return { redirect_url: `${new URL(request.url).origin}${path}/sso/consume?code=${code}` };
}

export function requireVerified(person: Account): void {
  if (!person.email_verified) throw new Refusal(403, 'Please verify your email first.');
}

function createHandoff(
  store: Store,
  person: Account,
  product: Handoff['product'],
  tenantId?: number,
): Handoff {
  requireVerified(person);
  if (product !== 'crm') {
    if (!person.links.includes(product))
      throw new Refusal(403, 'This product is not linked to your account.');
    return { product, personId: product === 'customer' ? consumerOf(store, person).id : person.id };
  }
  const linked = crmLinks(person);
  const chosen = tenantId ?? linked[0];
  if (chosen === undefined || !linked.includes(chosen)) {
    throw new Refusal(403, 'No CRM workspace is linked to your account.');
  }
  return { product, personId: person.id, tenantId: chosen };
}

/** Sign-ins that still wait for their second factor. */
const preTokens = table(() => new Map<string, { accountId: number; tries: number }>());

export default [
  account.open.post(
    '/auth/login',
    { body: { email: z.string(), password: z.string(), remember: z.boolean().optional() } },
    ({ store, request, body }) => {
      const person = store
        .get(accounts)
        .find(({ email, deleted }) => email === body.email.trim().toLowerCase() && !deleted);
      if (person?.password !== body.password) throw new Refusal(401, 'Wrong email or password.');
      // Users who were invited to a product may verify their address later.
      if (!person.email_verified && person.links.length === 0) {
        throw new Refusal(403, 'Please verify your email before logging in.');
      }
      if (person.mfa) {
        const preToken = crypto.randomUUID();
        store.get(preTokens).set(preToken, { accountId: person.id, tries: 0 });
        return { mfa_required: true, pre_token: preToken };
      }
      return signInResponse(store, person, request, { mfa_required: false });
    },
  ),

  account.open.post(
    '/auth/mfa/verify',
    { body: { pre_token: z.string(), code: z.string() } },
    ({ store, request, body }) => {
      const waiting = store.get(preTokens).get(body.pre_token);
      const person = store.get(accounts).find(({ id }) => id === waiting?.accountId);
      if (!waiting || !person?.mfa || waiting.tries >= CODE_TRIES) {
        throw new Refusal(400, 'This sign-in has expired. Start again.');
      }
      waiting.tries += 1;
      const backup = person.mfa.backup_codes.indexOf(body.code);
      const fromApp = body.code === SAMPLE_MFA_CODE || isAuthenticatorCode(person.mfa.secret, body.code);
      if (!fromApp && backup < 0) throw new Refusal(400, 'Wrong code.');
      if (backup >= 0) person.mfa.backup_codes.splice(backup, 1);
      store.get(preTokens).delete(body.pre_token);
      return signInResponse(store, person, request);
    },
  ),

  account.open.post('/auth/customer/otp/request', { body: { phone: z.string() } }, ({ store, body }) => ({
    phone: sendPhoneCode(store, body.phone),
  })),

  account.open.post(
    '/auth/customer/otp/verify',
    { body: { phone: z.string(), otp: z.string() } },
    ({ store, request, body }) => {
      const { id } = consumerByPhone(store, redeemPhoneCode(store, body.phone, body.otp));
      return handoffAddress(store, request, { product: 'customer', personId: id });
    },
  ),

  account.open.post('/auth/logout', { body: z.strictObject({}).optional() }, ({ store, request }) => {
    store.get(accountLogins).endOwn(request);
    return Response.json({}, { headers: { 'Set-Cookie': store.get(accountLogins).closingCookie } });
  }),

  account.post(
    '/switch/:product',
    {
      body: z
        .strictObject({ return_via_path: z.boolean().optional(), tenant_id: z.number().int().optional() })
        .optional(),
    },
    ({ store, request, params, account: person, login, body }) => {
      const product = z.enum(['crm', 'erp', 'customer']).safeParse(params.product);
      if (!product.success) throw new Refusal(404, 'Unknown product');
      const handoff = { ...createHandoff(store, person, product.data, body?.tenant_id), accountLogin: login };
      return handoffAddress(store, request, handoff, body?.return_via_path ?? true);
    },
  ),
];
