import { randomInt } from 'node:crypto';
import { z } from 'zod';
import { handoffs } from '../../core/handoffs';
import { type AccountLogin, logins } from '../../core/logins';
import { outbox } from '../../core/outbox';
import { Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { accounts, type Consumer, consumerByPhone, consumers } from '../../people';
import { consumer } from '../../services';

/** Sign-in to the consumer portal: with a password, a code sent by SMS, or a hand-off from another product. */

const CODE_LIFE_MS = 10 * 60_000;
export const CODE_TRIES = 5;

const phoneCodes = table(() => new Map<string, { code: string; sentAt: number; tries: number }>());

/** Validates and normalizes a Bangladeshi mobile number. */
export function mobileNumber(typed: string): string {
  const number = typed.replace(/[\s()+-]/g, '').replace(/^(00)?88(?=0)/, '');
  if (!/^01[3-9]\d{8}$/.test(number)) throw new Refusal(400, 'Enter a valid mobile number (01XXXXXXXXX).');
  return number;
}

/** Sends a code by SMS and returns the normalized number. */
export function sendPhoneCode(store: Store, typed: string): string {
  const phone = mobileNumber(typed);
  const code = String(randomInt(1_000_000)).padStart(6, '0');
  store.get(phoneCodes).set(phone, { code, sentAt: Date.now(), tries: 0 });
  store.get(outbox).send({ channel: 'sms', to: phone, text: `Your Brimvale code is ${code}`, code });
  return phone;
}

/** Returns the normalized number if the code is right. Each code works once, and expires. */
export function redeemPhoneCode(store: Store, typed: string, code: string): string {
  const phone = mobileNumber(typed);
  const codes = store.get(phoneCodes);
  const sent = codes.get(phone);
  if (!sent || sent.tries >= CODE_TRIES || Date.now() - sent.sentAt > CODE_LIFE_MS) {
    throw new Refusal(400, 'This code has expired. Ask for a new one.');
  }
  sent.tries += 1;
  if (sent.code !== code) throw new Refusal(400, 'Wrong code.');
  codes.delete(phone);
  return phone;
}

/** The signed-in consumer. */
export function requireConsumer(store: Store, consumerId: number): Consumer {
  const known = store.get(consumers).find(({ id, deleted }) => id === consumerId && !deleted);
  if (!known) throw new Refusal(401, 'Authentication required');
  return known;
}

const openLogin = (store: Store, consumerId: number, request: Request, accountLogin?: AccountLogin) =>
  store.get(logins).open('consumer', { consumer_id: consumerId }, request, accountLogin);

function signedIn(store: Store, person: Consumer, request: Request) {
  const { id, phone, email } = person;
  return { ...openLogin(store, id, request), customer: { id, phone, email } };
}

export default [
  consumer.open.post(
    '/api/v1/auth/password/login/',
    { body: { identifier: z.string(), password: z.string() } },
    ({ store, request, body }) => {
      const identifier = body.identifier.trim().toLowerCase();
      const phone = identifier.includes('@') ? null : mobileNumber(identifier);
      const person = store
        .get(consumers)
        .find((one) => !one.deleted && (phone ? one.phone === phone : one.email === identifier));
      if (!person?.password || person.password !== body.password) {
        throw new Refusal(400, 'Wrong email, mobile number or password.');
      }
      return signedIn(store, person, request);
    },
  ),

  consumer.open.post('/api/v1/auth/otp/request/', { body: { phone: z.string() } }, ({ store, body }) => ({
    phone: sendPhoneCode(store, body.phone),
  })),

  consumer.open.post(
    '/api/v1/auth/otp/verify/',
    { body: { phone: z.string(), otp: z.string() } },
    ({ store, request, body }) =>
      signedIn(store, consumerByPhone(store, redeemPhoneCode(store, body.phone, body.otp)), request),
  ),

  consumer.post(
    '/api/v1/auth/password/set/',
    { body: { email: z.string(), password: z.string() } },
    ({ store, consumerId, body }) => {
      const person = requireConsumer(store, consumerId);
      const email = body.email.trim().toLowerCase();
      if (!z.email().safeParse(email).success) throw new Refusal(400, 'Enter a valid email address.');
      if (body.password.length < 8) throw new Refusal(400, 'The password needs at least 8 characters.');
      if (store.get(consumers).some((one) => one !== person && one.email === email && !one.deleted)) {
        throw new Refusal(400, 'Another account uses this email address.');
      }
      Object.assign(person, { email, password: body.password });
      return {};
    },
  ),

  consumer.open.post(
    '/api/v1/auth/token/refresh/',
    { body: { refresh_token: z.string() } },
    ({ store, body }) => store.get(logins).refresh('consumer', body.refresh_token),
  ),

  consumer.open.post('/api/sso/consume', { body: { code: z.string() } }, ({ store, request, body }) => {
    const { personId, accountLogin } = store.get(handoffs).redeem(body.code, 'customer');
    return openLogin(store, personId, request, accountLogin);
  }),

  consumer.post('/api/v1/auth/logout/', {}, ({ store, login }) => {
    store.get(logins).end(({ id }) => id === login.id);
  }),

  consumer.get('/api/v1/auth/me/', {}, ({ store, consumerId }) => {
    const person = requireConsumer(store, consumerId);
    const account = store.get(accounts).find(({ id, deleted }) => id === person.account_id && !deleted);
    return {
      phone: person.phone,
      email: person.email,
      full_name: person.full_name,
      address: person.address,
      has_photo: person.photo !== null,
      has_linked_account: account !== undefined,
      is_platform_staff: account?.is_platform_staff ?? false,
    };
  }),
];
