import { randomInt } from 'node:crypto';
import { z } from 'zod';
import { MailedLinks } from '../../core/mailedLinks';
import { outbox } from '../../core/outbox';
import { Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { type Account, accountByEmail, accounts } from '../../people';
import { account } from '../../services';
import { CODE_TRIES } from '../consumer/signIn';
import { signInResponse } from './signIn';

/** Verifies e-mail addresses, through the mailed link or the code sent with it. */

interface Verification {
  accountId: number;
  /** The sign-in address or the recovery address. */
  email: string;
}

/** Validates and normalizes an e-mail address. */
export function parseEmail(typed: string): string {
  const email = typed.trim().toLowerCase();
  if (!z.email().safeParse(email).success) throw new Refusal(400, 'Enter a valid email address.');
  return email;
}

export function requireFreeAddress(store: Store, email: string): void {
  if (accountByEmail(store, email)) throw new Refusal(409, 'An account with this email already exists.');
}

const links = table(() => new MailedLinks<Verification>());
/** The code that was mailed with each link, by address. */
const codes = table(() => new Map<string, { code: string; token: string; tries: number }>());

function issueLink(store: Store, { id: accountId }: Account, email: string) {
  store.get(links).expire((one) => one.accountId === accountId && one.email === email);
  const token = store.get(links).issue({ accountId, email });
  return { token, link: `/verify-email?token=${token}` };
}

export function mailVerification(store: Store, person: Account): void {
  const { email } = person;
  const { token, link } = issueLink(store, person, email);
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  store.get(codes).set(email, { code, token, tries: 0 });
  const text = `Verify your email: ${link} or enter the code ${code}`;
  store.get(outbox).send({ channel: 'mail', to: email, text, code, link });
}

export function mailRecoveryVerification(store: Store, person: Account, email: string): void {
  const { link } = issueLink(store, person, email);
  const text = `Verify your recovery email: ${link}`;
  store.get(outbox).send({ channel: 'mail', to: email, text, link });
}

function verify(store: Store, request: Request, token: string) {
  const { accountId, email } = store.get(links).redeem(token);
  const person = store.get(accounts).find(({ id, deleted }) => id === accountId && !deleted);
  if (person?.recovery_email === email) {
    person.recovery_email_verified = true;
    return { email, product: null };
  }
  if (person?.email !== email) throw new Refusal(400, 'This address no longer belongs to the account.');
  person.email_verified = true;
  store.get(codes).delete(email);
  const answer = { email, product: person.product ?? null };
  // With a second factor, access to the mailbox alone isn't enough to sign in.
  return person.mfa ? answer : signInResponse(store, person, request, answer);
}

export default [
  account.open.post(
    '/auth/resend-verification',
    { body: { email: z.string(), product: z.enum(['erp', 'crm']).optional() } },
    ({ store, body }) => {
      const person = accountByEmail(store, body.email);
      // The response doesn't reveal whether the account exists.
      if (person && !person.email_verified) {
        person.product = body.product ?? person.product;
        mailVerification(store, person);
      }
      return {};
    },
  ),

  account.open.post('/auth/verify-email', { body: { token: z.string() } }, ({ store, request, body }) =>
    verify(store, request, body.token),
  ),

  account.open.post(
    '/auth/verify-otp',
    { body: { email: z.string(), otp: z.string() } },
    ({ store, request, body }) => {
      const sent = store.get(codes).get(body.email.trim().toLowerCase());
      if (!sent || sent.tries >= CODE_TRIES) {
        throw new Refusal(400, 'This code has expired. Ask for a new one.');
      }
      sent.tries += 1;
      if (sent.code !== body.otp) throw new Refusal(400, 'Wrong code.');
      return verify(store, request, sent.token);
    },
  ),
];
