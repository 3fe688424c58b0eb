import type { Page } from '@playwright/test';
import { addMonths, monthEnd as endOf, monthStart as startOf, today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

/** The previous month, which is still open in the sample data. */
const lastMonth = addMonths(today(), -1);
const [monthStart, monthEnd] = [startOf(lastMonth), endOf(lastMonth)];

async function pick(page: Page, label: string, option: string | RegExp) {
  await page.getByRole('combobox', { name: label }).click();
  await page.getByRole('option', { name: option }).click();
}

async function revalue(page: Page, rate: string) {
  await page.goto('/erp/fx-revaluations');
  await pick(page, 'Foreign-currency account', /USD/);
  await pick(page, 'Gain / loss account', /^4900/);
  await page.getByLabel('Date').fill(monthEnd);
  await page.getByLabel('Foreign balance').fill('1000');
  await page.getByLabel('Exchange rate').fill(rate);
  await page.getByRole('button', { name: 'Revalue' }).click();
}

test('revalues and closes a month, which then rejects postings until it is reopened', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/close');
  await revalue(page, '1e3');
  await expect(page.getByText('Write it like 1250.50')).toBeVisible();
  await page.getByLabel('Exchange rate').fill('131.5');
  await page.getByRole('button', { name: 'Revalue' }).click();
  await expect(page.getByRole('region', { name: 'Revaluation result' })).toContainText(/Journal entry: #\d+/);

  await page.goto('/erp/close');
  await pick(page, 'Fiscal period', new RegExp(`${monthStart}.*\\(open\\)`));
  await page.getByRole('button', { name: 'Create checklist' }).click();
  const tasks = page.getByRole('region', { name: 'Checklist & Close' });
  // Each task takes one key press: the focus moves to the next one when a task is done.
  await tasks.getByRole('button', { name: 'Done: Reconcile bank' }).press('Enter');
  await expect(tasks.getByRole('button', { name: 'Done: Review AR aging' })).toBeFocused();
  await tasks.getByRole('link', { name: 'Review trial balance' }).click();
  await expect(page.getByLabel('Start date')).toHaveValue(monthStart);
  await page.goBack();
  await tasks.getByRole('button', { name: 'Certify: Certify cash account' }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByRole('button', { name: 'Certify' })).toBeDisabled();
  await pick(page, 'Account', /^1000/);
  await dialog.getByRole('button', { name: 'Certify' }).click();
  await expect(tasks).toContainText('Done: 1/8 · Certified: 1');

  await tasks.getByRole('button', { name: 'Close books' }).click();
  await expect(dialog.getByRole('listitem')).toHaveCount(6);
  await dialog.getByRole('button', { name: /^Override close/ }).click();
  await expect(page.getByText(/Books closed — Period #\d+ \(closed\)/)).toBeVisible();
  await expect(tasks.getByRole('button', { name: 'Close books' })).toBeDisabled();

  await revalue(page, '140');
  await expect(page.getByRole('alert')).toContainText(
    `The books of ${monthStart} to ${monthEnd} are closed.`,
  );

  await page.goto('/erp/close');
  await pick(page, 'Fiscal period', new RegExp(`${monthStart}.*\\(closed\\)`));
  await tasks.getByRole('button', { name: 'Reopen' }).click();
  await dialog.getByRole('button', { name: 'Confirm reopen' }).click();
  await expect(dialog.getByText('Reason is required')).toBeVisible();
  await dialog.getByLabel('Reason (required)').fill('A bill came late');
  await dialog.getByRole('button', { name: 'Confirm reopen' }).click();
  await expect(page.getByText(/Reopened — Period #\d+ \(open\)/)).toBeVisible();
  await revalue(page, '140');
  await expect(page.getByRole('region', { name: 'Revaluation result' })).toBeVisible();
});

test('a read-only user cannot create a checklist, or close and reopen periods', async ({
  page,
  enterErp,
}) => {
  await enterErp('shirin@honey.example', '/close');
  await pick(page, 'Fiscal period', new RegExp(monthStart));
  await expect(page.getByRole('button', { name: 'Create checklist' })).toBeDisabled();
  await page.goto('/erp/fiscal-periods');
  // The sample's fiscal years begin in July.
  const year = addMonths(monthStart, -6).slice(0, 4);
  await page.getByRole('button', { name: new RegExp(`^${year}`) }).click();
  await expect(page.getByRole('cell', { name: monthStart })).toBeVisible();
  await expect(page.getByRole('button', { name: /^(Close|Reopen) #/ })).toHaveCount(0);
});

test('offers a retry when the permission check fails', async ({ page, platform, enterErp }) => {
  platform.store
    .get(faults)
    .add({ path: '/erp/api/close/checklists/ensure', method: 'POST', status: 502, times: 9 });
  await enterErp('rahima@honey.example', '/close');
  await pick(page, 'Fiscal period', new RegExp(`${monthStart}.*\\(open\\)`));
  const create = page.getByRole('button', { name: 'Create checklist' });
  await expect(create).toBeDisabled();
  const retry = page.getByRole('button', { name: 'Retry' });
  await expect(retry).toBeVisible();
  platform.store.get(faults).clear();
  await retry.click();
  await expect(create).toBeEnabled();
});

test('edits the task template, and resets it to the default', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/close');
  await page.getByRole('tab', { name: 'Task Template' }).click();
  await expect(page.getByText('No template tasks')).toBeVisible();
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Delete: Post depreciation' }).click();
  await dialog.getByRole('button', { name: 'Add' }).click();
  const added = dialog.getByRole('group').last();
  await expect(added.getByLabel('Sequence')).toHaveValue('80');
  await added.getByLabel('Name').fill('Count the stock');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog.getByRole('alert')).toContainText('Every task needs a name and a code.');
  await added.getByLabel('Code').fill('count_stock');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('cell', { name: 'Count the stock' })).toBeVisible();
  await expect(page.getByRole('cell', { name: 'Post depreciation' })).toBeHidden();

  await page.getByRole('button', { name: 'Reset to default' }).click();
  await expect(page.getByRole('cell', { name: 'Post depreciation' })).toBeVisible();
  await expect(page.getByRole('cell', { name: 'Count the stock' })).toBeHidden();
});

test('warns before overwriting a task template that another user has changed', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/close');
  await page.getByRole('tab', { name: 'Task Template' }).click();
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  const dialog = page.getByRole('dialog');
  const save = dialog.getByRole('button', { name: 'Save' });
  await dialog.getByRole('button', { name: 'Delete: Post depreciation' }).click();

  const path = '/erp/api/close/template';
  const body = [{ code: 'count_stock', label: 'Count the stock', seq: 10, requires_account: false }];
  platform.store.get(faults).add({ path, method: 'POST', status: 503, delay: 500 });
  const sent = page.waitForRequest((request) => request.method() === 'POST' && request.url().includes(path));
  await save.click();
  await sent;
  platform.store.get(faults).add({ path, method: 'GET', status: 200, body, times: 99 });
  // The failed query is refetched in the background, behind the dialog.
  await expect(page.getByText('Count the stock')).toBeAttached();
  await save.click();
  await expect(dialog.getByRole('alert')).toContainText('Somebody else has changed this meanwhile');
  await save.click();
  await expect(dialog).toBeHidden();
});
