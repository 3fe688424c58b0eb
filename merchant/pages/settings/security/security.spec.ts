import { expect, issueCrmLoginCode, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';

const OWNER = 'rahima@honey.example';

test('another session can be revoked, and a data export requested', async ({ page, platform, enterCrm }) => {
  const path = `/crm/api/v1/sso/consume?code=${issueCrmLoginCode(platform, OWNER)}`;
  const { access_token } = await (await page.request.get(path)).json();
  await enterCrm(OWNER, '/settings/security');
  const sessions = page.getByRole('list', { name: 'Active sessions' }).getByRole('listitem');
  await expect(sessions).toHaveCount(2);
  await sessions.getByRole('button', { name: 'Revoke' }).click();
  await expect(sessions).toHaveCount(1);
  await expect(sessions).toContainText('(this device)');
  const headers = { Authorization: `Bearer ${access_token}` };
  expect((await page.request.get('/crm/api/v1/auth/me/', { headers })).status()).toBe(401);

  const ask = page.getByRole('button', { name: 'Export my data' });
  const answer = { error: { message: 'Ask again tomorrow' } };
  platform.store.get(faults).add({ path: '/crm/api/v1/auth/me/data-requests/', status: 429, body: answer });
  await ask.click();
  await expect(page.getByRole('alert').last()).toHaveText('Ask again tomorrow');
  await ask.click();
  await expect(page.getByRole('alert')).toHaveText('Export request logged — admins were notified.');
});

test('an IP address can be blocked and unblocked', async ({ page, platform, enterCrm }) => {
  platform.store.get(faults).add({ path: '/crm/api/v1/security/ips/', status: 500, times: 2 });
  await enterCrm(OWNER, '/settings/security');
  await expect(page.getByTestId('query-error')).toBeVisible();
  await page.reload();

  const address = page.getByLabel('Block an IP');
  const reason = page.getByPlaceholder('Reason (optional)');
  const rows = page.getByRole('list', { name: 'Suspicious IPs' }).getByRole('listitem');
  await address.fill(' 203.0.113 ');
  await reason.fill('Fake orders');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('203.0.113 is not an IP address.');
  await expect(reason).toHaveValue('Fake orders');

  await address.fill('203.0.113.99');
  await page.keyboard.press('Enter');
  const blocked = rows.filter({ hasText: '203.0.113.99' });
  await expect(blocked).toContainText('Blocked');
  await expect(address).toHaveValue('');
  await blocked.getByRole('button', { name: 'Unblock' }).click();
  await expect(blocked).toHaveCount(0);
});

test('a failed IP block shows an error and does not move the Block button', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/security');
  const row = page.getByRole('listitem').filter({ hasText: '203.0.113.80' });
  const block = row.getByRole('button', { name: 'Block' });
  const buttonBox = await block.boundingBox();
  platform.store.get(faults).add({ path: '/crm/api/v1/security/ips/', method: 'POST', status: 500 });
  await block.click();
  await expect(page.getByText('Something went wrong at Brimvale')).toBeInViewport();
  expect(await block.boundingBox()).toEqual(buttonBox);
});
