import { z } from 'zod';
import { accountLogins } from '../../core/accountLogins';
import { notFound } from '../../core/refusal';
import { account } from '../../services';

/** The devices on which somebody is signed in to the platform account. */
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
      const logins = store.get(accountLogins);
      if (!logins.list(person.id).some(({ ref }) => ref === body.session_ref)) throw notFound('Session');
      logins.end(({ ref }) => ref === body.session_ref);
      return {};
    },
  ),

  /** Every device but the one that asks. */
  account.post('/auth/logout-all', {}, ({ store, account: person, login }) => {
    store.get(accountLogins).end(({ accountId, ref }) => accountId === person.id && ref !== login.ref);
    return {};
  }),
];
