import { createHmac, randomBytes, randomInt, randomUUID, scryptSync, timingSafeEqual } from 'node:crypto';
import { z } from 'zod';
import { download } from '../../core/downloads';
import { outbox } from '../../core/outbox';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { type Tenant, tenants } from '../../erp/tenants';
import { erp } from '../../services';

/** Pausing a business, and reactivating it with the recovery file that its owner downloaded. */

interface Pause {
  tenant: Tenant;
  code: string | null;
  isVerified: boolean;
  /** Token issued for the right code. A retried request gets the same one. */
  next?: string;
}
const pauses = table(() => new Map<string, Pause>());
/** Key that signs the recovery files, so that changed files are detected. */
const signingKey = table(() => randomBytes(32));

function pauseOf(store: Store, token: string, tenant: Tenant): Pause {
  const pause = store.get(pauses).get(token);
  if (pause?.tenant !== tenant) throw new Refusal(400, 'Start again with your password.');
  return pause;
}

/** Start times of restores by the platform's staff, by the token in the owner's status link. */
const restores = table(() => new Map([['sample-restore', Date.now()]]));
const RESTORE_DURATION = 8000;

const FILE_MARK = 'BRIMVALE-PAUSE-1';
const deriveKey = (password: string, salt: string) => scryptSync(password, salt, 32).toString('hex');
const isSameText = (one: string, other: string) =>
  one.length === other.length && timingSafeEqual(Buffer.from(one), Buffer.from(other));
const signatureOf = (store: Store, text: string) =>
  createHmac('sha256', store.get(signingKey)).update(text).digest('hex');

export default [
  erp.post(
    '/account/pause/verify-password',
    { body: { password: z.string(), confirmation: z.literal('PAUSE') } },
    ({ store, tenant, user, body }) => {
      if (!user.is_owner) throw new Refusal(403, 'Only the owner can pause the business.');
      if (user.person.password !== body.password) {
        throw new Refusal(400, 'Your current password is incorrect.');
      }
      const pause_token = randomUUID();
      store.get(pauses).set(pause_token, { tenant, code: null, isVerified: false });
      return { pause_token };
    },
  ),

  erp.post(
    '/account/pause/otp/request',
    { body: { pause_token: z.string() } },
    ({ store, tenant, user, body }) => {
      const pause = pauseOf(store, body.pause_token, tenant);
      pause.code = String(randomInt(1_000_000)).padStart(6, '0');
      const text = `Your code for pausing ${tenant.name} is ${pause.code}.`;
      store.get(outbox).send({ channel: 'mail', to: user.person.email, text, code: pause.code });
    },
  ),

  erp.post(
    '/account/pause/otp/verify',
    { body: { pause_token: z.string(), code: z.string() } },
    ({ store, tenant, body }) => {
      const pause = pauseOf(store, body.pause_token, tenant);
      if (pause.code !== body.code) {
        // Each code allows a single attempt.
        pause.code = null;
        throw new Refusal(400, 'Wrong code. Ask for a new one.');
      }
      pause.next ??= randomUUID();
      store.get(pauses).set(pause.next, { tenant, code: null, isVerified: true });
      return { pause_token: pause.next };
    },
  ),

  // Needs no login, only the token: the business is paused by the first request, and a retry after a lost response
  // has to get the file again.
  erp.open.post(
    '/account/pause/generate',
    { body: { pause_token: z.string(), file_password: z.string().min(8) } },
    ({ store, body }) => {
      const pause = store.get(pauses).get(body.pause_token);
      if (!pause?.isVerified) throw new Refusal(400, 'Enter the code from your e-mail first.');
      const { tenant } = pause;
      const salt = randomBytes(16).toString('hex');
      const text = [FILE_MARK, tenant.schema, salt, deriveKey(body.file_password, salt)].join('\n');
      tenant.paused = true;
      return download(
        `${text}\n${signatureOf(store, text)}`,
        'application/octet-stream',
        `${tenant.code}.pause`,
      );
    },
  ),

  erp.open.post(
    '/account/unpause',
    {
      form: true,
      body: {
        file: z.instanceof(File),
        file_password: z.string(),
        tenant_id: z.string().regex(/^\d+$/).optional(),
      },
    },
    async ({ store, body }) => {
      const lines = (await body.file.text()).split('\n');
      const [mark, schema, salt = '', key = '', signature = ''] = lines;
      if (mark !== FILE_MARK) throw new Refusal(400, 'Decryption failed: this is no recovery file.');
      if (!isSameText(signature, signatureOf(store, lines.slice(0, 4).join('\n')))) {
        throw new Refusal(400, 'The file has been tampered with.');
      }
      if (!isSameText(key, deriveKey(body.file_password, salt))) throw new Refusal(400, 'Wrong password.');
      const tenant = store.get(tenants).find((one) => one.schema === schema);
      if (!tenant) throw notFound('This business');
      const tenant_id = tenant.store.tenantId;
      if (body.tenant_id && Number(body.tenant_id) !== tenant_id) throw new Refusal(400, 'Tenant mismatch.');
      tenant.paused = false;
      for (const [token, pause] of store.get(pauses)) {
        if (pause.tenant === tenant) store.get(pauses).delete(token);
      }
      return { tenant_id };
    },
  ),

  erp.open.get('/account/archive-restore-status', { query: { token: z.string() } }, ({ store, query }) => {
    const startedAt = store.get(restores).get(query.token);
    if (startedAt === undefined) throw notFound('This restore');
    const status: 'pending' | 'completed' =
      Date.now() - startedAt < RESTORE_DURATION ? 'pending' : 'completed';
    return { status, error_message: null };
  }),
];
