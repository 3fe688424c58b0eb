import { expect, test } from '../../e2e/fixtures';
import { accounts, SAMPLE_PASSWORD } from '../people';
import { accountLogins } from './accountLogins';
import { faults } from './faults';

/** Browsers retry some failed requests, which must neither undo a fault nor repeat the work. */
test('a simulated "cut" drops the request, a simulated "lost" only its response', async ({
  page,
  platform: { store },
}) => {
  await page.goto('/account/login');
  const email = 'rahima@honey.example';
  const id = store.get(accounts).find((one) => one.email === email)?.id ?? 0;
  const openLogins = () => store.get(accountLogins).list(id).length;
  const signIn = () =>
    page.evaluate(
      (data) =>
        fetch('/api/auth/login', {
          method: 'POST',
          headers: { 'Content-Type': 'application/json' },
          body: JSON.stringify(data),
        }).then(
          ({ status }) => status,
          (error) => error.name,
        ),
      { email, password: SAMPLE_PASSWORD },
    );

  expect([await signIn(), openLogins()]).toEqual([200, 1]);
  store.get(faults).add({ path: '/api/auth/login', cut: true });
  expect([await signIn(), await signIn(), openLogins()]).toEqual(['TypeError', 'TypeError', 1]);
  store.get(faults).clear();
  expect([await signIn(), openLogins()]).toEqual([200, 2]);
  store.get(faults).add({ path: '/api/auth/login', lost: true });
  expect([await signIn(), openLogins()]).toEqual(['TypeError', 3]);
  expect([await signIn(), openLogins()]).toEqual([200, 4]);
});
