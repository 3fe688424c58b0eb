import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { adSpend } from '../../../services/crm/figures/figures';
import { adjustments } from '../../../services/crm/staff/wallets';

test('saves each of several records typed in a row exactly once, even if others fail', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm('rahima@honey.example', '/accounting/ad-spend');
  const spent = () =>
    platform.store
      .company(1)
      .get(adSpend)
      .filter(({ note }) => note === 'T')
      .map(({ amount }) => Number(amount))
      .sort((one, other) => one - other);
  const amount = page.getByLabel('Amount');
  const waiting = page.getByRole('list', { name: 'Not saved yet' });
  const slip = (text: string) => waiting.getByRole('listitem').filter({ hasText: text });
  const addFault = (fault: object) =>
    platform.store.get(faults).add({
      path: '/crm/api/v1/accounting/ad-spend/',
      method: 'POST',
      delay: 300,
      ...fault,
    });
  async function type(...amounts: string[]) {
    for (const one of amounts) {
      await page.keyboard.type(one);
      for (const key of ['Tab', 'Tab', 'Tab', 'Tab']) await page.keyboard.press(key);
      await page.keyboard.type('T');
      await page.keyboard.press('Enter');
    }
  }

  await page.getByLabel('Spend date').fill('2026-12-20');
  await amount.focus();
  addFault({ times: 1 });
  addFault({ lost: true });
  addFault({ cut: true, times: 1 });
  addFault({ status: 400, body: { detail: 'Above the budget' } });
  await type('101', '102', '103', '103', '1o4', '104', '105');
  await expect(slip('103')).toContainText(['cannot be reached', 'Above the budget']);
  await expect(slip('1o4')).toContainText('Write it like 1250.50');
  await expect.poll(spent).toEqual([101, 102, 104, 105]);

  // A record without an amount is put aside and doesn't mix with the next one.
  await page.keyboard.press('Enter');
  for (const key of ['Tab', 'Tab', 'Tab', 'Tab']) await page.keyboard.press(key);
  await page.keyboard.type('No amount');
  await page.keyboard.press('Enter');
  await expect(slip('No amount')).toContainText('Something is missing');
  await expect(amount).toBeFocused();
  await slip('No amount').getByRole('button', { name: 'Remove' }).click();

  // Removing a record keeps the focus in the field.
  addFault({ status: 400, body: { detail: 'Above the budget' } });
  await type('999');
  await page.keyboard.type('10');
  await slip('999').getByRole('button', { name: 'Remove' }).click();
  await expect(slip('999')).toHaveCount(0);
  await page.keyboard.type('7');

  // A record that was begun is kept while another one is corrected, and while another page is open.
  await slip('1o4').getByRole('button', { name: 'Edit' }).click();
  await page.keyboard.type('106');
  await page.keyboard.press('Enter');
  await expect(slip('1o4')).toBeHidden();
  await page.getByRole('link', { name: 'Net profit' }).click();
  await expect(page.getByRole('heading', { name: 'Net profit', level: 1 })).toBeVisible();
  await page.goBack();
  await slip('107').getByRole('button', { name: 'Edit' }).click();
  await page.getByLabel('Note').fill('T');
  await page.keyboard.press('Enter');
  for (const rest of [1, 0]) {
    await slip('103').first().getByRole('button', { name: 'Edit' }).click();
    await page.keyboard.press('Enter');
    await expect(slip('103')).toHaveCount(rest);
  }
  await expect.poll(spent).toEqual([101, 102, 103, 103, 104, 105, 106, 107]);
});

