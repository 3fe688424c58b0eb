/*
 * Trades a handoff code for ERP tokens. The code gives a person's id, the id an account, and the
 * account the claims for a new login. A missing account is refused before the login is opened.
 */
import { z } from 'zod';
import { handoffs } from '../core/handoffs';
import { logins } from '../core/logins';
import { notFound } from '../core/refusal';
import { accounts } from '../people';
import { erp } from '../services';

/** Entering the ERP. */
export default [
  erp.open.post('/gateway/sso/consume', { body: { code: z.string() } }, ({ store, request, body }) => {
    const { personId } = store.get(handoffs).redeem(body.code, 'erp');
    const person = store.get(accounts).find(({ id }) => id === personId);
    if (!person) throw notFound('Account');
    const claims = { account_id: person.id, name: person.full_name, tenant_schema: 'demo' };
    const tokens = store.get(logins).open('erp', claims, request);
    return { access: tokens.access_token, refresh: tokens.refresh_token };
  }),
];
