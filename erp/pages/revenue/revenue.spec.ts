import { expect, test } from '../../../e2e/fixtures';

test('posts the revenue of a month only once when it is run twice', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/revenue');
  const open = page.getByRole('row', { name: /INV-.*open$|INV-.*open —/ });
  await expect(open.first()).toBeVisible();
  const before = await open.count();
  const month = /\d{4}-\d\d-\d\d → \d{4}-\d\d-\d\d/.exec(await open.first().innerText())?.[0] ?? '';

  await page.getByRole('combobox', { name: 'Recognition period' }).fill(month);
  await page.getByRole('option', { name: month }).click();
  await page.getByRole('button', { name: 'Run Recognition' }).click();
  await expect(page.getByText('Recognition: 1 schedule posted')).toBeVisible();
  await expect(open).toHaveCount(before - 1);
  await page.getByRole('button', { name: 'Run Recognition' }).click();
  await expect(page.getByText('Recognition: 0 schedules posted')).toBeVisible();
});

test('explains which permission is missing to run revenue recognition', async ({ page, enterErp }) => {
  await enterErp('shirin@honey.example', '/revenue');
  await page.getByRole('button', { name: 'Run Recognition' }).hover();
  await expect(page.getByText('You do not have rev.manage permission')).toBeVisible();
});