test('keeps the record with an unknown name in the queue when the user types on', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm('rahima@honey.example', '/hrm/advances');
  const employee = page.getByRole('combobox', { name: 'Employee' });
  const waiting = page.getByRole('list', { name: 'Not saved yet' }).getByRole('listitem');
  const added = () =>
    platform.store
      .company(1)
      .get(adjustments)
      .flatMap(({ user_id, amount, reason }) =>
        reason.startsWith('Bonus') ? [[user_id, amount, reason]] : [],
      );
  async function type(keys: string) {
    for (const key of keys.split(' ')) {
      if (['Tab', 'Shift+Tab', 'Enter', 'Space'].includes(key)) await page.keyboard.press(key);
      else await page.keyboard.type(key);
    }
  }

  await employee.focus();
  await type('arif Tab Tab 500 Tab Bonus1 Enter');
  await employee.focus();
  await type('nobody Tab Tab 600 Tab Bonus2 Enter');
  await expect(waiting).toContainText('nobody: ');
  // The focus starts in the same field as always, so the next record, typed for the same person, is put aside whole.
  await type('650 Tab Bonus4 Enter');
  await expect(waiting.last()).toContainText(/650 · Bonus4.*Something is missing/s);
  await waiting.last().getByRole('button', { name: 'Remove' }).click();
  await type('Shift+Tab Shift+Tab mitu Tab Tab 700 Tab Bonus3 Tab Enter');
  await expect.poll(added).toEqual([
    [3, 500, 'Bonus1'],
    [5, 700, 'Bonus3'],
  ]);
  // The previous record's person is not used instead.
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await expect(employee).toHaveValue('');
  await expect(page.getByRole('button', { name: 'Add credit' })).toBeDisabled();
  await employee.focus();
  await type('arif Enter Tab Tab Tab Tab Enter');
  await expect.poll(added).toContainEqual([3, 600, 'Bonus2']);

  await page.getByLabel('Amount').click();
  await type('800 Tab Tab Space');
  await expect(waiting).toContainText('Something is missing');
  await type('900 Tab Tab Enter');
  await expect(waiting).toHaveCount(2);

  // Nor if another record is edited in between.
  await expect(employee).not.toHaveValue('');
  await employee.focus();
  await type('nobody Tab Tab 950 Tab Bonus5');
  await waiting.first().getByRole('button', { name: 'Edit' }).click();
  await waiting.filter({ hasText: 'Bonus5' }).getByRole('button', { name: 'Edit' }).click();
  await expect(employee).toHaveValue('');
});

test('an invalid value that is kept for the next records is not saved as empty', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm('rahima@honey.example', '/accounting/ad-spend');
  await page.getByLabel('Spend date').fill('2026-12-20');
  await page.getByLabel('Product ID').fill('1o');
  const amount = page.getByLabel('Amount');
  await amount.focus();
  for (const text of ['101', '102']) {
    await page.keyboard.type(text);
    await page.keyboard.press('Enter');
    await expect(amount).toBeFocused();
  }
  const waiting = page.getByRole('list', { name: 'Not saved yet' }).getByRole('listitem');
  await expect(waiting).toContainText([/101 · 1o.*whole number/s, /102 · 1o.*whole number/s]);
  expect(
    platform.store
      .company(1)
      .get(adSpend)
      .some(({ amount }) => Number(amount) === 102),
  ).toBe(false);

  // Values kept from the last record are corrected together with it, but not with an earlier one.
  const product = page.getByLabel('Product ID');
  for (const corrected of ['10', '11']) {
    await waiting.last().getByRole('button', { name: 'Edit' }).click();
    await product.fill(corrected);
    await product.press('Enter');
    await expect(amount).toHaveValue('');
    await expect(product).toHaveValue('10');
  }
});

test('a record with half a time or the year 206 waits in the queue', async ({ page, enterCrm }) => {
  await enterCrm('rahima@honey.example', '/account/activities');
  await page.getByText('Attendance', { exact: true }).click();
  await page.getByRole('combobox', { name: 'Period' }).click();
  await page.getByRole('option', { name: 'Hours' }).click();
  const time = page.getByLabel('From time');
  const sent: string[] = [];
  page.on('request', (request) => request.method() === 'POST' && sent.push(request.url()));
  await page.getByLabel('From', { exact: true }).fill('2026-12-28');
  await page.getByLabel('Hours', { exact: true }).fill('2');
  await time.press('9');
  await time.press('Enter');
  const waiting = page.getByRole('list', { name: 'Not saved yet' }).getByRole('listitem');
  await expect(waiting).toContainText('2026-12-28');
  expect(sent).toEqual([]);
  // The next record doesn't begin with half a time.
  expect(await time.evaluate((field: HTMLInputElement) => field.validity.badInput)).toBe(false);
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await time.fill('09:30');
  await time.press('Enter');
  await expect(waiting).toHaveCount(0);
  await expect.poll(() => sent).toHaveLength(1);

  await page.getByLabel('From', { exact: true }).pressSequentially('0101206');
  await page.getByLabel('Hours', { exact: true }).fill('2');
  await time.press('Enter');
  await expect(waiting).toContainText('0206-01-01');
  expect(sent).toHaveLength(1);
});
