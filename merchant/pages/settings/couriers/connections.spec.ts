import { expect, test } from '../../../../e2e/fixtures';
import { companyProfile } from '../../../../services/areas/crm/settings/company';
import { faults } from '../../../../services/core/faults';
import { couriers } from '../../../../services/crm/orders/couriers';

const OWNER = 'rahima@honey.example';
/** An image of one pixel. */
const DOT =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

test('a courier can be tested and connected, and its webhook secret is shown only once', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/couriers');
  const connect = page.getByRole('button', { name: 'Connect', exact: true });
  await page.getByLabel('Display name').fill('Steadfast Main');
  await page.getByLabel('API key').fill('key-1');
  await page.getByLabel('Secret key').fill(' ');
  await expect(connect).toBeDisabled();
  await page.getByLabel('Secret key').fill('secret-1');
  await page.getByRole('button', { name: 'Test connection' }).click();
  await expect(page.getByText('Steadfast accepts these credentials.')).toBeVisible();

  // The courier is connected, but the response is lost: the retry creates no second connection.
  platform.store.get(faults).add({ path: '/crm/api/v1/couriers/', method: 'POST', lost: true });
  await connect.click();
  await expect(page.getByText('Courier connected')).toBeVisible();
  const row = page.getByRole('row', { name: 'Steadfast Main' });
  await expect(row).toHaveCount(1);

  await row.getByRole('button', { name: 'Rotate webhook secret' }).click();
  const secret = page.getByRole('alert').filter({ hasText: 'Webhook auth secret' });
  await expect(secret).toBeVisible();

  // The next failure hides the success message without moving the rows.
  const success = page.getByRole('status').getByText('Courier updated');
  await expect(success).toBeVisible();
  const deactivate = row.getByRole('button', { name: 'Deactivate' });
  await deactivate.hover();
  const buttonBox = await deactivate.boundingBox();
  platform.store.get(faults).add({ path: '/crm/api/v1/couriers/', method: 'PATCH', status: 500, times: 2 });
  await deactivate.click();
  await expect(page.getByText('Something went wrong at Brimvale')).toBeVisible();
  await expect(success).toBeHidden();
  expect(await deactivate.boundingBox()).toEqual(buttonBox);

  await page.reload();
  await expect(row).toBeVisible();
  await expect(secret).toBeHidden();

  await page.goto('/crm/orders/20994');
  await expect(page.getByRole('combobox', { name: 'Courier', exact: true })).toHaveValue(/^Steadfast Main/);
});

test('warns before overwriting a courier name that another user has changed', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const courier = company.get(couriers)[0];
  await enterCrm(OWNER, '/settings/couriers');
  await page.getByRole('button', { name: 'Edit' }).first().click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Display name').fill('Dhaka fleet');
  Object.assign(courier ?? {}, { display_name: 'Fleet of Arif' });
  await dialog.getByRole('button', { name: 'Save name' }).click();
  await expect(dialog.getByText('Somebody else has changed this meanwhile').first()).toBeVisible();
  expect(courier?.display_name).toBe('Fleet of Arif');
  await dialog.getByRole('button', { name: 'Save name' }).click();
  await expect(page.getByRole('row', { name: 'Dhaka fleet' })).toBeVisible();

  await page.goto('/crm/settings/company-profile');
  await page.getByLabel('TIN').fill('998877');
  companyProfile(company).reg_no = 'C-2';
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByLabel('Reg. no')).toHaveValue('C-2');
  expect(companyProfile(company)).toMatchObject({ tin: '998877', reg_no: 'C-2' });
});

