import { expect, test } from '../../../e2e/fixtures';

test('creates a company group, and keeps the selected report when another group opens', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/consolidation');
  await page.getByRole('button', { name: 'New Group' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Name').fill('  ');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Group name is required')).toBeVisible();
  await expect(dialog.getByText('Parent company is required')).toBeVisible();
  await dialog.getByLabel('Name').fill('Shop alone');
  await dialog.getByRole('combobox', { name: 'Parent' }).click();
  await page.getByRole('option', { name: 'Sundarban Honey House' }).click();
  await dialog.getByRole('button', { name: 'Create' }).click();

  await expect(dialog).toBeHidden();
  await page.getByRole('button', { name: 'Reports: Sundarban Group' }).click();
  await expect(dialog).toContainText(/CTA: 0\.0000 \(none\)/);
  const [debit, credit] = await Promise.all(
    ['Total debit', 'Total credit'].map((name) => dialog.getByText(new RegExp(`^${name}:`)).textContent()),
  );
  expect(debit?.split(': ')[1]).toBe(credit?.split(': ')[1]);
  await dialog.getByRole('tab', { name: 'P&L' }).click();
  await expect(dialog).toContainText('Net income:');
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Reports: Shop alone' }).click();
  await expect(dialog).toContainText('Net income:');
});
