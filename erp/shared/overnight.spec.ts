import type { Page } from '@playwright/test';
import { addDays, monthEnd, monthStart, today } from '../../common/values/days';
import { expect, isPermissionProbe, test } from '../../e2e/fixtures';
import { faults } from '../../services/core/faults';

// In this time zone, it's still the evening before.
test.use({ timezoneId: 'Europe/London' });

const last = monthEnd(today());
const next = addDays(last, 1);

async function setClock(page: Page, time: string) {
  await page.clock.setFixedTime(`${time}+06:00`);
  // Simulates returning to the page.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
}

test('default dates change at midnight in Bangladesh, but selected dates stay', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example');
  for (const [path, label, button] of [
    ['/reports', 'Start date'],
    ['/analytics', 'As of date'],
    ['/entries/new', 'Date'],
    ['/invoices', 'Invoice Date', 'New Invoice'],
  ] as const) {
    await setClock(page, `${last}T23:58`);
    await page.goto(`/erp${path}`);
    if (button) await page.getByRole('button', { name: button }).click();
    const day = page.getByLabel(label);
    await expect(day).toHaveValue(path === '/reports' ? monthStart(last) : last);
    await setClock(page, `${next}T00:01`);
    await expect(day).toHaveValue(next);
    await day.fill(last);
    await setClock(page, `${addDays(next, 1)}T00:01`);
    await expect(day).toHaveValue(last);
  }
});

test('midnight does not scroll the dashboard or change the period of a tax return', async ({
  page,
  enterErp,
}) => {
  await page.setViewportSize({ width: 1440, height: 500 });
  await enterErp('rahima@honey.example');
  await setClock(page, `${last}T23:58`);
  await page.reload();
  const dashboard = page.getByRole('main');
  await expect(dashboard).toContainText(`As of ${last}`);
  await dashboard.evaluate((main) => main.scrollTo(0, 150));
  await setClock(page, `${next}T00:01`);
  await expect(dashboard).toContainText(`As of ${next}`);
  expect(await dashboard.evaluate((main) => main.scrollTop)).toBe(150);

  await setClock(page, `${last}T23:58`);
  await page.goto('/erp/tax');
  await page.getByRole('tab', { name: 'Returns' }).click();
  await page.getByLabel('Period end').fill(addDays(last, -1));
  await setClock(page, `${next}T00:01`);
  await expect(page.getByLabel('Period start')).toHaveValue(monthStart(last));
  // The new day must not count as a change by another user.
  const computing = page.waitForRequest('**/tax/returns/compute');
  await page.getByRole('button', { name: 'Compute' }).click();
  expect((await computing).postDataJSON()).toMatchObject({ period_end: addDays(last, -1) });
});

test('failed requests at midnight do not close the open form or hide buttons', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example');
  await setClock(page, `${last}T23:58`);
  await page.goto('/erp/industry');
  await page.getByRole('tab', { name: 'POS Closing' }).click();
  await page.getByRole('button', { name: 'New daily closing' }).first().click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Sales total').fill('900');
  await dialog.getByLabel('Cash').fill('900');
  platform.store.get(faults).add({ path: '/erp/api/', cut: true });
  const asking = page.waitForEvent('requestfailed', (request) => request.url().includes('/industry/packs'));
  await setClock(page, `${next}T00:01`);
  await asking;
  platform.store.get(faults).clear();
  await dialog.getByRole('button', { name: 'Save draft' }).click();
  await expect(page.getByRole('row', { name: /Cash 900/ })).toContainText(last);

  // The same for errors of the service.
  await page.goto('/erp/fiscal-periods');
  await page.getByRole('button', { name: /open/ }).first().click();
  const close = page.getByRole('button', { name: /^Close #/ }).first();
  await expect(close).toBeVisible();
  platform.store.get(faults).add({ path: '/erp/api/', method: 'POST', status: 502, times: 9 });
  const answer = page.waitForResponse((response) => isPermissionProbe(response.url()));
  await setClock(page, `${addDays(next, 1)}T00:01`);
  await answer;
  await expect(close).toBeVisible();
});

test('a failed cash count keeps its date after midnight and a reload', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example');
  await setClock(page, `${last}T23:58`);
  await page.goto('/erp/cash-integrity');
  await page.getByRole('combobox', { name: 'Money Account' }).fill('1000');
  await page.getByRole('option', { name: /^1000 — / }).click();
  await page.getByLabel('Counted Amount').fill('12');
  platform.store.get(faults).add({ path: '/erp/api/', cut: true });
  await page.getByRole('button', { name: 'Record Count' }).click();
  await expect(page.getByRole('alert').filter({ hasText: 'cannot be reached' }).first()).toBeVisible();
  await setClock(page, `${next}T00:01`);
  platform.store.get(faults).clear();
  await page.reload();
  await expect(page.getByLabel('Counted Amount')).toHaveValue('12');
  await expect(page.getByLabel('Count Date')).toHaveValue(last);
});
