import { z } from 'zod';
import { accountLogins, endAccountLogins } from '../../core/accountLogins';
import type { AccountLogin } from '../../core/logins';
import { notFound } from '../../core/refusal';
import { account } from '../../services';

/** The devices on which the account is signed in. */
export default [
  account.get('/auth/sessions', {}, ({ store, account: person, login }) => ({
    sessions: store
      .get(accountLogins)
      .list(person.id)
      .map(({ ref, device, ip, startedAt }) => ({
        id: ref,
        user_agent: device,
        ip,
        created_at: Math.floor(Date.parse(startedAt) / 1000),
        current: ref === login.ref,
      })),
  })),

  account.post(
    '/auth/sessions/revoke',
    { body: { session_ref: z.string() } },
    ({ store, account: person, body }) => {
      const isRequested = ({ ref }: AccountLogin) => ref === body.session_ref;
      if (!store.get(accountLogins).list(person.id).some(isRequested)) throw notFound('Session');
      endAccountLogins(store, isRequested);
      return {};
    },
  ),

  /** Signs out every other device. */
  account.post('/auth/logout-all', {}, ({ store, account: person, login }) => {
    endAccountLogins(store, (other) => other.accountId === person.id && other !== login);
    return {};
  }),
];
