import { addMonths, today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';

test('nets the balances of two companies, and reverses the netting run', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/intercompany');
  await page.getByRole('button', { name: 'View #1' }).click();
  const relation = page.getByRole('dialog', { name: 'Relation Detail' });
  await expect(relation).toContainText('Due to B:6450.0000');

  await relation.getByRole('tab', { name: 'Netting runs' }).click();
  await expect(relation.getByText('No netting runs')).toBeVisible();
  const newRun = async (day: string) => {
    await relation.getByRole('button', { name: 'New Run' }).click();
    const dialog = page.getByRole('dialog', { name: 'New Netting Run' });
    await dialog.getByRole('button', { name: 'Create' }).click();
    await expect(dialog.getByText('As-of date is required')).toBeVisible();
    await dialog.getByLabel('Date').fill(day);
    await dialog.getByRole('button', { name: 'Create' }).click();
    await expect(dialog).toBeHidden();
  };
  // Nothing can be posted if the month is closed in either company.
  await newRun(addMonths(today(), -3));
  await relation.getByRole('button', { name: 'Post' }).click();
  await expect(page.getByRole('alert').filter({ hasText: 'are closed' })).toBeVisible();

  await newRun(today());
  const run = relation.getByRole('row', { name: /#2/ });
  await run.getByRole('button', { name: 'Post' }).click();
  await expect(run).toContainText('posted');
  await relation.getByRole('tab', { name: 'Net position' }).click();
  await expect(relation).toContainText('Due to B:0.0000');
  await relation.getByRole('tab', { name: 'Netting runs' }).click();
  await run.getByRole('button', { name: 'Storno' }).click();
  await expect(run).toContainText('reversed');
  await expect(run.getByRole('button')).toHaveCount(0);
  await relation.getByRole('tab', { name: 'Net position' }).click();
  await expect(relation).toContainText('Due to B:6450.0000');
});
