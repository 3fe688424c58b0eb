import { addMonths, monthOf, today } from '../../../../common/values/days';
import { breakConnection } from '../../../../e2e/breakConnection';
import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { attendanceOf } from '../../../../services/crm/staff/attendance';
import { salaries } from '../../../../services/crm/staff/staffRecords';
import { members } from '../../../../services/people';

const OWNER = 'rahima@honey.example';
const AGENT = 'arif@honey.example';

test('a salary can be set and run, and is paid once after a lost response', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/hrm/employees');
  const salary = page.getByLabel('Monthly salary: Arif Hossain');
  const save = page.getByRole('row', { name: /Arif Hossain/ }).getByRole('button', { name: 'Save' });
  await salary.fill('18500');
  await page.keyboard.press('Enter');
  await expect(save).toBeDisabled();
  // Focus and blur are no change.
  await salary.focus();
  await salary.blur();
  await expect(save).toBeDisabled();

  // The joining date in his own profile has no effect.
  const arif = platform.store
    .company(1)
    .get(members)
    .find(({ email }) => email === AGENT);
  Object.assign(arif ?? {}, { joining_date: '2026-01-05' });
  await page.goto('/crm/hrm/payroll');
  const row = page.getByRole('row', { name: /Arif Hossain/ });
  const run = page.getByRole('button', { name: 'Run salary' });
  await page.getByLabel('Period').fill('2025-1');
  await expect(run).toBeDisabled();
  await page.getByLabel('Period').fill('2025-01');
  await run.click();
  await expect(row).toBeVisible();
  // She only joined in March, so she gets no salary for January.
  await expect(page.getByRole('row', { name: /Shirin Sultana/ })).toBeHidden();

  const next = monthOf(addMonths(today(), 1));
  await page.getByLabel('Period').fill(next);
  await expect(page.getByText('No payroll rows for this month')).toBeVisible();
  await run.click();
  await expect(row).toContainText('৳18500.00');
  // Clicked by mistake instead of "Pay".
  await row.getByRole('button', { name: 'Cancel' }).click();
  await expect(row).toContainText('Cancelled');
  await run.click();
  await expect(row).toHaveCount(2);
  platform.store.get(faults).add({ path: '/crm/api/v1/hrm/payroll/', method: 'POST', lost: true });
  await row.getByRole('button', { name: 'Pay' }).click();
  await expect(row.last()).toContainText('Paid');

  await enterCrm(AGENT, '/account/activities');
  await page.getByText('Wallet', { exact: true }).click();
  const paid = page.getByRole('row', { name: `Salary ${next}` });
  await expect(paid).toHaveCount(1);
  await expect(paid).toContainText('+৳ 18,500.00');
});

test('warns before overwriting a salary that another user has changed', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const { user_id } = company.get(members).find(({ email }) => email === AGENT) ?? { user_id: 0 };
  const stored = company.get(salaries).find((one) => one.user_id === user_id);
  await enterCrm(OWNER, '/hrm/employees');
  const salary = page.getByLabel('Monthly salary: Arif Hossain');
  await salary.fill('25000');
  Object.assign(stored ?? {}, { monthly_salary: 30_000 });
  // Saving another row refetches the whole table.
  await page.getByLabel('Note: Poly Begum').fill('since May');
  const save = (name: RegExp) => page.getByRole('row', { name }).getByRole('button', { name: 'Save' });
  await save(/Poly Begum/).click();
  await expect(save(/Poly Begum/)).toBeDisabled();

  await save(/Arif Hossain/).click();
  await expect(page.getByRole('alert')).toContainText('Somebody else has changed this');
  expect(stored).toMatchObject({ monthly_salary: 30_000 });
  await expect(salary).toHaveValue('25000');
  await save(/Arif Hossain/).click();
  await expect.poll(() => stored?.monthly_salary).toBe(25_000);
});

test('retrying a bonus after a network error adds it once, even if another one was added since', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/hrm/advances');
  await page.getByRole('combobox', { name: 'Employee' }).click();
  // A former employee to whom money is still owed.
  await page.getByRole('option', { name: /Habib Ullah/ }).click();
  await page.getByLabel('Amount').fill('500');
  await page.getByLabel('Reason').fill('Bonus for December');
  await page.reload();
  await expect(page.getByLabel('Reason')).toHaveValue('Bonus for December');
  const reconnect = await breakConnection(page, /\/hrm\/wallet-adjust/);
  const add = page.getByRole('button', { name: 'Add credit' });
  await add.click();
  const waiting = page.getByRole('listitem').filter({ hasText: 'Bonus for December' });
  await expect(waiting).toContainText('cannot be reached');
  await reconnect();
  await page.getByLabel('Amount').fill('500');
  await page.getByLabel('Reason').fill('Bonus for Eid');
  await add.click();
  await expect(page.getByRole('row', { name: /Bonus for Eid/ })).toHaveCount(1);
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await add.click();
  await expect(page.getByLabel('Reason')).toHaveValue('');
  await expect(page.getByRole('row', { name: /Bonus for December/ })).toHaveCount(1);
  await expect(page.getByRole('row', { name: /Bonus for Eid/ })).toHaveCount(1);
});

