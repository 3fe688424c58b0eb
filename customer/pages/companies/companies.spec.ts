import { enterPortal, NUSRAT, TANVIR } from '../../../e2e/consumer';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

test('only a customer with an order can rate a company, but any user can report it', async ({
  page,
  platform,
}) => {
  await enterPortal(page, platform, NUSRAT, '/companies/1');
  const submit = page.getByRole('button', { name: 'Submit' });
  await expect(page.getByText('4.4 (7 ratings)')).toBeVisible();
  await expect(submit).toBeDisabled();
  await page.getByRole('radiogroup').click({ position: { x: 10, y: 10 } });
  const refusal = { status: 503, body: { detail: 'Try again later.' } };
  const path = '/customer/api/v1/companies/1/rate/';
  platform.store.get(faults).add({ path, ...refusal });
  await submit.click();
  await expect(page.getByRole('alert')).toHaveText(refusal.body.detail);
  platform.store.get(faults).add({ path, lost: true });
  await submit.click();
  await expect(page.getByRole('heading', { name: 'Change your rating' })).toBeVisible();
  await expect(page.getByText('4 (8 ratings)')).toBeVisible();
  const saved = page.getByText('Your rating has been saved.');
  await expect(saved).toBeVisible();
  await page.getByLabel('Comment').fill('Sticky jar');
  await expect(saved).toBeHidden();
  await page.reload();
  await expect(page.getByLabel('Comment')).toHaveValue('Sticky jar');
  await page.getByRole('textbox', { name: 'Message merchant' }).fill('Do you have khalisha honey?');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByRole('log')).toContainText('Do you have khalisha honey?');

  await enterPortal(page, platform, TANVIR, '/companies/1');
  const reason = 'Only customers with a delivered order from this company can rate it.';
  await expect(page.getByText(reason)).toBeVisible();
  await page.getByRole('button', { name: 'Report this company' }).click();
  await expect(page.getByRole('button', { name: 'Send report' })).toBeDisabled();
  await page.getByRole('combobox', { name: 'Reason' }).click();
  await page.getByRole('option', { name: 'Suspected fraud' }).click();
  await page.getByLabel('Details').fill('I paid for two jars.');
  await page.reload();
  await expect(page.getByLabel('Details')).toHaveValue('I paid for two jars.');
  await page.getByRole('button', { name: 'Send report' }).click();
  await expect(page.getByTestId('report-sent')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Report this company' })).toBeHidden();
});