test('a web store can be connected and renamed, and a failed order import retried', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/woocommerce');
  await page.getByLabel('Display name').fill('Gift shop');
  await page.getByLabel('Store URL').fill('gifts.example');
  await page.getByLabel('Consumer key').fill('ck_1');
  await page.getByLabel('Consumer secret').fill('cs_1');
  const connect = page.getByRole('button', { name: 'Connect', exact: true });
  await connect.click();
  await expect(page.getByText('Enter the whole address of the store')).toBeVisible();
  await page.getByLabel('Store URL').fill('https://gifts.example');
  await connect.click();
  await expect(page.getByText('Save these webhook credentials now')).toBeVisible();

  await page.getByRole('row', { name: 'Gift shop' }).getByRole('button', { name: 'Edit' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Display name').fill('Gifts');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('row', { name: 'Gifts' })).toBeVisible();

  await page.getByRole('link', { name: 'View import errors' }).click();
  await page.getByRole('button', { name: 'Retry import' }).first().click();
  await expect(page.getByText(/Imported as order|Still held/)).toBeVisible();
});

test('custom fields, company profile and rules can be saved, and a failed save keeps the input', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/custom-fields');
  await page.getByRole('combobox', { name: 'Entity', exact: true }).click();
  await page.getByRole('option', { name: 'Order' }).click();
  await page.getByLabel('Field key').fill('gift_text');
  await page.getByLabel('Label (BN)').fill('উপহারের লেখা');
  const path = '/crm/api/v1/metadata/definitions/';
  platform.store.get(faults).add({ path, method: 'POST', status: 503 });
  await page.getByRole('button', { name: 'Create' }).click();
  // The queued field is labelled by the values that were changed, without the defaults.
  const waiting = page.getByRole('list', { name: 'Not saved yet' });
  await expect(waiting.getByText('gift_text')).toHaveText('Order · gift_text · উপহারের লেখা');
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await page.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByRole('row', { name: 'gift_text' })).toBeVisible();
  await page.goto('/crm/orders/20994');
  await expect(page.getByRole('region', { name: 'Custom fields' })).toContainText('উপহারের লেখা');

  companyProfile(platform.store.company(1)).timezone = 'Asia/Kathmandu';
  await page.goto('/crm/settings/company-profile');
  await expect(page.getByRole('combobox', { name: 'Timezone' })).toHaveValue('Asia/Kathmandu');
  await page.getByLabel('TIN').fill('998877');
  platform.store.get(faults).add({ path: '/crm/api/v1/company-profile/', method: 'PATCH', status: 503 });
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('alert')).toContainText('Something went wrong at Brimvale');
  await expect(page.getByLabel('TIN')).toHaveValue('998877');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('button', { name: 'Saved' })).toBeVisible();
  const logo = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Upload logo' }).click();
  await (await logo).setFiles({
    name: 'logo.png',
    mimeType: 'image/png',
    buffer: Buffer.from(DOT, 'base64'),
  });
  await expect(page.getByRole('button', { name: 'Change logo' })).toBeVisible();
  await expect(page.getByRole('img', { name: 'Sundarban Honey House' })).toBeVisible();

  await page.goto('/crm/settings/advanced');
  await page.getByLabel('Discount review threshold').fill('1.5');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Threshold must be a number between 0 and 1.')).toBeVisible();
  await page.getByLabel('Discount review threshold').fill('0.3');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('button', { name: 'Save' })).toBeDisabled();
});

test('a contact sub-status can be added, and a transition to it switched off', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/contact-sub-statuses');
  await page.getByRole('button', { name: 'Create sub-status' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Code').fill('eid');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog.getByText('Label is required')).toBeVisible();
  await dialog.getByLabel('Label').fill('Eid buyers');
  await dialog.getByRole('button', { name: 'Save' }).click();
  const row = page.getByRole('row', { name: /Eid buyers eid/ });
  await expect(row).toBeVisible();

  const way = page.getByRole('switch', { name: /→ Eid buyers$/ }).first();
  platform.store.get(faults).add({ path: '/crm/api/v1/contacts/sub-statuses/transitions/', status: 503 });
  await way.press('Space');
  await expect(page.getByText('Something went wrong at Brimvale')).toBeVisible();
  await expect(way).toBeChecked();
  await way.press('Space');
  await expect(way).not.toBeChecked();

  await row.getByRole('button', { name: 'Edit' }).click();
  await dialog.getByLabel('Label').fill('Festival buyers');
  await page.keyboard.press('Enter');
  const changed = page.getByRole('row', { name: /Festival buyers eid/ });
  await expect(changed.getByRole('button', { name: 'Edit' })).toBeFocused();
  await changed.getByRole('button', { name: 'Delete' }).click();
  await expect(changed).toHaveCount(0);
});
