import { expect, test } from 'vitest';
import { createApp } from '../../core/app';
import { Store } from '../../core/store';
import { SAMPLE_MFA_CODE, SAMPLE_PASSWORD } from '../../people';
import signInArea from './signIn';

const app = createApp(new Store(), signInArea);

const post = (path: string, body: object) =>
  app.request(`/api${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
const signIn = (email: string) => post('/auth/login', { email, password: SAMPLE_PASSWORD });

test('after five wrong codes the right one counts only with the password again', async () => {
  for (const [wrong, status] of [
    [5, 400],
    [4, 200],
  ] as const) {
    const { pre_token } = await (await signIn('mitu@honey.example')).json();
    const verify = (code: string) => post('/auth/mfa/verify', { pre_token, code });
    for (let time = 0; time < wrong; time++) expect((await verify('000000')).status).toBe(400);
    expect((await verify(SAMPLE_MFA_CODE)).status).toBe(status);
  }
});
