import type { Page } from '@playwright/test';
import { expect, test } from '../../../../../e2e/fixtures';
import { faults } from '../../../../../services/core/faults';
import { createColumn } from '../../../../../services/crm/orders/columnChanges';
import { columns, subbuckets } from '../../../../../services/crm/orders/columns';
import { transitions } from '../../../../../services/crm/orders/statuses';

const OWNER = 'rahima@honey.example';

/** Enables the edit mode, in which each tab has a button for the column's settings. */
async function arrangeBoard(page: Page, enterCrm: (email: string, path: string) => Promise<void>) {
  await page.addInitScript(() => localStorage.setItem('brimvale.crm.column_edit_mode', '1'));
  await enterCrm(OWNER, '/orders');
}

const tabs = (page: Page) => page.getByRole('navigation', { name: 'Status', exact: true });
const openSettings = (page: Page, column: string) =>
  tabs(page)
    .getByRole('button', { name: `Edit column config: ${column}`, exact: true })
    .click();
const drawer = (page: Page) => page.getByRole('dialog', { name: 'Status config' });

test('adding, renaming, moving and hiding a column updates the tabs', async ({ page, enterCrm }) => {
  await arrangeBoard(page, enterCrm);
  const labels = tabs(page).locator('[title]:not([title^=Edit])');
  await page.getByRole('button', { name: 'Status settings' }).click();
  await page.getByRole('button', { name: 'Add new status' }).click();
  await page.getByLabel('Label (local)').fill('উপহার');
  await page.getByRole('button', { name: 'Save' }).click();

  await openSettings(page, 'উপহার');
  await drawer(page).getByLabel('English label').fill(' Gifts ');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Status renamed')).toBeVisible();
  await expect(drawer(page)).toHaveAccessibleName('Status config: Gifts');
  await drawer(page).getByRole('button', { name: 'Set status code' }).click();
  const unmap = drawer(page).getByRole('button', { name: 'Clear mapping' });
  await expect(unmap).toBeEnabled();
  await drawer(page).getByLabel('Status code (slug)').press('Enter');
  const before = await labels.allTextContents();
  await drawer(page).getByRole('button', { name: '↑' }).focus();
  await page.keyboard.press('Enter');
  await expect(page.getByText('Status order updated')).toBeVisible();
  await expect(labels.nth(before.findIndex((label) => label.startsWith('Gifts')) - 1)).toContainText('Gifts');

  await expect(unmap).toBeVisible();
  await drawer(page).getByRole('button', { name: 'Hide' }).click();
  await expect(drawer(page)).toBeHidden();
  await expect(labels.filter({ hasText: 'Gifts' })).toHaveCount(0);
});

test('hidden columns can be restored, or deleted after a confirmation', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  for (const label of ['উপহার', 'ঈদ অফার']) createColumn(company, 'raw', label).active = false;
  await arrangeBoard(page, enterCrm);
  await tabs(page).getByRole('button', { name: 'Column bin' }).click();
  const bin = page.getByRole('dialog', { name: 'Hidden statuses' });
  await bin.getByRole('group', { name: 'উপহার' }).getByRole('button', { name: 'Restore' }).click();
  await expect(tabs(page).getByText('উপহার')).toBeVisible();
  await expect(bin.getByRole('group')).toHaveCount(1);
  await bin.getByRole('button', { name: 'Delete permanently' }).dblclick();
  await expect(bin.getByText('This removes the status')).toBeVisible();
  await bin.getByRole('button', { name: 'Confirm delete' }).click();
  await expect(bin.getByText('No hidden statuses.')).toBeVisible();
  expect(company.get(columns).map(({ label_bn }) => label_bn)).not.toContain('ঈদ অফার');
});

test('a refused change keeps the input, and a column with its own status allows transitions', async ({
  page,
  platform,
  enterCrm,
}) => {
  await arrangeBoard(page, enterCrm);
  await openSettings(page, 'Draft 1');
  const name = drawer(page).getByLabel('Label (local)');
  const code = drawer(page).getByLabel('Status code (slug)');
  const failure = (text: string) => drawer(page).getByRole('alert').filter({ hasText: text });

  await name.fill('উপহার');
  platform.store.get(faults).add({ path: '/crm/api/v1/order-workflows/raw/columns/draft_1/', status: 503 });
  await drawer(page).getByRole('button', { name: 'Save' }).click();
  await expect(failure('Something went wrong at Brimvale')).toBeVisible();
  await code.fill('hold');
  await drawer(page).getByRole('button', { name: 'Set status code' }).click();
  await expect(failure('Another column stands for hold.')).toBeVisible();
  await expect(code).toHaveValue('hold');
  await expect(name).toHaveValue('উপহার');

  await code.fill('gift');
  await drawer(page).getByRole('button', { name: 'Set status code' }).click();
  await expect(failure('Another column')).toBeHidden();
  await expect(drawer(page).getByText('Locked — 3 order(s) reference this status.')).toBeVisible();
  await expect(drawer(page).getByRole('button', { name: 'Clear mapping' })).toBeDisabled();
  await expect(name).toHaveValue('উপহার');
  const company = platform.store.company(1);
  expect(company.get(columns).find(({ column_key }) => column_key === 'draft_1')?.label_bn).toBe('ড্রাফট ১');

  // Both are switched before the first response.
  const matrix = '/crm/api/v1/order-statuses/transitions/matrix/';
  platform.store.get(faults).add({ path: matrix, method: 'PUT', delay: 500, times: 2 });
  const ways = ['hold', 'cancelled'].map((to_code) => ({
    from_code: 'gift',
    to_code,
    requires_permission: '',
  }));
  const box = (to: string) => drawer(page).getByRole('checkbox', { name: `gift→${to}` });
  for (const { to_code } of ways) await box(to_code).click();
  for (const { to_code } of ways) {
    await expect(box(to_code)).toBeEnabled();
    await expect(box(to_code)).toBeChecked();
  }
  expect(company.get(transitions)).toEqual(expect.arrayContaining(ways));
  platform.store.get(faults).add({ path: matrix, method: 'PUT', status: 409, times: 1 });
  await box('hold').click();
  const targets = drawer(page).getByRole('region', { name: 'allowed targets' });
  await expect(targets.getByRole('alert')).toBeVisible();
  await expect(box('hold')).toBeChecked();
});

