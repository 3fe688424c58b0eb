import { expect, test } from '../../e2e/fixtures';

test('prints a report in a dialog instead of the page, and never prints other dialogs', async ({
  page,
  enterCrm,
  enterErp,
}) => {
  const dialog = page.getByRole('dialog');
  const heading = page.getByRole('heading', { level: 1 });
  await enterErp('rahima@honey.example', '/leases');
  await page
    .getByRole('row', { name: /Delivery van/ })
    .getByRole('button', { name: 'View' })
    .click();
  await dialog.getByRole('tab', { name: 'Schedule' }).click();
  await page.emulateMedia({ media: 'print' });
  await expect(dialog.getByRole('row')).toHaveCount(37);
  await expect(heading).toBeHidden();

  await page.emulateMedia({ media: 'screen' });
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'New Lease' }).click();
  await expect(dialog).toBeVisible();
  await page.emulateMedia({ media: 'print' });
  await expect(dialog).toBeHidden();
  await expect(heading).toBeVisible();

  // This dialog is kept once it was open.
  await page.emulateMedia({ media: 'screen' });
  await enterCrm('rahima@honey.example', '/inventory');
  await page.getByRole('button', { name: 'Purchasing', exact: true }).click();
  await page.getByRole('button', { name: 'Open', exact: true }).first().click();
  await expect(dialog.getByRole('table')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
  await page.emulateMedia({ media: 'print' });
  await expect(heading).toBeVisible();
});
