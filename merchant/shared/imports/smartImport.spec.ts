import { writeFile } from 'node:fs/promises';
import type { Locator, Page } from '@playwright/test';
import { readSheet } from 'read-excel-file/node';
import writeWorkbook from 'write-excel-file/node';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import type { ColumnMapping } from '../../api/sales/smartImport';

const HEADINGS = ['ক্রমিক', 'মোবাইল নম্বর', 'গ্রাহকের নাম', 'ঠিকানা', 'পণ্য', 'পরিমাণ', 'দাম', 'অন্যান্য'];

const workbook = async (name: string, rows: (string | number)[][]) => ({
  name,
  mimeType: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  buffer: await writeWorkbook([HEADINGS, ...rows]).toBuffer(),
});

/** A row of the merchant's own table, where the spreadsheet has converted the phone number to a number. */
const line = (index: number): (string | number)[] => [
  index,
  1_555_000_000 + index,
  `ক্রেতা ${index}`,
  'কলেজ রোড',
  'HNY-COM',
  '২',
  '৯৫০',
  '',
];

async function openImport(page: Page): Promise<Locator> {
  await page.getByRole('button', { name: 'Import / Export' }).click();
  return page.getByRole('dialog', { name: 'Import / Export' });
}

/** Goes through the wizard up to the last step before the import. */
async function prepareImport(page: Page, count: number): Promise<Locator> {
  const dialog = await openImport(page);
  const rows = Array.from({ length: count }, (_, index) => line(index));
  await dialog.locator('input[type=file]').setInputFiles(await workbook('year.xlsx', rows));
  for (const name of [
    'Upload & Analyze',
    'Validate & Review',
    'Continue to Preview',
    'Continue to Duplicates',
    'Continue to Confirm',
  ])
    await dialog.getByRole('button', { name, exact: true }).click();
  return dialog;
}

