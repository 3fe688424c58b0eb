import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import { endAccountLogins } from '../../core/accountLogins';
import { isAuthenticatorCode, newAuthenticatorSecret } from '../../core/authenticator';
import { MailedLinks } from '../../core/mailedLinks';
import { outbox } from '../../core/outbox';
import { Refusal } from '../../core/refusal';
import { table } from '../../core/store';
import { deleteJobPortalData } from '../../jobPortal';
import { type Account, accounts } from '../../people';
import { account } from '../../services';
import { requireOwnPassword } from './passwords';
import { mailRecoveryVerification, parseEmail, requireFreeAddress } from './verification';

/** Security settings of the own account: second factor, e-mail addresses, and deleting the account. */

/** TOTP secrets that were shown but not yet confirmed with a code, by account. */
const offeredSecrets = table(() => new Map<number, string>());
const addressChanges = table(() => new MailedLinks<{ accountId: number; email: string }>());

const password = { current_password: z.string() };

function provisioningUri({ email }: Account, secret: string): string {
  const details = new URLSearchParams({ secret, issuer: 'Brimvale' });
  return `otpauth://totp/${encodeURIComponent(`Brimvale:${email}`)}?${details}`;
}

export default [
  account.post('/auth/mfa/setup', {}, ({ store, account: person }) => {
    if (person.mfa) throw new Refusal(409, 'Two-factor authentication is on already.');
    const secret = newAuthenticatorSecret();
    store.get(offeredSecrets).set(person.id, secret);
    return { secret, provisioning_uri: provisioningUri(person, secret) };
  }),

  account.post(
    '/auth/mfa/verify-setup',
    { body: { code: z.string() } },
    ({ store, account: person, body }) => {
      const secret = store.get(offeredSecrets).get(person.id);
      if (!secret) throw new Refusal(400, 'Start the setup again.');
      if (!isAuthenticatorCode(secret, body.code)) throw new Refusal(400, 'Wrong code.');
      store.get(offeredSecrets).delete(person.id);
      const backup_codes = Array.from({ length: 8 }, () => randomBytes(5).toString('hex'));
      person.mfa = { secret, backup_codes };
      return { backup_codes };
    },
  ),

  account.post('/auth/mfa/disable', { body: password }, ({ account: person, body }) => {
    requireOwnPassword(person, body.current_password);
    person.mfa = null;
    return {};
  }),

  account.post(
    '/auth/recovery-email',
    { body: { email: z.string() } },
    ({ store, account: person, body }) => {
      const email = parseEmail(body.email);
      if (email === person.email) throw new Refusal(400, 'Choose another address than your login email.');
      Object.assign(person, { recovery_email: email, recovery_email_verified: false });
      mailRecoveryVerification(store, person, email);
      return { email_sent: true };
    },
  ),

  account.post(
    '/auth/change-email/request',
    { body: { ...password, new_email: z.string() } },
    ({ store, account: person, body }) => {
      requireOwnPassword(person, body.current_password);
      const email = parseEmail(body.new_email);
      requireFreeAddress(store, email);
      const changes = store.get(addressChanges);
      changes.expire(({ accountId }) => accountId === person.id);
      const token = changes.issue({ accountId: person.id, email });
      const link = `/confirm-email-change?token=${token}`;
      const text = `Confirm your new email: ${link}`;
      store.get(outbox).send({ channel: 'mail', to: email, text, link });
      return {};
    },
  ),

  account.open.post('/auth/change-email/confirm', { body: { token: z.string() } }, ({ store, body }) => {
    const { accountId, email } = store.get(addressChanges).redeem(body.token);
    requireFreeAddress(store, email);
    const person = store.get(accounts).find(({ id, deleted }) => id === accountId && !deleted);
    if (!person) throw new Refusal(400, 'This account no longer exists.');
    Object.assign(person, { email, email_verified: true });
    return { email };
  }),

  account.post('/auth/delete-account', { body: password }, ({ store, account: person, body }) => {
    requireOwnPassword(person, body.current_password);
    person.deleted = true;
    deleteJobPortalData(store, person.id);
    endAccountLogins(store, ({ accountId }) => accountId === person.id);
    return {};
  }),
];