test('sub-statuses of incomplete orders can be added, renamed and sorted by keyboard', async ({
  page,
  platform,
  enterCrm,
}) => {
  await arrangeBoard(page, enterCrm);
  await page.getByRole('button', { name: 'Status settings' }).click();
  await page.getByRole('button', { name: 'Add new incomplete status' }).click();
  await expect(drawer(page).getByLabel('New sub-status label')).toBeFocused();
  await page.keyboard.type('Radio');
  await page.keyboard.press('Enter');
  const row = (name: string) => drawer(page).getByRole('group', { name, exact: true });
  await expect(row('Radio')).toBeVisible();

  await row('TikTok').getByRole('textbox').fill('Clips');
  await row('Radio').getByRole('textbox').fill('Radio show');
  await row('Radio').getByRole('button', { name: 'Save' }).click();
  await expect(row('Radio show')).toBeVisible();
  await expect(row('TikTok').getByRole('textbox')).toHaveValue('Clips');

  const move = async (end: string) => {
    await row('Pending').getByRole('button', { name: 'Drag to reorder' }).focus();
    await page.keyboard.press('Space');
    // The first arrow key may be pressed before the positions are measured.
    await expect(async () => {
      await page.keyboard.press('ArrowDown');
      await expect(page.getByText('Place 2 of 13')).toBeAttached({ timeout: 2000 });
    }).toPass();
    await page.keyboard.press(end);
  };
  const codes = () =>
    platform.store
      .company(1)
      .get(subbuckets)
      .map(({ code }) => code);
  await move('Escape');
  await expect(drawer(page)).toBeVisible();
  expect(codes()[0]).toBe('IC_pending');
  await move('Space');
  await expect(page.getByText('Status order updated')).toBeVisible();
  expect(codes().slice(0, 2)).toEqual(['IC_website_incomplete', 'IC_pending']);

  await row('Pending').getByRole('button', { name: 'Hide' }).click();
  await expect(row('Pending').getByRole('button', { name: 'Restore' })).toBeVisible();
  await expect(drawer(page).getByRole('checkbox', { name: 'incomplete→IC_pending' })).not.toBeChecked();
  await page.keyboard.press('Escape');
  await tabs(page).getByRole('button', { name: 'Incomplete' }).first().click();
  const parts = page.getByRole('navigation', { name: 'Incomplete sub-statuses' });
  await expect(parts.getByRole('button').first()).toContainText('Website Incomplete');
  await expect(parts.getByRole('button', { name: 'Pending' })).toHaveCount(0);
});

test('the bulk action settings decide which buttons appear for selected orders', async ({
  page,
  platform,
  enterCrm,
}) => {
  await arrangeBoard(page, enterCrm);
  await page.getByRole('button', { name: 'Status settings' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Bulk Actions' }).click();
  const config = page.getByRole('dialog', { name: 'Bulk Actions config' });
  const menu = config.getByRole('switch', { name: 'Show dropdown menu' });
  platform.store.get(faults).add({
    path: '/crm/api/v1/orders/bulk-actions-config/',
    method: 'PUT',
    status: 503,
  });
  await config.getByRole('switch', { name: 'Hold' }).click();
  await expect(config.getByRole('alert')).toHaveText(
    'Something went wrong at Brimvale. Try again in a few minutes.',
  );
  await menu.click();
  await expect(page.getByText('Bulk Actions config saved')).toBeVisible();
  await expect(config.getByRole('switch', { name: 'Hold' })).toBeChecked();
  await page.keyboard.press('Escape');

  await page.getByRole('checkbox', { name: /^INV-/ }).first().click();
  await expect(page.getByRole('button', { name: '→ Hold' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Bulk Actions' })).toHaveCount(0);
});