test('an employee can check out, request leave and request a withdrawal', async ({
  page,
  platform,
  enterCrm,
}) => {
  // The employee is checked in, whatever the current time.
  const company = platform.store.company(1);
  const { user_id } = company.get(members).find(({ email }) => email === AGENT) ?? { user_id: 0 };
  Object.assign(attendanceOf(company, user_id, today()), { check_in_at: Date.now(), check_out_at: null });
  await enterCrm(AGENT, '/account/activities');
  await page.getByText('Attendance', { exact: true }).click();
  await page.getByRole('button', { name: 'Check out' }).click();
  await expect(page.getByRole('button', { name: /^Check/ })).toHaveCount(0);
  await page.getByLabel('From').fill('2027-02-01');
  await page.getByLabel('To', { exact: true }).fill('2027-02-03');
  await page.getByLabel('Reason').fill('Wedding');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByText('Casual · 2027-02-01→2027-02-03 (3d)')).toBeVisible();

  await page.getByText('Wallet', { exact: true }).click();
  await expect(page.getByRole('button', { name: 'Withdraw' })).toBeDisabled();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'Withdraw' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Amount').fill('1');
  await expect(dialog.getByRole('button', { name: 'Submit request' })).toBeDisabled();
  await dialog.getByLabel('Amount').fill('999999');
  await expect(dialog.getByText(/^No more than ৳ [\d,.]+ can be withdrawn$/)).toBeVisible();
  await dialog.getByLabel('Amount').fill('500.505');
  await dialog.getByLabel('Amount').blur();
  await expect(dialog.getByLabel('Amount')).toHaveAccessibleDescription('At most 2 decimals');
  await dialog.getByLabel('Amount').fill('500');
  await dialog.getByRole('button', { name: 'Submit request' }).click();
  await expect(page.getByText('A withdrawal is already pending')).toBeVisible();
});

test('a manager can enter a night shift by keyboard, approve leave and edit holidays', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/hrm/attendance');
  const first = page.locator('[data-place][tabindex="0"]');
  await first.focus();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('combobox', { name: 'Status' }).click();
  await page.getByRole('option', { name: 'Half day' }).click();
  // The rest of a time has no value, but must not be saved as none.
  await dialog.getByLabel('Check in').press('Delete');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog.getByLabel('Check in')).toBeFocused();
  await dialog.getByLabel('Check in').fill('22:00');
  await dialog.getByLabel('Check out').fill('06:00');
  const sent = page.waitForRequest(/attendance\/mark/);
  await dialog.getByRole('button', { name: 'Save' }).click();
  const { check_in_at, check_out_at } = (await sent).postDataJSON();
  expect(Date.parse(check_out_at) - Date.parse(check_in_at)).toBe(8 * 3_600_000);
  await expect(dialog).toBeHidden();
  await expect(page.locator('[data-place^="1:"]:focus')).toHaveText('HD');

  const approve = page.getByRole('button', { name: 'Approve' });
  const waiting = await approve.count();
  await approve.first().click();
  await expect(approve).toHaveCount(waiting - 1);

  const victory = page.getByText('Victory Day');
  await page.getByRole('button', { name: 'Edit' }).last().click();
  await page.getByLabel('Name', { exact: true }).last().fill('Day of victory');
  await page.getByRole('button', { name: 'Save' }).last().click();
  await expect(page.getByText('Day of victory')).toBeVisible();
  await expect(victory).toBeHidden();

  // A year's holidays are entered one after the other.
  const holidays = page.getByRole('region', { name: /^Holidays/ });
  // The year with two digits, as people write it.
  const year = today().slice(2, 4);
  await holidays.getByLabel('Date').focus();
  await page.keyboard.type(`1212${year}`);
  await page.keyboard.press('Tab');
  await page.keyboard.type('Founding day');
  await page.keyboard.press('Enter');
  await expect(holidays.getByText(`20${year}-12-12 Founding day`)).toBeVisible();
  await expect(holidays.getByLabel('Date')).toBeFocused();
  // Holidays of another year aren't listed, but confirmed by a notification.
  await holidays.getByLabel('Date').fill('2031-01-02');
  await holidays.getByLabel('Name').fill('Stocktaking');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Saved: 2031-01-02 Stocktaking')).toBeVisible();
});

test('a failed payment shows a visible error and does not move the Pay button', async ({
  page,
  platform,
  enterCrm,
}) => {
  await page.setViewportSize({ width: 1440, height: 600 });
  await enterCrm('rahima@honey.example', '/hrm/payroll');
  await page.getByRole('button', { name: 'Run salary' }).click();
  const pay = page.getByRole('button', { name: 'Pay', exact: true }).first();
  const buttonBox = await pay.boundingBox();
  platform.store.get(faults).add({ path: '/crm/api/v1/hrm/payroll/', method: 'POST', status: 500 });
  await pay.click();
  await expect(page.getByText('Something went wrong at Brimvale')).toBeInViewport();
  expect(await pay.boundingBox()).toEqual(buttonBox);
});