test('imports a table with Bengali headings as orders, and returns its invalid rows', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm('rahima@honey.example', '/upsell-status');
  const dialog = await openImport(page);
  const press = (name: string) => dialog.getByRole('button', { name, exact: true }).click();
  const fault = (path: string, kind: object) =>
    page.request.post(`${platform.origin}/_control/faults`, {
      data: { path: `/crm/api/v1/contacts/smart-import/${path}`, ...kind },
    });

  const file = await workbook('বিক্রি.xlsx', [
    line(1),
    line(2),
    [3, '0171', 'রহিম', 'ঢাকা', 'HNY-COM', '১', '৯৫০', ''],
    [4, '01555000004', 'করিম', 'ঢাকা', 'HNY-COM', 'অনেক', '৯৫০', ''],
    line(1),
  ]);
  await dialog.locator('input[type=file]').setInputFiles(file);

  // The file is kept after a failed upload.
  await fault('jobs/', { status: 500 });
  await press('Upload & Analyze');
  await expect(dialog.getByRole('alert')).toContainText('Import error');
  await press('Upload & Analyze');

  const column = (name: string) => dialog.getByRole('listitem', { name: new RegExp(`^${name} maps to`) });
  await expect(column('মোবাইল নম্বর')).toHaveAccessibleName(/Phone$/);
  await expect(column('দাম')).toHaveAccessibleName(/Unit price$/);
  await column('অন্যান্য').getByRole('combobox').click();
  await page.getByRole('option', { name: 'Shipping note' }).click();
  await expect(column('অন্যান্য')).toContainText('Manual');

  await press('Validate & Review');
  await press('Continue to Preview');
  const row = (number: number) => dialog.getByRole('row', { name: new RegExp(`^${number} `) });
  await expect(row(2)).toContainText('01555000001');
  await expect(row(4)).toContainText('not a Bangladesh mobile number');
  await expect(row(5)).toContainText('"অনেক" is not a number');
  await press('Continue to Duplicates');
  await expect(dialog.getByRole('radiogroup')).toHaveAccessibleName('Action — Imported row #6');
  await press('Continue to Confirm');

  await dialog.getByLabel('Save mapping as profile').fill('Winter sales');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Import profile saved')).toBeVisible();

  // The response is lost, but the import has started and is followed to its end.
  await fault('jobs/1/execute/', { lost: true });
  await press('Import Now');
  await expect(dialog.getByText('Import Completed')).toBeVisible();
  const tile = (name: string) => dialog.getByText(name, { exact: true }).locator('..');
  await expect(tile('Imported')).toContainText('2');
  await expect(tile('Skipped')).toContainText('1');

  const download = page.waitForEvent('download');
  await press('Download Error Report');
  const report = await readSheet(await (await download).path());
  expect(report.map((cells) => cells[0])).toEqual(['Row', '4', '5']);
  expect(report[1]).toContain('0171');

  // The board shows the imported rows.
  await press('Done');
  await expect(dialog).toBeHidden();
  await expect(page.getByRole('row').filter({ hasText: '01555000002' })).toContainText('ক্রেতা 2');

  // The next similar file gets the same mapping.
  await openImport(page);
  await dialog.locator('input[type=file]').setInputFiles(file);
  await press('Upload & Analyze');
  await expect(dialog.getByText('Apply “Winter sales” automatically?')).toBeVisible();
  await press('Yes');
  await expect(dialog.getByText('Apply “Winter sales” automatically?')).toBeHidden();
  await expect(column('অন্যান্য')).toHaveAccessibleName(/Shipping note$/);

  // The offer isn't repeated when the import is opened again.
  await page.keyboard.press('Escape');
  await openImport(page);
  await press('View Import History');
  const history = page.getByRole('dialog', { name: 'Import History' });
  await history.getByRole('button', { name: 'বিক্রি.xlsx mapped' }).click();
  await history.getByRole('button', { name: 'Open job' }).click();
  await expect(column('অন্যান্য')).toHaveAccessibleName(/Shipping note$/);
  await expect(dialog.getByText('Apply “Winter sales” automatically?')).toBeHidden();

  await dialog.getByRole('tab', { name: 'Export' }).click();
  await page.request.post(`${platform.origin}/_control/faults`, {
    data: { path: '/crm/api/v1/contacts/upsell-status-io/export/', status: 500 },
  });
  await press('Download XLSX');
  await expect(dialog.getByRole('alert')).toContainText('Download failed');
  const exported = page.waitForEvent('download');
  await press('Download XLSX');
  const bucket = await readSheet(await (await exported).path());
  expect(bucket.map((cells) => cells[1])).toContain('01555000002');
});

test('does not continue while the target bucket or a mapped field is unknown', async ({ page, enterCrm }) => {
  await enterCrm('rahima@honey.example', '/upsell-status');
  const dialog = await openImport(page);
  const buffer = Buffer.from('name,phone,one\nRina,01555000001,Road 4');
  await dialog.locator('input[type=file]').setInputFiles({ name: 'fair.csv', mimeType: 'text/csv', buffer });
  const bucket = dialog.getByRole('combobox', { name: 'Target bucket' });
  const column = dialog.getByRole('combobox', { name: 'Change mapping: one' });
  for (const [field, taken, button] of [
    [bucket, 'Bad Customer', 'Upload & Analyze'],
    [column, 'Address', 'Validate & Review'],
  ] as const) {
    await field.fill('nothing like it');
    await field.press('Tab');
    await dialog.getByRole('button', { name: button }).click();
    await expect(field).toBeFocused();
    await field.fill(taken);
    await field.press('Enter');
    await expect(field).toHaveValue(taken);
    await dialog.getByRole('button', { name: button }).click();
    await expect(field).toBeHidden();
  }
});

test('asks the user to choose a file again if it was changed after it was chosen', async ({
  page,
  enterCrm,
}, info) => {
  await enterCrm('rahima@honey.example', '/upsell-status');
  const dialog = await openImport(page);
  const table = info.outputPath('fair.csv');
  await writeFile(table, 'name\nRina');
  const field = dialog.locator('input[type=file]');
  await field.setInputFiles(table);
  await expect(dialog.getByRole('button', { name: 'fair.csv' })).toBeVisible();
  await writeFile(table, 'name,phone\nRina,01555000001');
  await dialog.getByRole('button', { name: 'Upload & Analyze' }).click();
  await expect(dialog.getByRole('alert')).toContainText('changed or moved since it was chosen');
  await field.setInputFiles(table);
  await expect(dialog.getByRole('alert')).toBeHidden();
  await dialog.getByRole('button', { name: 'Upload & Analyze' }).click();
  await expect(dialog.getByRole('listitem', { name: /^phone maps to Phone$/ })).toBeVisible();
});

