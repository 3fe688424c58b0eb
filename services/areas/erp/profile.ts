/*
 * Lets signed-in users read and change their own profile, list and revoke their sessions, and
 * switch the second factor on or off. Sessions are narrowed to this person before they are listed
 * or ended. Switching the second factor on takes two calls: setup keeps a new secret in
 * unconfirmedSecrets, and confirm moves it onto the person once a code for it is accepted.
 */
import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import { newAuthenticatorSecret } from '../../core/authenticator';
import { logins } from '../../core/logins';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { type Person, personByEmail } from '../../erp/people';
import { qrPicture } from '../../erp/qrPicture';
import { badFields, requireEmail } from '../../erp/refusals';
import { entitlementsOf } from '../../erp/tenants';
import { erpLogin } from '../../services';
import { acceptsCode } from './signIn';

/** The signed-in user's profile, sessions and second factor. */

const sessionsOf = (store: Store, person: Person) =>
  store.get(logins).list(({ service, claims }) => service === 'erp' && claims.person_id === person.id);

/** TOTP secrets that were shown but not yet confirmed with a code. */
const unconfirmedSecrets = table(() => new Map<Person, string>());

/**
 * Four random bytes give eight hex digits, and the dash goes after the fourth: a1b2c3d4 becomes
 * a1b2-c3d4.
 */
const newBackupCode = () =>
  randomBytes(4)
    .toString('hex')
    .replace(/^(.{4})/, '$1-');

export default [
  erpLogin.get('/gateway/me', {}, ({ store, person, tenant }) => ({
    customer: {
      full_name: person.full_name,
      email: person.email,
      phone: person.phone,
      status: 'active',
      profile_picture: null,
    },
    is_owner: tenant?.users.some((user) => user.person === person && user.is_owner) ?? false,
    is_platform_staff: person.is_platform_staff,
    entitlements: entitlementsOf(store, person),
  })),

  erpLogin.patch(
    '/gateway/me',
    {
      body: {
        full_name: z.string().trim().min(1).optional(),
        email: z.string().nullable(),
        phone: z.string().nullable(),
      },
    },
    ({ store, person, body: { email, ...body } }) => {
      // An empty e-mail keeps the current one, because it is needed to sign in.
      if (email) {
        requireEmail(email);
        const other = personByEmail(store, email);
        // Finding the same person is fine, so a form that sends the unchanged address is accepted.
        // The throw comes before the assignments, which leaves the profile untouched.
        if (other && other !== person) throw badFields({ email: 'This email belongs to somebody else.' });
        person.email = email.toLowerCase();
      }
      // A missing full_name is not in body and keeps its value, while a null phone is written and
      // clears the old one.
      Object.assign(person, body);
    },
  ),

  erpLogin.get('/gateway/sessions', {}, ({ store, person, login }) => ({
    results: sessionsOf(store, person)
      .reverse()
      .map(({ claims, device, ip, lastSeenAt }) => ({
        id: String(claims.sid),
        device_info: device,
        ip,
        last_seen_at: lastSeenAt,
        is_current: claims.sid === login.claims.sid,
      })),
  })),

  erpLogin.post('/gateway/sessions/:sid/revoke', {}, ({ store, person, params }) => {
    const session = sessionsOf(store, person).find(({ claims }) => claims.sid === params.sid);
    // A sid of another person is not in the filtered list, so it gets the same answer as an
    // unknown one.
    if (!session) throw notFound('Session');
    store.get(logins).end((login) => login === session);
  }),

  erpLogin.get('/gateway/2fa/status', {}, ({ person: { second_factor } }) => ({
    enabled: second_factor !== null,
    backup_codes_remaining: second_factor?.backup_codes.length ?? 0,
  })),

  erpLogin.post('/gateway/2fa/setup', {}, ({ store, person }) => {
    if (person.second_factor) throw new Refusal(409, 'Two-factor sign-in is on already.');
    const secret = newAuthenticatorSecret();
    // There is one entry per person: running the set-up again replaces the secret, and the earlier
    // QR code no longer counts.
    store.get(unconfirmedSecrets).set(person, secret);
    const address = `otpauth://totp/Brimvale%20ERP:${encodeURIComponent(person.email)}?secret=${secret}&issuer=Brimvale`;
    return { qr_png_data_url: qrPicture(address), secret };
  }),

  erpLogin.post('/gateway/2fa/confirm', { body: { code: z.string() } }, ({ store, person, body }) => {
    const secret = store.get(unconfirmedSecrets).get(person);
    if (!secret) throw new Refusal(400, 'Start the set-up again.');
    // The code is checked against a copy, so the person has no second factor until the code is
    // accepted.
    const candidate = { ...person, second_factor: { secret, backup_codes: [] } };
    if (!acceptsCode(candidate, body.code)) throw new Refusal(400, 'Wrong code.');
    const backup_codes = Array.from({ length: 8 }, newBackupCode);
    // Removed only after success, so a wrong code can be retried without a new set-up.
    store.get(unconfirmedSecrets).delete(person);
    person.second_factor = { secret, backup_codes: [...backup_codes] };
    return { backup_codes };
  }),

  erpLogin.post('/gateway/2fa/disable', { body: { code: z.string() } }, ({ person, body }) => {
    if (!acceptsCode(person, body.code)) throw new Refusal(400, 'Wrong code.');
    person.second_factor = null;
  }),
];
