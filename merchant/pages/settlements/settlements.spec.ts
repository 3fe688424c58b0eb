import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { orders } from '../../../services/crm/orders/orders';
import { shipments } from '../../../services/crm/orders/shipments';

const OWNER = 'rahima@honey.example';

test('a courier statement is uploaded once, and matching it shows unknown parcels', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const parcel = company
    .get(orders)
    .all.flatMap(({ id }) => company.get(shipments).ofOrder(id))
    .find(({ cod_amount }) => cod_amount >= 1000);
  if (!parcel) throw new Error('No parcel is worth a thousand');
  await enterCrm(OWNER, '/settlements');
  const upload = page.getByRole('button', { name: 'Upload batch' });
  await page.getByRole('combobox', { name: 'Courier' }).click();
  await page.getByRole('option').first().click();
  await page.getByLabel('Batch ref').fill('SF-77');
  await page.getByLabel('Statement date').fill('2026-12-2');
  await page
    .getByLabel('CSV text')
    .fill(
      [
        'awb_no\tcod_stated\tcharge_stated',
        `${parcel.awb_no}\t${parcel.cod_amount.toLocaleString('en')}.00\t60`,
        'SF-404\t500\t60',
      ].join('\n'),
    );
  await expect(upload).toBeDisabled();
  await expect(page.getByText('Write the date as YYYY-MM-DD')).toBeVisible();
  await page.getByLabel('Statement date').fill('31/11/2026');
  await upload.click();
  await expect(page.getByRole('alert')).toContainText('There is no such day.');
  await page.getByLabel('Statement date').fill('২০/১২/২০২৬');

  platform.store.get(faults).add({ path: '/crm/api/v1/settlements/', method: 'POST', lost: true });
  await upload.click();
  await expect(page.getByLabel('CSV text')).toHaveValue('');
  await expect(page.getByLabel('Statement date')).toHaveValue('2026-12-20');
  const row = page.getByRole('row', { name: 'SF-77' });
  await expect(row).toHaveCount(1);

  await row.getByRole('button', { name: 'Run match' }).click();
  await expect(row).toContainText('matched 1 · mismatch 0 · not_found 1');
  await row.getByRole('link', { name: 'SF-77' }).click();
  await expect(page.getByRole('heading', { name: 'SF-77' })).toBeVisible();
  await expect(page.getByRole('row', { name: 'SF-404' })).toContainText('not_found');
});

test('tables are printed with all columns and in light colours, even in dark mode', async ({
  page,
  enterCrm,
}) => {
  // A page with the shared table component, and one with a table of its own.
  for (const address of ['/settlements', '/inventory']) {
    await page.emulateMedia({ media: 'screen' });
    await enterCrm(OWNER, address);
    const root = page.locator('html');
    await expect(root).toHaveCSS('color-scheme', 'dark');
    await page.evaluate(() => dispatchEvent(new Event('beforeprint')));
    await page.emulateMedia({ media: 'print' });
    await page.setViewportSize({ width: 718, height: 1000 });
    await expect(root).toHaveCSS('color-scheme', 'light');
    // Browsers scale down pages that are wider than the paper, but would crop hidden overflow.
    const end = await page
      .getByRole('table')
      .last()
      .evaluate((table) => table.getBoundingClientRect().right);
    expect(end).toBeGreaterThan(718);
    expect(await root.evaluate(({ scrollWidth }) => scrollWidth)).toBeGreaterThanOrEqual(Math.floor(end));
    await page.evaluate(() => dispatchEvent(new Event('afterprint')));
    await expect(root).toHaveCSS('color-scheme', 'dark');
  }
});

test('pending sales can be sent to accounting', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/accounting');
  await expect(page.getByText('erp_sync_enabled=true', { exact: false }).first()).toBeVisible();
  await page.getByRole('combobox', { name: 'Delivery status' }).click();
  await page.getByRole('option', { name: 'pending' }).click();
  await expect(page.getByRole('cell', { name: 'delivered' })).toHaveCount(0);
  await page.getByRole('button', { name: 'Dispatch pending' }).click();
  await expect(page.getByText(/^posted [1-9]/)).toBeVisible();
  await expect(page.getByText('No ACC outbox deliveries yet')).toBeVisible();
});
