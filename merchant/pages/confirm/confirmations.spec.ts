import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { waitingCalls } from '../../../services/crm/orders/confirmQueue';
import { fraudChecks } from '../../../services/crm/orders/fraud';
import { orders } from '../../../services/crm/orders/orders';

const OWNER = 'rahima@honey.example';

test('a user can claim and complete confirmation calls until none are left', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const [unanswered, claimed] = waitingCalls(company).filter(({ item }) => item.assignee_user_id === null);
  // The user has claimed this call before, but the customer hasn't answered yet.
  if (unanswered) unanswered.item.assignee_user_id = 1;
  await enterCrm(OWNER, '/confirm');
  const claim = page.getByRole('button', { name: 'Claim next call' });
  const fail = { path: '/crm/api/v1/queues/order_confirm/claim-next/', status: 503 };
  platform.store.get(faults).add(fail);
  await claim.click();
  await expect(page.getByRole('main').getByRole('alert')).toHaveText(
    'Something went wrong at Brimvale. Try again in a few minutes.',
  );
  // The call is claimed, but the response is lost: no colleague could claim this call any more.
  platform.store.get(faults).add({ path: '/crm/api/v1/queues/order_confirm/claim-next/', lost: true });
  await claim.click();
  await expect(page).toHaveURL(new RegExp(`/crm/orders/${claimed?.order.id}$`));
  const complete = page
    .getByRole('region', { name: 'Fraud check' })
    .getByRole('button', { name: 'Complete call' });
  await complete.click();
  await expect(complete).toBeHidden();
  expect(waitingCalls(company).some(({ order }) => order === claimed?.order)).toBe(false);

  // Colleagues have taken all calls but one.
  const [last, ...others] = waitingCalls(company);
  if (last) last.item.assignee_user_id = 3;
  for (const { order } of others) order.recycled = true;
  await page.goBack();
  await expect(page.getByRole('row')).toHaveCount(2);
  await claim.click();
  await expect(page.getByText('No waiting calls to claim')).toBeVisible();
  await page.getByRole('button', { name: 'Complete call' }).click();
  await expect(page.getByText('No open confirmation calls')).toBeVisible();
});

test('a reviewer approves a large discount and rejects another order', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const [first, second] = fraudChecks(
    company,
    ({ decision, signals }) => decision === 'needs_review' && signals.high_discount,
  );
  await enterCrm(OWNER, '/confirm');
  await page.getByRole('button', { name: 'Needs review' }).click();
  await expect(page).toHaveURL(/\?tab=review$/);
  const row = (id: number | undefined) => page.getByRole('row', { name: `#${id} ` });
  await expect(row(first?.order_id)).toContainText('Discount threshold');
  await row(second?.order_id).getByLabel('Review reason').fill(' Nobody answers ');
  const request = page.waitForRequest('**/decide/');
  await row(first?.order_id).getByRole('button', { name: 'Approve' }).click();
  expect((await request).postDataJSON()).toEqual({ decision: 'approved' });
  await expect(row(first?.order_id)).toBeHidden();

  await row(second?.order_id).getByRole('button', { name: 'Reject' }).click();
  const dialog = page.getByRole('dialog', { name: 'Reject fraud check?' });
  await expect(dialog).toContainText(`cancel order #${second?.order_id}`);
  platform.store.get(faults).add({ path: '/crm/api/v1/fraud-checks/', method: 'POST', status: 503 });
  await dialog.getByRole('button', { name: 'Reject' }).click();
  await expect(dialog.getByRole('alert')).toHaveText(
    'Something went wrong at Brimvale. Try again in a few minutes.',
  );
  await dialog.getByRole('button', { name: 'Reject' }).click();
  await expect(dialog).toBeHidden();
  await expect(row(second?.order_id)).toBeHidden();
  expect(second?.signals.decision_log.at(-1)?.reason).toBe('Nobody answers');
  expect(company.get(orders).get(second?.order_id ?? 0).status_code).toBe('cancelled');

  await page.getByRole('combobox', { name: 'Decision' }).click();
  await page.getByRole('option', { name: 'Pending' }).click();
  await expect(page.getByText('No checks awaiting review')).toBeVisible();
  await page.getByRole('combobox', { name: 'Decision' }).click();
  await page.getByRole('option', { name: 'Rejected' }).click();
  await expect(row(second?.order_id)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Approve' })).toHaveCount(0);
});
