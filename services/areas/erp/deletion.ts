import { randomBytes, randomUUID } from 'node:crypto';
import { z } from 'zod';
import { logins } from '../../core/logins';
import { outbox } from '../../core/outbox';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { tenants } from '../../erp/tenants';
import { erp, erpLogin } from '../../services';

/** Deleting the own account with all companies it owns, and the status of a deletion. */

interface Deletion {
  startedAt: number;
  /** Passwords of the backups. */
  passwords: { schema_name: string; recovery_password: string }[];
  /** When the passwords were first shown. */
  shownAt: number | null;
}

const deletions = table(() => new Map<string, Deletion>());

const STAGES = ['pending', 'backing_up', 'deleting', 'completed'] as const;
const STAGE_DURATION = 3000;
/** How long the passwords can be requested again, because they exist nowhere else and the response may get lost. */
const REVEAL_DURATION = 600_000;

function deletionOf(store: Store, token: string): Deletion {
  const deletion = store.get(deletions).get(token);
  if (!deletion) throw notFound('This deletion');
  return deletion;
}

const stageOf = ({ startedAt }: Deletion) =>
  STAGES[Math.min(STAGES.length - 1, Math.floor((Date.now() - startedAt) / STAGE_DURATION))] ?? 'completed';

const tokenQuery = { query: { token: z.string() } };

export default [
  erpLogin.delete(
    '/gateway/me/delete',
    { body: { password: z.string(), confirmation: z.literal('DELETE') } },
    ({ store, request, person, body }) => {
      if (person.password !== body.password) throw new Refusal(400, 'Your current password is incorrect.');
      const all = store.get(tenants);
      const ownedTenants = all.filter(({ users }) =>
        users.some((user) => user.person === person && user.is_owner),
      );
      const passwords = ownedTenants.map(({ schema }) => ({
        schema_name: schema,
        recovery_password: randomBytes(9).toString('base64url'),
      }));
      for (const tenant of ownedTenants) all.splice(all.indexOf(tenant), 1);
      for (const { users } of all) {
        const index = users.findIndex((user) => user.person === person);
        if (index >= 0) users.splice(index, 1);
      }
      person.deleted = true;
      store.get(logins).end(({ service, claims }) => service === 'erp' && claims.person_id === person.id);
      const token = randomUUID();
      store.get(deletions).set(token, { startedAt: Date.now(), passwords, shownAt: null });
      const link = `${new URL(request.url).origin}/erp/account/deletion-status?token=${token}`;
      const text = `Your account is being deleted. The passwords of its backups are here: ${link}`;
      store.get(outbox).send({ channel: 'mail', to: person.email, text, link });
      return { status_url: link };
    },
  ),

  erp.open.get('/account/deletion-status', tokenQuery, ({ store, query }) => {
    const deletion = deletionOf(store, query.token);
    return {
      status: stageOf(deletion),
      error_message: null,
      recovery_password_shown: deletion.shownAt !== null,
    };
  }),

  erp.open.post('/account/deletion-status/reveal', tokenQuery, ({ store, query }) => {
    const deletion = deletionOf(store, query.token);
    if (stageOf(deletion) !== 'completed') throw new Refusal(409, 'The deletion has not finished yet.');
    deletion.shownAt ??= Date.now();
    if (Date.now() - deletion.shownAt > REVEAL_DURATION) {
      throw new Refusal(410, 'The recovery passwords were shown already.');
    }
    return { backups: deletion.passwords };
  }),
];
