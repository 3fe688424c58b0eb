import { writeFileSync } from 'node:fs';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { accountByCode } from '../../../services/erp/accounts';
import { unmatchedBookLines } from '../../../services/erp/bank';
import { openBooks } from '../../../services/erp/books';
import { moneyText } from '../../../services/erp/money';
import { tenants } from '../../../services/erp/tenants';

const OWNER = 'rahima@honey.example';

test('imports a bank statement, matches its lines by keyboard and voids a match', async ({
  page,
  platform,
  enterErp,
}) => {
  const [tenant] = platform.store.get(tenants);
  const books = openBooks(tenant?.store as never, 1);
  const open = unmatchedBookLines(books, accountByCode(books, '1100')?.id as number);
  const known = open
    .filter(({ amount }) => open.filter((one) => one.amount === amount).length === 1)
    .slice(-2);
  // In the bank's format, with incoming amounts in the deposit column.
  const rows = known.map(({ entry, amount }) => {
    const [out, into] = amount < 0 ? [moneyText(-amount), ''] : ['', moneyText(amount)];
    return `${entry.date.split('-').reverse().join('/')},"Transfer, ${entry.id}",${out},${into}`;
  });
  const day = known[0]?.entry.date;
  const file = ['City Bank Ltd.,,,', 'তারিখ,বিবরণ,উত্তোলন,জমা', ...rows, `${day},SMS CHARGE,57.50,`, 'Total,,,'];

  await enterErp(OWNER, '/bank?tab=import');
  const choose = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Upload / Preview CSV' }).click();
  await (await choose).setFiles({
    name: 'statement.csv',
    mimeType: 'text/csv',
    buffer: Buffer.from(`\uFEFF${file.join('\r\n')}`),
  });
  await expect(page.getByText('Valid: 3 · Invalid: 1')).toBeVisible();
  await expect(page.getByRole('combobox', { name: 'তারিখ' })).toHaveValue('date');
  await expect(page.getByText('Row 6: The date cannot be read.')).toBeVisible();

  // The service has imported it, but the response gets lost: the import is found.
  platform.store.get(faults).add({ path: '/erp/api/bank/statements/import/commit', lost: true });
  await page.getByRole('button', { name: 'Commit Import' }).click();
  await expect(page.getByText('Statement Lines (3)')).toBeVisible();
  const bookLines = page.getByText(/^Unmatched Book Lines/);
  await expect(bookLines).toHaveText(`Unmatched Book Lines (${open.length})`);

  const match = page.getByRole('button', { name: 'Match', exact: true });
  await match.first().focus();
  await page.keyboard.press('Enter');
  await expect(match).toHaveCount(1);
  await expect(match).toBeFocused();
  await page.keyboard.press('Enter');
  const adjust = page.getByRole('button', { name: 'Adjust' }).last();
  await expect(adjust).toBeFocused();
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByLabel('Category name')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(adjust).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(dialog.getByLabel('Category name')).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(dialog).toBeVisible();
  await dialog.getByRole('button', { name: 'Post & Match' }).click();
  await expect(page.getByText(/Adjustment posted: JE-/)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Void' })).toHaveCount(3);
  await expect(bookLines).toHaveText(`Unmatched Book Lines (${open.length - 2})`);

  await page.getByRole('button', { name: 'Void' }).first().click();
  await expect(page.getByText('Match voided — record retained')).toBeVisible();
  await expect(match).toBeVisible();
  await expect(bookLines).toHaveText(`Unmatched Book Lines (${open.length - 1})`);
});

test('shows the account that a statement goes into, and asks before importing it again', async ({
  page,
  enterErp,
}) => {
  await enterErp(OWNER, '/bank?tab=import');
  const upload = async () => {
    const choose = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'Upload / Preview CSV' }).click();
    await (await choose).setFiles({
      name: 'december.csv',
      mimeType: 'text/csv',
      buffer: Buffer.from('date,description,amount\n2026-12-20,SMS CHARGE,57.50'),
    });
    await expect(page.getByText('december.csv → 1100 — City Bank — Current')).toBeVisible();
  };
  const commit = page.getByRole('button', { name: 'Commit Import' });
  await upload();
  await page.getByRole('combobox', { name: 'Bank / Mobile Account' }).fill('1120');
  await page.getByRole('option', { name: /1120/ }).click();
  await expect(page.getByText(/These lines still go into 1100/)).toBeVisible();
  await commit.click();
  await expect(page.getByText('Statement Lines (1)')).toBeVisible();

  await page.getByRole('tab', { name: 'Import' }).click();
  await upload();
  await commit.click();
  const question = page.getByRole('dialog', { name: 'Import the same statement again?' });
  await question.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('tab', { name: 'Archive' }).click();
  await expect(page.getByRole('row', { name: /december.csv/ })).toHaveCount(1);
});

test('ignores a file dropped on the page, and reports one that changed after it was chosen', async ({
  page,
  context,
  enterErp,
}, info) => {
  const file = info.outputPath('december.csv');
  writeFileSync(file, 'date,amount\n2026-12-20,fifty');
  await enterErp(OWNER, '/bank?tab=import');
  const browser = await context.newCDPSession(page);
  const data = { items: [], files: [file], dragOperationsMask: 1 };
  for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
    await browser.send('Input.dispatchDragEvent', { type, x: 700, y: 500, data });
  }

  const choose = async () => {
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: 'Upload / Preview CSV' }).click();
    await (await chooser).setFiles(file);
  };
  await choose();
  await expect(page.getByText('Valid: 0 · Invalid: 1')).toBeVisible();
  expect(context.pages()).toHaveLength(1);

  writeFileSync(file, 'date,amount\n2026-12-20,50');
  await page.getByRole('button', { name: 'Preview again with mapping' }).click();
  await expect(page.getByText('changed or moved since it was chosen')).toBeVisible();
  await choose();
  await expect(page.getByText('Valid: 1 · Invalid: 0')).toBeVisible();
});

test('a rule suggests an account for statement lines that match its pattern', async ({ page, enterErp }) => {
  await enterErp(OWNER, '/bank?tab=rules');
  await page.getByRole('button', { name: 'New Rule' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Name').fill('Excise');
  await dialog.getByRole('textbox', { name: 'Pattern' }).fill('EXCISE');
  await expect(dialog.getByRole('button', { name: 'Create' })).toBeDisabled();
  await dialog.getByRole('combobox', { name: 'Suggest ledger' }).fill('charges');
  await page.getByRole('option').first().click();
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog).toBeHidden();
  await page.getByRole('tab', { name: 'Workspace' }).click();
  await page.getByRole('combobox', { name: 'Status' }).click();
  await page.getByRole('option', { name: 'Unmatched' }).click();
  await expect(page.getByText('Rule: Excise (0.6)')).toBeVisible();
});
