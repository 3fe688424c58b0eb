import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';

const OWNER = 'rahima@honey.example';
const API = '/crm/api/v1/analytics';

test('applies the date range to all reports, and shows one error for an invalid date', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/analytics');
  const overview = page.getByRole('region', { name: 'ANA-02 · Overview' });
  await expect(overview.getByRole('row', { name: 'Total orders' })).toBeVisible();

  const requests: string[] = [];
  page.on('request', (request) => requests.push(request.url()));
  await page.getByLabel('From').fill(' ৫/১/২০২৬ ');
  expect(requests.filter((url) => url.includes('/analytics/'))).toEqual([]);
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByLabel('From')).toHaveValue('2026-01-05');
  for (const report of ['overview', 'orders-by-source-status', 'products', 'operations', 'district-map']) {
    await expect
      .poll(() =>
        requests.some((url) => url.includes(`${API}/${report}/`) && url.includes('from=2026-01-05')),
      )
      .toBe(true);
  }

  await page.getByLabel('From').fill('yesterday');
  await page.getByLabel('From').press('Enter');
  // One message for all reports.
  await expect(page.getByRole('alert')).toContainText('“yesterday” is not a date');
  await expect(page.getByRole('region', { name: 'Products' })).toHaveText('Products');
  await page.getByLabel('From').fill('');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('a custom card layout is saved once, even if the response is lost', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/analytics');
  const mine = page.getByRole('region', { name: 'My dashboard' });
  await mine.getByRole('button', { name: 'Edit cards' }).click();
  const remove = mine.getByRole('button', { name: 'Remove' });
  await expect(remove).toHaveCount(12);
  for (let left = 12; left > 3; left--) await remove.last().click();
  await mine.getByPlaceholder('Add card').click();
  await page.getByRole('option', { name: 'Pending COD' }).click();

  const handle = mine.getByRole('button', { name: 'Drag to reorder' }).last();
  await handle.focus();
  await page.keyboard.press('Space');
  const hint = page.getByRole('status').filter({ hasText: /^Place/ });
  await expect(hint).toHaveText('Place 4 of 4');
  // The key listeners are attached shortly after the card is picked up.
  await expect(async () => {
    await page.keyboard.press('ArrowLeft');
    await expect(hint).toHaveText('Place 3 of 4', { timeout: 2000 });
  }).toPass();
  await page.keyboard.press('Space');

  await mine.getByLabel('Layout name').fill('Money first');
  // The layout is saved, but the response is lost.
  platform.store.get(faults).add({ path: `${API}/dashboard-layouts/`, method: 'POST', lost: true });
  await mine.getByRole('button', { name: 'Save layout' }).click();

  await expect(mine.getByPlaceholder('Saved views')).toHaveValue('Money first');
  await expect(mine).toContainText(/Total Orders.*Confirmed Orders.*Pending COD.*Shipped Orders/s);
  await mine.getByPlaceholder('Saved views').click();
  await expect(page.getByRole('option', { name: 'Money first' })).toHaveCount(1);
});

test('a report that fails to load can be retried', async ({ page, platform, enterCrm }) => {
  platform.store.get(faults).add({ path: `${API}/products/`, status: 503, times: 2 });
  await enterCrm(OWNER, '/analytics');
  const products = page.getByRole('region', { name: 'Products' });
  await products.getByRole('button', { name: 'Retry' }).click();
  await expect(products.getByRole('heading', { name: 'Top selling' })).toBeVisible();

  // The map and its table mark the same district.
  const map = page.getByRole('region', { name: 'District map' });
  await map.getByRole('row', { name: 'Khulna' }).hover();
  await expect(map.getByText(/^Delivery rate: \d+\.\d%$/)).toBeVisible();
});

test.describe('on touch screens', () => {
  test.use({ hasTouch: true, viewport: { width: 390, height: 844 } });

  test('tapping a district shows its figures, and reloading a report does not move its field', async ({
    page,
    platform,
    enterCrm,
  }) => {
    await enterCrm(OWNER, '/analytics');
    const map = page.getByRole('region', { name: 'District map' });
    await map.locator('path[id=Dhaka]').tap();
    await expect(map.getByText(/^Delivery rate: \d+\.\d%$/)).toBeVisible();

    const lookback = page.getByLabel('Lookback (days)');
    const days = page.getByRole('table').filter({ hasText: 'Upper' }).getByRole('row');
    await expect(days).toHaveCount(1 + 60 + 14);
    // At the end of the page, the scroll position would change when the page gets shorter.
    await page.getByText('No anomalies detected').or(page.getByText('Deviation')).scrollIntoViewIfNeeded();
    const fieldBox = await lookback.boundingBox();
    platform.store.get(faults).add({ path: `${API}/business-intelligence/`, delay: 500 });
    await lookback.fill('30');
    await expect(days).toHaveCount(0);
    expect((await lookback.boundingBox())?.y).toBeCloseTo(fieldBox?.y ?? 0, 0);
    await expect(days).toHaveCount(1 + 30 + 14);
  });
});
