import { expect, test } from '../../../e2e/fixtures';

test('a document is cleared, or marked as rejected for a reason', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/e-invoices');
  const dialog = page.getByRole('dialog');
  const generated = page.getByRole('row', { name: /generated/ });
  const failed = page.getByRole('row', { name: /failed/ });
  await expect(
    page.getByRole('row', { name: /rejected/ }).getByRole('button', { name: /Clear/ }),
  ).toHaveCount(0);

  // Cancelling returns to the document's details.
  await failed.getByRole('button', { name: /Clear/ }).click();
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await expect(dialog.getByText('The tax system did not answer.')).toBeVisible();
  await page.keyboard.press('Escape');

  await generated.getByRole('button', { name: /Clear/ }).click();
  await dialog.getByRole('button', { name: 'Clear', exact: true }).click();
  await expect(generated).toHaveCount(0);
  await failed.getByRole('button', { name: /Clear/ }).click();
  await dialog.getByLabel('Reject reason').fill('Wrong buyer');
  await dialog.getByRole('button', { name: 'Clear', exact: true }).click();
  await expect(page.getByRole('row', { name: /rejected/ })).toHaveCount(2);
});
