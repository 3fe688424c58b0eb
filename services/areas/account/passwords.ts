import { z } from 'zod';
import { accountLogins, endAccountLogins } from '../../core/accountLogins';
import type { AccountLogin } from '../../core/logins';
import { MailedLinks } from '../../core/mailedLinks';
import { outbox } from '../../core/outbox';
import { Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { type Account, accountByEmail, accounts } from '../../people';
import { account } from '../../services';

/** Changing the password, with the current one or through a mailed link. */

const TOO_COMMON = new Set(['password', 'password123', 'qwertyuiop', 'iloveyou123', 'bangladesh']);

export function requireStrongPassword(password: string, shortest: number): void {
  if (password.length < shortest) {
    throw new Refusal(400, `This password is too short. It must contain at least ${shortest} characters.`);
  }
  if (/^\d+$/.test(password)) throw new Refusal(400, 'This password is entirely numeric.');
  if (TOO_COMMON.has(password.toLowerCase())) throw new Refusal(400, 'This password is too common.');
}

export function requireOwnPassword(person: Account, password: string): void {
  if (person.password !== password) throw new Refusal(400, 'Your current password is incorrect.');
}

/** Ends all logins of the account except `kept`, in case someone else knew the old password. */
function replacePassword(store: Store, person: Account, password: string, kept?: AccountLogin): void {
  requireStrongPassword(password, 10);
  person.password = password;
  person.must_change_password = false;
  endAccountLogins(store, (login) => login.accountId === person.id && login !== kept);
}

const resets = table(() => new MailedLinks<{ accountId: number }>());

/** Invalidates earlier links. */
export function mailResetLink(store: Store, person: Account): void {
  store.get(resets).expire(({ accountId }) => accountId === person.id);
  const link = `/reset-password?token=${store.get(resets).issue({ accountId: person.id })}`;
  const recovery = person.recovery_email_verified ? person.recovery_email : null;
  for (const to of [person.email, recovery]) {
    if (to) store.get(outbox).send({ channel: 'mail', to, text: `Choose a new password: ${link}`, link });
  }
}

export default [
  account.post(
    '/auth/change-password',
    { body: { current_password: z.string(), new_password: z.string() } },
    ({ store, request, account: person, login, body }) => {
      requireOwnPassword(person, body.current_password);
      if (body.new_password === person.password) throw new Refusal(400, 'This is your current password.');
      replacePassword(store, person, body.new_password, login);
      // Ends only this account login. Products opened with it stay open, such as the ERP where the user may be.
      store.get(accountLogins).endOwn(request);
      return {};
    },
  ),

  account.open.post('/auth/forgot-password', { body: { email: z.string() } }, ({ store, body }) => {
    const person = accountByEmail(store, body.email);
    // The response doesn't reveal whether the account exists.
    if (person) mailResetLink(store, person);
    return {};
  }),

  account.open.post(
    '/auth/reset-password',
    { body: { token: z.string(), new_password: z.string() } },
    ({ store, body }) => {
      // Checked first, so that a rejected password doesn't use up the link.
      requireStrongPassword(body.new_password, 10);
      const { accountId } = store.get(resets).redeem(body.token);
      const person = store.get(accounts).find(({ id, deleted }) => id === accountId && !deleted);
      if (!person) throw new Refusal(400, 'This account no longer exists.');
      replacePassword(store, person, body.new_password);
      return {};
    },
  ),
];
