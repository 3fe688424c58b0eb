import { randomInt, randomUUID } from 'node:crypto';
import { z } from 'zod';
import { isAuthenticatorCode } from '../../core/authenticator';
import { handoffs } from '../../core/handoffs';
import { logins } from '../../core/logins';
import { outbox } from '../../core/outbox';
import { notFound, Refusal } from '../../core/refusal';
import { table } from '../../core/store';
import { requireActiveTenant, signInToErp } from '../../erp/callers';
import { type Person, personByEmail, personOf } from '../../erp/people';
import { accounts, SAMPLE_MFA_CODE } from '../../people';
import { erp } from '../../services';

/** Sign-in to the ERP: by hand-off from the hub, or with a password, second factor and password reset of its own. */

/** Limited, because six digits can be guessed by brute force. */
const CODE_TRIES = 5;

/** Sign-ins that wait for their second factor, by token. */
const pending = table(() => new Map<string, { person: Person; attempts: number }>());
/** Password reset codes, by person. */
const resets = table(() => new Map<Person, { code: string; attempts: number }>());

export function acceptsCode({ second_factor }: Person, code: string): boolean {
  if (!second_factor) return false;
  if (code === SAMPLE_MFA_CODE || isAuthenticatorCode(second_factor.secret, code)) return true;
  const backup = second_factor.backup_codes.indexOf(code);
  if (backup < 0) return false;
  second_factor.backup_codes.splice(backup, 1);
  return true;
}

export function requirePassword(password: string): void {
  if (password.trim().length < 4) throw new Refusal(400, 'Password must be at least 4 characters');
}

/** Every second refresh keeps the refresh token, because clients have to handle both cases. */
const refreshes = table(() => ({ count: 0 }));

export default [
  erp.open.post('/gateway/sso/consume', { body: { code: z.string() } }, ({ store, request, body }) => {
    const { personId, accountLogin } = store.get(handoffs).redeem(body.code, 'erp');
    const account = store.get(accounts).find(({ id, deleted }) => id === personId && !deleted);
    if (!account) throw notFound('Account');
    return signInToErp(store, request, personOf(store, account), accountLogin);
  }),

  erp.open.post(
    '/gateway/login-password',
    { body: { email: z.string(), password: z.string() } },
    ({ store, request, body }) => {
      const person = personByEmail(store, body.email);
      if (person?.password !== body.password) throw new Refusal(401, 'Wrong email or password.');
      requireActiveTenant(store, person);
      if (!person.second_factor) return signInToErp(store, request, person);
      const pending_token = randomUUID();
      store.get(pending).set(pending_token, { person, attempts: 0 });
      return { requires_2fa: true, pending_token };
    },
  ),

  erp.open.post(
    '/gateway/2fa/verify',
    { body: { pending_token: z.string(), code: z.string() } },
    ({ store, request, body }) => {
      const waiting = store.get(pending).get(body.pending_token);
      if (!waiting || waiting.attempts >= CODE_TRIES) {
        throw new Refusal(401, 'This sign-in has expired. Start again.');
      }
      waiting.attempts += 1;
      const { person } = waiting;
      if (!acceptsCode(person, body.code)) throw new Refusal(401, 'Wrong code.');
      store.get(pending).delete(body.pending_token);
      return signInToErp(store, request, person);
    },
  ),

  erp.open.post('/gateway/forgot-password', { body: { email: z.string() } }, ({ store, body }) => {
    const person = personByEmail(store, body.email);
    // The response doesn't reveal whether the person exists.
    if (!person) return;
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    store.get(resets).set(person, { code, attempts: 0 });
    store.get(outbox).send({ channel: 'mail', to: person.email, text: `Your reset code is ${code}.`, code });
  }),

  erp.open.post(
    '/gateway/reset-password',
    { body: { email: z.string(), code: z.string(), new_password: z.string() } },
    ({ store, request, body }) => {
      const person = personByEmail(store, body.email);
      const reset = person && store.get(resets).get(person);
      if (reset) reset.attempts += 1;
      if (!person || !reset || reset.attempts > CODE_TRIES || reset.code !== body.code) {
        throw new Refusal(400, 'Wrong or expired code.');
      }
      requirePassword(body.new_password);
      requireActiveTenant(store, person);
      store.get(resets).delete(person);
      person.password = body.new_password;
      store.get(logins).end(({ service, claims }) => service === 'erp' && claims.person_id === person.id);
      return signInToErp(store, request, person);
    },
  ),

  erp.open.post('/gateway/token/refresh', { body: { refresh: z.string() } }, ({ store, body }) => {
    const keepsToken = ++store.get(refreshes).count % 2 === 0;
    const tokens = store.get(logins).refresh('erp', body.refresh, !keepsToken);
    return { access: tokens.access_token, ...(!keepsToken && { refresh: tokens.refresh_token }) };
  }),
];
