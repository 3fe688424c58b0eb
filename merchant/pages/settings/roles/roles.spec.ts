import { TOKEN_KEYS } from '../../../../common/session/sharedKeys';
import { expect, issueCrmLoginCode, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';

const OWNER = 'rahima@honey.example';
const AGENT = 'arif@honey.example';

test('granting or revoking a permission of a role takes effect for its members', async ({
  page,
  platform,
  browser,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/roles');
  await page.getByRole('row', { name: 'Arif Hossain' }).getByRole('button', { name: 'Permissions' }).click();
  const matrix = page.getByRole('region', { name: 'Permission matrix' });
  await expect(matrix).toContainText('3 of 54 permissions granted');
  await matrix.getByRole('textbox', { name: 'Search permissions' }).fill('hrm');

  // If saving fails, an error is shown, and the switch keeps the stored state.
  const grant = matrix.getByRole('switch', { name: /^feature.hrm_manager/ });
  platform.store.get(faults).add({ path: '/crm/api/v1/hrm/roles/', method: 'PUT', status: 503 });
  await grant.press('Space');
  await expect(page.getByRole('alert')).toContainText('Something went wrong at Brimvale');
  await expect(grant).not.toBeChecked();
  await grant.press('Space');
  await expect(grant).toBeChecked();
  await expect(page.getByRole('alert')).toBeHidden();
  await expect(matrix).toContainText('4 of 54 permissions granted');

  const agent = await (await browser.newContext({ baseURL: platform.origin })).newPage();
  await agent.clock.install();
  await agent.goto(`/crm/sso/consume?code=${issueCrmLoginCode(platform, AGENT)}`);
  await agent.getByRole('banner').waitFor();
  await agent.goto('/crm/settings/roles');
  const staffPage = agent.getByRole('heading', { name: 'User & roles' });
  await expect(staffPage).toBeVisible();
  const comeBack = async () => {
    await agent.clock.fastForward(61_000);
    await agent.evaluate(() => window.dispatchEvent(new Event('visibilitychange')));
  };
  const askDirectly = () =>
    agent.evaluate(async (key) => {
      const headers = { Authorization: `Bearer ${localStorage.getItem(key)}` };
      return (await fetch('/crm/api/v1/hrm/users/', { headers })).status;
    }, TOKEN_KEYS.merchant);

  expect(await askDirectly()).toBe(200);
  await grant.press('Space');
  await expect(grant).not.toBeChecked();
  expect(await askDirectly()).toBe(403);
  await comeBack();
  await expect(staffPage).toBeHidden();
  await expect(agent.getByText('You do not have access to this page')).toBeVisible();
  await grant.press('Space');
  await expect(grant).toBeChecked();
  await comeBack();
  await expect(staffPage).toBeVisible();
});

test('a role can be created, renamed and deleted, but not while it has members', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/roles');
  await page.getByRole('tab', { name: 'Roles & permissions' }).click();
  await expect(page.getByText('Select a role above')).toBeVisible();
  await page.getByRole('button', { name: 'Create new role' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Role name').fill('সেলস লিড');
  await dialog.getByLabel('Role code').fill('2 leads');
  await dialog.getByRole('button', { name: 'Create new role' }).click();
  await expect(dialog.getByRole('alert')).toContainText('lowercase letters');
  await dialog.getByLabel('Role code').fill(' Sales_Lead ');
  await dialog.getByRole('button', { name: 'Create new role' }).click();
  const matrix = page.getByRole('region', { name: 'Permission matrix' });
  await expect(matrix).toContainText('Sales lead');
  await expect(matrix).toContainText('0 of 54 permissions granted');
  await expect(dialog).toBeHidden();

  await page.getByRole('button', { name: 'Rename role: সেলস লিড' }).click();
  await dialog.getByLabel('Role name').fill('Night desk');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('button', { name: 'Night desk', exact: true })).toBeVisible();

  page.on('dialog', (question) => question.accept());
  await page.getByRole('button', { name: 'Delete role: অর্ডার এজেন্ট' }).click();
  await expect(page.getByRole('alert')).toContainText('still hold the role agent');
  await page.getByRole('button', { name: 'Delete role: Night desk' }).click();
  await expect(matrix).toBeHidden();
  await expect(page.getByRole('alert')).toBeHidden();
});
