import { addDays, today } from '../../../../common/values/days';
import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { bucketsOf, transferRules } from '../../../../services/crm/sales/salesBuckets';
import { findRows, salesBoard } from '../../../../services/crm/sales/salesRows';
import { members } from '../../../../services/people';

const OWNER = 'rahima@honey.example';
const AGENT = 'arif@honey.example';

test('contacts can be assigned to a data queue, and its agent can call them and move orders', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const agent = company.get(members).find(({ email }) => email === AGENT);
  if (agent) agent.role = 'telesales';
  const inQueue = (code: string) => salesBoard(company).get(code) ?? [];
  const before = inQueue('Data_queue-1').length;
  const rows = page.getByRole('main').locator('tbody tr[data-place]');
  const tab = (name: string) =>
    page.getByRole('navigation', { name: 'Statuses' }).getByRole('button', { name });
  const dialog = page.getByRole('dialog');

  await enterCrm(OWNER, '/upsell-status');
  await expect(tab('Data queue 2')).toBeHidden();
  await page.getByRole('button', { name: 'Assigned Queue' }).click();
  await dialog.getByRole('button', { name: 'Data queue 2' }).click();
  await expect(page.getByText('“Data queue 2” shows here as soon as somebody works it.')).toBeVisible();
  await page.getByRole('button', { name: 'Assigned Queue' }).click();
  await dialog.getByRole('combobox', { name: 'Data queue 2' }).selectOption('Mitu Saha');
  await expect(dialog.getByRole('combobox', { name: 'Data queue 2' })).toContainText('Mitu Saha (1)');
  await page.keyboard.press('Escape');
  await expect(tab('Data queue 2')).toBeVisible();

  await rows.nth(0).getByRole('checkbox').click();
  await rows.nth(1).getByRole('checkbox').click();
  await page.getByRole('button', { name: 'Assign 2 selected' }).click();
  await expect(dialog.getByRole('radio')).toHaveCount(1);
  await dialog.getByText('Data queue 1').click();
  platform.store.get(faults).add({
    path: '/crm/api/v1/contacts/data-queue-contact-assignments/',
    status: 409,
    body: { error: { message: 'This queue is being emptied.', code: 'busy' } },
  });
  await dialog.getByRole('button', { name: 'Assign' }).click();
  await expect(dialog.getByRole('alert')).toHaveText('This queue is being emptied.');
  await dialog.getByRole('button', { name: 'Assign' }).click();
  await expect(dialog).toBeHidden();
  await expect(page.getByText('2 selected')).toBeHidden();
  await expect(tab('Data queue 1')).toContainText(String(before + 2));

  await enterCrm(AGENT, '/upsell-status?bucket=Data_queue-1');
  await expect(tab('Data queue 2')).toBeHidden();
  await expect(rows.first()).toBeVisible();
  const old = inQueue('Data_queue-1').findIndex(
    ({ delivered, order }) => delivered > 1 && order.status_code === 'incomplete',
  );
  const order = inQueue('Data_queue-1')[old]?.order;
  await rows
    .nth(old)
    .getByRole('button', { name: /^Expand row/ })
    .click();
  await page.getByRole('button', { name: 'Schedule courtesy call' }).click();
  await page.getByLabel('Call date/time').fill(`${addDays(today(), 1)}T16:30`);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('region', { name: 'Follow-up history' })).toContainText('upsell_courtesy_call');

  await rows.nth(old).getByRole('button', { name: 'Move to column…' }).click();
  await page.getByRole('menuitem').first().click();
  await expect.poll(() => order?.status_code).not.toBe('incomplete');
});

test('a note typed in an expanded row is kept if reloading the rows fails', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/upsell-status');
  const rows = page.getByRole('main').locator('tbody tr[data-place]');
  await rows
    .first()
    .getByRole('button', { name: /^Expand row/ })
    .click();
  const note = page.getByRole('textbox', { name: 'Employee note' });
  await note.fill('Calls back at five');
  platform.store
    .get(faults)
    .add({ path: '/crm/api/v1/contacts/upsell-status/', method: 'GET', status: 503, times: 99 });
  await rows.nth(1).getByRole('button', { name: 'Move to column…' }).click();
  await page.getByRole('menuitem').first().click();
  await expect(page.getByRole('main').getByRole('alert').first()).toContainText('Something went wrong');
  await expect(note).toHaveValue('Calls back at five');
});

