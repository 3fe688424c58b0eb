import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { followUps } from '../../../services/crm/inbox/followUps';

const OWNER = 'rahima@honey.example';

test('follow-ups can be rescheduled and completed, and the report counts each outcome once', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/follow-ups');
  await expect(page.getByText('Open 6 · due today 2 · overdue 2')).toBeVisible();
  // Back from a customer restores the filter.
  const filter = page.getByRole('combobox', { name: 'Due filter' });
  await filter.click();
  await page.getByRole('option', { name: 'Overdue' }).click();
  await page.getByRole('link', { name: '#40' }).click();
  await expect(page).toHaveURL(/\/contacts\/40$/);
  await page.goBack();
  await expect(filter).toHaveValue('Overdue');
  await filter.click();
  await page.getByRole('option', { name: 'All open' }).click();

  const first = page.getByRole('row').nth(1);
  const later = (await first.getByRole('link', { name: '#40' }).textContent()) ?? '';
  await first.getByRole('button', { name: 'Reschedule' }).click();
  const dialog = page.getByRole('dialog');
  for (const invalidTime of ['soon', '2030-02-30T10:00']) {
    await dialog.getByLabel('New due at').fill(invalidTime);
    await dialog.getByRole('button', { name: 'Reschedule' }).click();
    await expect(dialog.getByRole('alert')).toContainText(`“${invalidTime}” is not a time`);
  }
  await dialog.getByLabel('New due at').fill('২০৩০-০১-০১T১০:০০');
  await dialog.getByRole('button', { name: 'Reschedule' }).click();
  await expect(page.getByRole('row').last()).toContainText(later);
  await expect(page.getByRole('row').last()).toContainText('2030-01-01T10:00+06:00');

  const done = page.getByRole('row').filter({ has: page.getByRole('link', { name: '#41' }) });
  await done.getByRole('button', { name: 'Complete' }).click();
  await dialog.getByRole('combobox', { name: 'Outcome' }).click();
  await page.getByRole('option', { name: 'Order created' }).click();
  // An invalid order id would be saved as none.
  await dialog.getByLabel('Result order ID').fill('the last one');
  await dialog.getByRole('button', { name: 'Complete' }).click();
  await expect(dialog.getByRole('alert')).toContainText('Enter a whole number.');
  await dialog.getByLabel('Result order ID').fill('#20');
  platform.store.get(faults).add({ path: '/crm/api/v1/follow-ups/', method: 'POST', lost: true });
  await dialog.getByRole('button', { name: 'Complete' }).click();
  await expect(dialog).toBeHidden();
  await expect(done).toHaveCount(0);
  expect(platform.store.company(1).get(followUps)[1]).toMatchObject({ status: 'done', result_order_id: 20 });

  await page.getByRole('link', { name: 'ANA-15 booking rate' }).click();
  await expect(page.getByText('2 order_created of 4 completed')).toBeVisible();
  await page.getByLabel('From').fill('2031-01-01');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByText('No completed outcomes in this range.')).toBeVisible();
});
