import { expect, test } from 'vitest';
import { createApp } from '../../core/app';
import { outbox } from '../../core/outbox';
import { Store } from '../../core/store';
import { signInToErp } from '../../erp/callers';
import { people } from '../../erp/people';
import { tenants } from '../../erp/tenants';
import { SAMPLE_PASSWORD } from '../../people';
import pauseArea from './pause';

test('pausing a business needs password and emailed code, and unpausing needs its own file', async () => {
  const store = new Store();
  const app = createApp(store, pauseArea);
  const owner = store.get(people).find(({ email }) => email === 'rahima@honey.example');
  const [tenant] = store.get(tenants);
  if (!owner || !tenant) throw new Error('The sample data have no owner.');
  const { access } = signInToErp(store, new Request('http://erp.example'), owner);
  const headers = {
    Authorization: `Bearer ${access}`,
    'X-Tenant-Schema': tenant.schema,
    'Content-Type': 'application/json',
  };
  const call = (path: string, body: object) =>
    app.request(`/erp/api/account/pause/${path}`, { method: 'POST', headers, body: JSON.stringify(body) });
  const tokenOf = async (response: Response) =>
    ((await response.json()) as { pause_token: string }).pause_token;

  const proof = { password: SAMPLE_PASSWORD, confirmation: 'PAUSE' };
  expect((await call('verify-password', { ...proof, password: 'wrong' })).status).toBe(400);
  const first = await tokenOf(await call('verify-password', proof));
  const early = await call('generate', { pause_token: first, file_password: 'honey-2026' });
  expect(early.status).toBe(400);
  await call('otp/request', { pause_token: first });
  const code = store.get(outbox).last(owner.email)?.code;
  const verify = () => call('otp/verify', { pause_token: first, code });
  const second = await tokenOf(await verify());
  // The first response of each step may get lost, so each can be retried.
  expect(await tokenOf(await verify())).toBe(second);
  const generate = () => call('generate', { pause_token: second, file_password: 'honey-2026' });
  expect((await generate()).status).toBe(200);
  const file = await (await generate()).text();
  expect(tenant.paused).toBe(true);

  const unpause = async (text: string, file_password: string, tenant_id?: string) => {
    const form = new FormData();
    form.set('file', new File([text], 'SHH.pause'));
    form.set('file_password', file_password);
    if (tenant_id) form.set('tenant_id', tenant_id);
    const answer = await app.request('/erp/api/account/unpause', { method: 'POST', body: form });
    return answer.json();
  };
  expect(await unpause('nothing', 'honey-2026')).toMatchObject({
    detail: expect.stringContaining('Decryption failed'),
  });
  expect(await unpause(file.replace(tenant.schema, 't_other'), 'honey-2026')).toMatchObject({
    detail: expect.stringContaining('tampered'),
  });
  expect(await unpause(file, 'guess')).toEqual({ detail: 'Wrong password.' });
  expect(await unpause(file, 'honey-2026', '999')).toEqual({ detail: 'Tenant mismatch.' });
  expect(tenant.paused).toBe(true);
  expect(await unpause(file, 'honey-2026')).toEqual({ tenant_id: tenant.store.tenantId });
  expect(tenant.paused).toBe(false);
  expect((await generate()).status).toBe(400);
  expect(tenant.paused).toBe(false);
});
