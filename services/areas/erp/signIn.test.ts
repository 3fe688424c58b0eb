import { expect, test } from 'vitest';
import { createApp } from '../../core/app';
import { outbox } from '../../core/outbox';
import { Store } from '../../core/store';
import { TENANT_PAUSED_MESSAGE } from '../../erp/tenants';
import { SAMPLE_MFA_CODE, SAMPLE_PASSWORD } from '../../people';
import chartArea from './chart';
import companiesArea from './companies';
import profileArea from './profile';
import signInArea from './signIn';
import usersArea from './users';

const store = new Store();
const app = createApp(store, [...signInArea, ...profileArea, ...companiesArea, ...usersArea, ...chartArea]);

interface Caller {
  token?: string;
  schema?: string;
}

async function call(method: string, path: string, body?: unknown, { token, schema }: Caller = {}) {
  const response = await app.request(`/erp/api${path}`, {
    method,
    headers: {
      ...(token && { Authorization: `Bearer ${token}` }),
      ...(schema && { 'X-Tenant-Schema': schema }),
      ...(body !== undefined && { 'Content-Type': 'application/json' }),
    },
    ...(body !== undefined && { body: JSON.stringify(body) }),
  });
  const text = await response.text();
  return { status: response.status, body: text ? JSON.parse(text) : null };
}

const signIn = (email: string, password = SAMPLE_PASSWORD) =>
  call('POST', '/gateway/login-password', { email, password });

async function caller(email: string, schema = 't_shh'): Promise<Caller> {
  return { token: (await signIn(email)).body.access, schema };
}

test('the ERP sign-in checks password, second factor and paused tenants, and resets passwords', async () => {
  expect(await signIn('rahima@honey.example', 'wrong')).toMatchObject({ status: 401 });
  expect(await signIn('three@brimvale.example')).toEqual({
    status: 403,
    body: { detail: TENANT_PAUSED_MESSAGE },
  });

  const { body: waiting } = await signIn('jahid@honey.example');
  expect(waiting).toMatchObject({ requires_2fa: true });
  const verify = (code: string, { pending_token } = waiting) =>
    call('POST', '/gateway/2fa/verify', { pending_token, code });
  expect((await verify('000000')).status).toBe(401);
  expect((await verify(SAMPLE_MFA_CODE)).body).toHaveProperty('access');
  expect((await verify(SAMPLE_MFA_CODE)).status).toBe(401);
  const { body: guessed } = await signIn('jahid@honey.example');
  for (let time = 0; time < 5; time++) await verify('000000', guessed);
  expect((await verify(SAMPLE_MFA_CODE, guessed)).status).toBe(401);

  const email = 'shirin@honey.example';
  await call('POST', '/gateway/forgot-password', { email });
  const code = store.get(outbox).last(email)?.code;
  const reset = (enteredCode?: string) =>
    call('POST', '/gateway/reset-password', { email, code: enteredCode, new_password: 'honey-bee' });
  expect((await reset('12345x')).status).toBe(400);
  expect((await reset(code)).body).toHaveProperty('refresh');
  expect((await signIn(email)).status).toBe(401);
  expect((await signIn(email, 'honey-bee')).status).toBe(200);
});

test('a refreshed token works with or without a new refresh token', async () => {
  let { refresh } = (await signIn('rahima@honey.example')).body;
  const hadRefreshToken: boolean[] = [];
  for (let time = 0; time < 4; time++) {
    const { status, body } = await call('POST', '/gateway/token/refresh', { refresh });
    expect(status).toBe(200);
    hadRefreshToken.push('refresh' in body);
    refresh = body.refresh ?? refresh;
  }
  expect(hadRefreshToken).toEqual([true, false, true, false]);
});

test('users can access only companies of their own tenant, and only as their role allows', async () => {
  const [owner, viewer, stranger] = await Promise.all([
    caller('rahima@honey.example'),
    caller('reset@honey.example'),
    caller('karim@padma.example'),
  ]);
  const status = async (path: string, who: Caller) => (await call('GET', path, undefined, who)).status;
  expect(await status('/users/?company_id=1', owner)).toBe(200);
  expect(await status('/users/?company_id=1', viewer)).toBe(403);
  expect(await status('/coa/accounts?company_id=1', viewer)).toBe(200);
  // A tenant that the user doesn't belong to, and a company of another tenant.
  expect(await status('/coa/accounts?company_id=1', stranger)).toBe(403);
  expect(await status('/coa/accounts?company_id=1', { ...stranger, schema: 't_pcr' })).toBe(404);
  expect(await status('/coa/accounts?company_id=1', { ...owner, schema: undefined } as Caller)).toBe(403);
  expect(await status('/gateway/me', { ...owner, schema: undefined } as Caller)).toBe(200);

  const account = {
    company_id: 1,
    code: '1',
    name: 'x',
    name_bn: '',
    acct_type: 'asset',
    kind: 'ledger',
    currency_code: null,
  };
  expect((await call('POST', '/coa/accounts', account, viewer)).status).toBe(403);
  const again = await call('POST', '/coa/accounts', { ...account, code: '1000' }, owner);
  expect(again).toMatchObject({ status: 400, body: { code: ['There is an account 1000 already.'] } });
});

test('a disabled user is signed out at once, and the owner cannot be disabled', async () => {
  const owner = await caller('rahima@honey.example');
  const mitu = await caller('mitu@honey.example');
  const { body: users } = await call('GET', '/users/?company_id=1', undefined, owner);
  const idOf = (email: string) => users.find((user: { email: string }) => user.email === email).id;
  const disable = (email: string) =>
    call('PATCH', `/users/${idOf(email)}`, { status: 'disabled', company_id: 1 }, owner);
  expect((await disable('rahima@honey.example')).status).toBe(403);
  expect((await disable('mitu@honey.example')).body).toMatchObject({ status: 'disabled' });
  expect((await call('GET', '/gateway/me', undefined, mitu)).status).toBe(401);
});
