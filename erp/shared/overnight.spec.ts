import { addDays, monthEnd, monthStart, today } from '../../common/days';
import { expect, test } from '../../e2e/fixtures';

// It is still the evening before there.
test.use({ timezoneId: 'Europe/London' });

test('what stays open overnight is of the new day in Bangladesh, but for days that were chosen', async ({
  page,
  enterErp,
}) => {
  const last = monthEnd(today());
  const next = addDays(last, 1);
  const setClock = async (time: string) => {
    await page.clock.setFixedTime(`${time}+06:00`);
    // As when somebody comes back to the device.
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  };
  await enterErp('rahima@honey.example');
  for (const [path, label, button] of [
    ['/reports', 'Start date'],
    ['/analytics', 'As of date'],
    ['/entries/new', 'Date'],
    ['/invoices', 'Invoice Date', 'New Invoice'],
  ] as const) {
    await setClock(`${last}T23:58`);
    await page.goto(`/erp${path}`);
    if (button) await page.getByRole('button', { name: button }).click();
    const day = page.getByLabel(label);
    await expect(day).toHaveValue(path === '/reports' ? monthStart(last) : last);
    await setClock(`${next}T00:01`);
    await expect(day).toHaveValue(next);
    await day.fill(last);
    await setClock(`${addDays(next, 1)}T00:01`);
    await expect(day).toHaveValue(last);
  }
});
