import { expect, test } from 'vitest';
import { createApp } from '../../core/app';
import { Store } from '../../core/store';
import { SAMPLE_MFA_CODE, SAMPLE_PASSWORD } from '../../people';
import jobModerationArea from './jobModeration';
import jobsArea from './jobs';
import securityArea from './security';
import signInArea from './signIn';

const app = createApp(new Store(), [...signInArea, ...securityArea, ...jobsArea, ...jobModerationArea]);

const post = (path: string, body: object, Cookie = '') =>
  app.request(`/api${path}`, {
    method: 'POST',
    headers: { Cookie, 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
const signIn = (email: string) => post('/auth/login', { email, password: SAMPLE_PASSWORD });

test('after five wrong codes the user has to enter the password again', async () => {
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

test('deleting an account deletes its job profile and documents', async () => {
  const cookieOf = async (email: string) => (await signIn(email)).headers.get('Set-Cookie') ?? '';
  const applicant = await cookieOf('karim@padma.example');
  const staff = await cookieOf('founder@brimvale.example');
  const ask = async (path: string) => app.request(`/api/jobs${path}`, { headers: { Cookie: staff } });
  const [{ profile_id }] = await (await ask('/staff/nid-pending')).json();
  expect((await ask(`/profiles/${profile_id}`)).status).toBe(200);

  await post('/auth/delete-account', { current_password: SAMPLE_PASSWORD }, applicant);
  expect((await ask(`/profiles/${profile_id}`)).status).toBe(404);
  expect((await ask(`/staff/nid/${profile_id}/document`)).status).toBe(404);
  expect(await (await ask('/staff/nid-pending')).json()).toEqual([]);
});