test('fields chosen on a slow connection stay selected', async ({ page, platform, enterCrm }) => {
  await enterCrm('rahima@honey.example', '/upsell-status');
  const dialog = await openImport(page);
  const buffer = Buffer.from('name,phone,one,two\nRina,01555000001,Road 4,Dhaka');
  await dialog.locator('input[type=file]').setInputFiles({ name: 'fair.csv', mimeType: 'text/csv', buffer });
  await dialog.getByRole('button', { name: 'Upload & Analyze' }).click();
  const field = (column: string) => dialog.getByRole('combobox', { name: `Change mapping: ${column}` });
  await field('one').waitFor();
  platform.store
    .get(faults)
    .add({ path: '/crm/api/v1/contacts/smart-import/jobs/', method: 'GET', delay: 5000, times: 4 });
  const stored = page.waitForRequest(
    (request) => request.method() === 'PUT' && String(request.postData()).includes('"district"'),
  );
  await field('one').click();
  await page.getByRole('option', { name: 'Address', exact: true }).click();
  await field('two').click();
  await expect(field('one')).toHaveValue('Address');
  await page.getByRole('option', { name: 'District', exact: true }).click();
  const { mapping } = (await stored).postDataJSON();
  expect(mapping.map((column: ColumnMapping) => column.target_field)).toEqual([
    'full_name',
    'phone',
    'address',
    'district',
  ]);
});

test('imports ten thousand rows in the background, and can be cancelled', async ({ page, enterCrm }) => {
  await enterCrm('rahima@honey.example', '/upsell-status');
  const dialog = await prepareImport(page, 10_000);
  const press = (name: string) => dialog.getByRole('button', { name, exact: true }).click();
  // "Cancel" appears in the place of "Import Now": the second click must not stop the import.
  await dialog.getByRole('button', { name: 'Import Now' }).dblclick();
  await expect(dialog.getByText('/ 10000')).toBeVisible();

  await press('Cancel');
  await expect(dialog.getByText('Import cancelled')).toBeVisible();
  const imported = dialog.getByText('Imported', { exact: true }).locator('..');
  await expect(imported).not.toContainText('10,000');

  // The import can be found again after leaving the page.
  await page.reload();
  await openImport(page);
  await press('View Import History');
  const history = page.getByRole('dialog', { name: 'Import History' });
  await history.getByRole('button', { name: 'year.xlsx cancelled' }).click();
  await history.getByRole('button', { name: 'Open job' }).click();
  await expect(dialog.getByText('Import cancelled')).toBeVisible();
});

test('an import continues after its dialog is closed, and the board then shows all rows', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm('rahima@honey.example', '/upsell-status?bucket=top_50_customer');
  const dialog = await prepareImport(page, 2000);
  const path = '/crm/api/v1/contacts/smart-import/jobs/1/progress/';
  const body = { status: 'processing', progress: { done: 1, total: 2000 } };
  platform.store.get(faults).add({ path, status: 200, body, times: 1000 });
  await dialog.getByRole('button', { name: 'Import Now' }).click();
  await expect(dialog.getByText('/ 2000')).toBeVisible();
  await page.keyboard.press('Escape');
  await openImport(page);
  const buffer = Buffer.from('name,phone\nRina,01555000001');
  await dialog.locator('input[type=file]').setInputFiles({ name: 'fair.csv', mimeType: 'text/csv', buffer });
  await dialog.getByRole('button', { name: 'Upload & Analyze' }).click();
  await dialog.getByRole('button', { name: 'Validate & Review' }).waitFor();
  await page.keyboard.press('Escape');
  platform.store.get(faults).clear();
  await expect(page.getByText('of 2050 orders')).toBeVisible();
});