test('a bulk approval shows how many orders failed, and keeps them selected', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/upsell-status?bucket=ordered');
  const company = platform.store.company(1);
  const [owner] = company.get(members);
  const shown = owner ? findRows(company, owner, 'ordered', {}).slice(0, 50) : [];
  const find = (status: string) => shown.find(({ order }) => order.status_code === status)?.order;
  const [open, closed] = [find('preorder'), find('cancelled')];
  for (const order of [open, closed]) {
    const invoice = `INV-${String(order?.id).padStart(6, '0')}`;
    await page.getByRole('row', { name: invoice }).getByRole('checkbox').click();
  }
  await page.getByRole('button', { name: 'Approve 2 selected' }).click();
  await expect(page.getByText('1 succeeded · 1 failed')).toBeVisible();
  await expect(page.getByText('1 selected', { exact: true })).toBeVisible();
  expect(open?.workflow_code).toBe('approved');
});

test('a manager can add, rename, configure and delete a status', async ({ page, platform, enterCrm }) => {
  await enterCrm(OWNER, '/upsell-status');
  const tab = page
    .getByRole('navigation', { name: 'Statuses', includeHidden: true })
    .getByRole('button', { name: 'Ramadan', includeHidden: true });
  await page.getByRole('button', { name: 'Status settings' }).click();
  const drawer = page.getByRole('dialog', { name: 'Status settings' });
  const part = (name: string) => drawer.getByRole('region', { name, exact: true });

  await drawer.getByRole('textbox', { name: 'Add new status' }).fill('Ramadan');
  await page.keyboard.press('Enter');
  await expect(drawer.getByRole('heading', { name: 'Ramadan' })).toBeVisible();
  await expect(tab).toBeAttached();

  const label = part('Rename').getByRole('textbox');
  await label.fill('Ramadan calls ');
  await page.keyboard.press('Enter');
  await expect(drawer.getByRole('heading', { name: 'Ramadan calls' })).toBeVisible();
  const bucket = bucketsOf(platform.store.company(1), 'upselling').at(-1);
  expect(bucket?.label_bn).toBe('Ramadan calls');
  // Once saved, the field follows changes by colleagues.
  Object.assign(bucket ?? {}, { label_bn: 'Ramadan 2027' });
  await drawer.getByRole('button', { name: 'Move up' }).click();
  await expect(label).toHaveValue('Ramadan 2027');

  await part('Code / slug').getByRole('textbox').fill('Ordered');
  await part('Code / slug').getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('The code ordered is taken.')).toBeVisible();
  await part('Code / slug').getByRole('textbox').fill('ramadan');
  await page.keyboard.press('Enter');
  await expect(part('Code / slug').getByRole('button', { name: 'Save' })).toBeDisabled();
  await part('Transfer rules').getByRole('switch', { name: 'My Call List' }).click();
  await expect
    .poll(() => platform.store.company(1).get(transferRules))
    .toContainEqual({ from: 'ramadan', to: 'my_call_list', active: true });

  await drawer.getByRole('button', { name: 'Hide status' }).click();
  await expect(tab).not.toBeAttached();
  await drawer.getByRole('button', { name: 'Recycle bin (1)' }).click();
  const bin = page.getByRole('dialog', { name: 'Recycle bin' });
  await bin.getByRole('button', { name: 'Delete' }).click();
  await bin.getByRole('button', { name: 'Delete forever?' }).click();
  await expect(bin.getByText('Recycle bin is empty.')).toBeVisible();
  // The clicked button had the focus, and is gone.
  await page.keyboard.press('Escape');
  await expect(bin).toBeHidden();
  await expect(drawer).toBeVisible();
});
