import { expect, test } from 'vitest';
import { accountLogins } from '../../core/accountLogins';
import { createApp } from '../../core/app';
import { Store } from '../../core/store';
import { accountByEmail, SAMPLE_PASSWORD } from '../../people';
import crmSignInArea from '../crm/settings/signIn';
import passwordsArea from './passwords';
import securityArea from './security';
import sessionsArea from './sessions';
import signInArea from './signIn';

const AREAS = [...signInArea, ...passwordsArea, ...securityArea, ...sessionsArea, ...crmSignInArea];
const EMAIL = 'karim@padma.example';
const current_password = SAMPLE_PASSWORD;

test.each([
  ['/auth/logout', () => ({}), [200, 200]],
  ['/auth/sessions/revoke', (session_ref?: string) => ({ session_ref }), [200, 401]],
  ['/auth/logout-all', () => undefined, [200, 401]],
  ['/auth/change-password', () => ({ current_password, new_password: 'mustard-fields' }), [200, 401]],
  ['/auth/delete-account', () => ({ current_password }), [401, 401]],
])('%s ends the right CRM sessions on this and another device', async (path, bodyFor, answers) => {
  const store = new Store();
  const app = createApp(store, AREAS);
  const post = (to: string, body?: object, Cookie = '') =>
    app.request(`/api${to}`, {
      method: 'POST',
      headers: { Cookie, ...(body && { 'Content-Type': 'application/json' }) },
      ...(body && { body: JSON.stringify(body) }),
    });
  /** Signs in to the hub on a new device and opens the CRM from there. */
  async function enter() {
    const signIn = await post('/auth/login', { email: EMAIL, password: SAMPLE_PASSWORD });
    const cookie = signIn.headers.get('Set-Cookie') ?? '';
    const { redirect_url } = await (await post('/switch/crm', {}, cookie)).json();
    const tokens = await app.request(`/crm/api/v1/sso/consume${new URL(redirect_url).search}`);
    return { cookie, Authorization: `Bearer ${(await tokens.json()).access_token}` };
  }
  const here = await enter();
  const there = await enter();
  const other = store.get(accountLogins).list(accountByEmail(store, EMAIL)?.id ?? 0)[1];
  expect((await post(path, bodyFor(other?.ref), here.cookie)).status).toBe(200);
  const ask = async ({ Authorization }: typeof here) =>
    (await app.request('/crm/api/v1/auth/me/', { headers: { Authorization } })).status;
  expect([await ask(here), await ask(there)]).toEqual(answers);
});
