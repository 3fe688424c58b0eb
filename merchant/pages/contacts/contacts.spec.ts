import type { Page } from '@playwright/test';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { orders } from '../../../services/crm/orders/orders';
import { contacts } from '../../../services/crm/sales/contacts';
import { subStatuses } from '../../../services/crm/sales/subStatuses';
import type { Platform } from '../../../services/platform';

const OWNER = 'rahima@honey.example';
const PATH = '/crm/api/v1/contacts/';

const contactTable = ({ store }: Platform) => store.company(1).get(contacts);
const idOf = ({ store }: Platform, code: string) =>
  store
    .company(1)
    .get(subStatuses)
    .find((one) => one.code === code)?.id ?? 0;
const rows = (page: Page) => page.locator('tbody tr[data-place]');
const row = (page: Page, name: string) => page.getByRole('row', { name });

/** Opens a contact far down in the list and waits until the cached list has expired. Returns the contact's link. */
async function openForLong(page: Page, enterCrm: (email: string, path: string) => Promise<void>) {
  await page.setViewportSize({ width: 390, height: 800 });
  await page.clock.install();
  await enterCrm(OWNER, '/contacts');
  const link = rows(page).nth(30).getByRole('link').first();
  await link.click();
  await expect(page.getByRole('link', { name: 'Edit' })).toBeVisible();
  await page.clock.fastForward('06:00');
  return link;
}

test('contacts can be searched and filtered, and Enter after a full phone number opens the contact', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/contacts?sub_status=winners');
  const strip = page.getByRole('navigation', { name: 'Sub-status' });
  await expect(page.getByRole('radio', { name: 'Customers' })).toBeChecked();
  await expect(strip.getByRole('button').first()).toHaveText('All Customers');
  await expect(strip.getByRole('button', { name: 'উইনার্স' })).toHaveAttribute('aria-current', 'true');
  await page.getByRole('radiogroup').getByText('Customers').click();
  await expect(strip.getByRole('button', { name: 'All Customers' })).toHaveAttribute('aria-current', 'true');
  await page.getByRole('radiogroup').getByText('Contacts').click();
  await expect(page).toHaveURL(/\/crm\/contacts$/);

  const search = page.getByPlaceholder('Name or phone…').first();
  platform.store.get(faults).add({ path: PATH, status: 503, times: 2 });
  await search.fill('customer');
  await expect(page.getByText('Something went wrong at Brimvale')).toBeVisible();
  await expect(page.getByText('No contacts yet')).toBeHidden();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(rows(page)).toHaveCount(3);

  await page.getByRole('button', { name: 'Toggle filters' }).click();
  await page.getByLabel('Primary phone').fill('১২');
  await expect(rows(page)).toHaveCount(1);
  await expect(row(page, 'Good Customer')).toBeVisible();
  await page.getByRole('button', { name: 'Clear' }).click();
  await expect(search).toHaveValue('');

  await search.fill('01799999900');
  await search.press('Enter');
  await expect(page.getByText('Contact not found')).toBeVisible();
  // As copied from messengers, with invisible direction marks.
  const copied = '\u202a+৮৮০ ১৭১১-০০০০১২\u202c';
  await search.fill(copied);
  await expect(row(page, 'Good Customer')).toBeVisible();
  await search.press('Enter');
  await expect(page.getByRole('heading', { name: 'Good Customer' })).toBeVisible();
  await page.goBack();
  await expect(search).toHaveValue(copied);
  const call = await row(page, 'Good Customer').getByRole('link', { name: 'Call' }).boundingBox();
  expect([call?.width, call?.height]).toEqual([24, 24]);
});

test('going back restores the scroll position and focus, even if the list reloads slowly', async ({
  page,
  platform,
  enterCrm,
}) => {
  const link = await openForLong(page, enterCrm);
  platform.store.get(faults).add({ path: PATH, delay: 3000 });
  await page.goBack();
  await expect(link).toBeFocused();
  await expect(link).toBeInViewport();
});

test('Retry after going back restores the scroll position, and the user can still scroll away', async ({
  page,
  platform,
  enterCrm,
}) => {
  const link = await openForLong(page, enterCrm);
  platform.store.get(faults).add({ path: PATH, status: 503, times: 9 });
  await page.goBack();
  const retry = page.getByRole('cell').getByRole('button', { name: 'Retry' });
  await expect(retry).toBeVisible();
  platform.store.get(faults).clear();
  await retry.click();
  await expect(link).toBeInViewport();

  // Scrolled by script, as screen readers do.
  const top = await page.getByRole('main').evaluate(async (main) => {
    main.scrollTo(0, 0);
    for (const _ of [1, 2, 3]) await new Promise(requestAnimationFrame);
    return main.scrollTop;
  });
  expect(top).toBe(0);
});

test('a contact can be moved to another sub-status, and a refused move shows the reason', async ({
  page,
  platform,
  enterCrm,
}) => {
  const contact = contactTable(platform).create({
    full_name: 'Padma Traders',
    sub_status_id: idOf(platform, 'supplier'),
  });
  await enterCrm(OWNER, '/contacts?q=Padma%20Traders');
  const move = async (stage: string) => {
    await row(page, 'Padma Traders').getByRole('button', { name: 'Change' }).click();
    await page.getByRole('menuitem', { name: stage }).click();
  };
  await move('উইনার্স');
  await expect(page.getByRole('alert')).toContainText('This move between sub-statuses is not allowed.');
  await move('ডিলার');
  await expect(row(page, 'Padma Traders')).toContainText('Dealer');
  await expect(page.getByRole('alert')).toBeHidden();
  expect(contact.sub_status_id).toBe(idOf(platform, 'dealer'));
});

test('a contact is created once, and a duplicate phone number links to the existing contact', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/contacts');
  const before = contactTable(platform).all.length;
  await page.getByRole('link', { name: 'New contact' }).click();
  await page.getByLabel('Full name').fill('Mousumi Nazneen');
  await page.getByLabel('Primary phone').fill('01711000001');
  // Submitting from a select must not open its dropdown.
  await page.getByRole('combobox', { name: 'Customer type' }).press('Control+Enter');
  await expect(page.getByText('Duplicate contact — existing id 1')).toBeVisible();
  await expect(page.getByRole('listbox')).toBeHidden();
  await expect(page.getByRole('link', { name: '#1' })).toHaveAttribute('href', '/crm/contacts/1');

  await page.getByLabel('Primary phone').fill('01819555777');
  platform.store.get(faults).add({ path: PATH, method: 'POST', lost: true });
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('heading', { name: 'Mousumi Nazneen' })).toBeVisible();
  expect(contactTable(platform).all).toHaveLength(before + 1);

  await page.getByRole('link', { name: 'Edit' }).click();
  // Waits for the form, as the contact's page has the same field.
  await expect(page.getByRole('heading', { name: 'Edit' })).toBeVisible();
  await page.getByRole('combobox', { name: 'Search location' }).fill('bandarkhola');
  await page.keyboard.press('Enter');
  await page.getByLabel('Tags').fill('eid, , wholesale');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('wholesale', { exact: true })).toBeVisible();
  expect(contactTable(platform).all.at(-1)).toMatchObject({
    tags: ['eid', 'wholesale'],
    place: { district: 'Madaripur', union: 'Bandarkhola' },
  });
});

test('duplicate contacts can be merged, and an order can be created on the contact page', async ({
  page,
  platform,
  enterCrm,
}) => {
  const duplicateContact = contactTable(platform).create({
    full_name: 'Nusrat J.',
    primary_phone: '01819555779',
    tags: ['eid'],
  });
  await enterCrm(OWNER, '/contacts/1');
  await page.getByRole('button', { name: 'Merge' }).click();
  const dialog = page.getByRole('dialog');
  const confirm = dialog.getByRole('button', { name: 'Confirm merge' });
  await dialog.getByLabel('Merge id').fill('1');
  await confirm.click();
  await expect(dialog.getByRole('alert')).toContainText('cannot be merged with itself');
  await dialog.getByLabel('Merge id').fill(`#${duplicateContact.id}`);
  platform.store.get(faults).add({ path: `${PATH}1/merge/`, lost: true });
  await confirm.click();
  await expect(dialog).toBeHidden();
  await expect(page.getByText('eid', { exact: true })).toBeVisible();
  expect(duplicateContact.merged_into).toBe(1);

  await expect(page.getByLabel('Ship name')).toHaveValue('Nusrat Jahan');
  const choose = async (name: string, option: string) => {
    await page.getByRole('combobox', { name }).fill(option);
    await page.keyboard.press('Enter');
  };
  await choose('Source', 'Call');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('alert').filter({ hasText: 'product' })).toBeVisible();
  await choose('Product', 'GHE-COW-1KG');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.waitForURL(/\/orders\/\d+$/);
  expect(platform.store.company(1).get(orders).all.at(-1)).toMatchObject({ contact_id: 1, source: 'CALL' });

  await page.setViewportSize({ width: 320, height: 640 });
  await page.goto(`/crm/contacts/${duplicateContact.id}`);
  await expect(page.getByRole('button', { name: 'Copy' })).toBeInViewport({ ratio: 1 });
  await page.getByRole('link', { name: 'Merged into #1' }).click();
  await expect(page.getByRole('heading', { name: 'Nusrat Jahan' })).toBeVisible();
});

test('a CSV import creates the valid contacts and shows an error for each of the others', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/contacts');
  await page.getByRole('button', { name: 'CSV import' }).click();
  const dialog = page.getByRole('dialog');
  const send = dialog.getByRole('button', { name: 'CSV import' });
  const choose = async (...lines: string[]) => {
    const buffer = Buffer.from(lines.join('\r\n'));
    await dialog.locator('input[type=file]').setInputFiles({ name: 'c.csv', mimeType: 'text/csv', buffer });
  };
  await dialog.getByRole('textbox').fill(' \n ');
  await expect(send).toBeDisabled();
  await choose('Name,primary_phone', 'Kamal Uddin,01819555001');
  await send.click();
  await expect(dialog.getByRole('alert')).toContainText('There is no column "name"');

  // The request fails, a colleague adds a contact, and the user corrects the list: the old list must not be imported.
  platform.store.get(faults).add({ path: `${PATH}import/`, method: 'POST', cut: true, times: 1 });
  await choose('full_name,primary_phone', 'Kamla Udin,01819555001');
  await send.click();
  await expect(dialog.getByRole('alert')).toContainText('cannot be reached');
  contactTable(platform).create({ full_name: 'Babul', primary_phone: '01819555002' });

  await choose(
    'full_name,primary_phone,tags',
    'Kamal Uddin,01819555001,eid|gift',
    'Nusrat,+8801711000001,',
    'No Number,,',
  );
  await send.click();
  await expect(dialog.getByText('Created 1 · errors 2')).toBeVisible();
  await expect(dialog.getByRole('row', { name: 'Duplicate contact — existing id 1' })).toContainText('3');
  await expect(dialog.getByRole('row', { name: 'not a Bangladesh mobile number' })).toContainText('—');
  await dialog.getByRole('button', { name: 'Back' }).click();
  await expect(rows(page).first()).toContainText('Kamal Uddin');
});

test('sub-statuses can be edited in the drawer, and their transitions on the settings page', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/contacts');
  await page.getByRole('button', { name: 'Status settings' }).click();
  const drawer = page.getByRole('dialog');
  const create = drawer.getByRole('button', { name: 'Create sub-status' });
  await create.click();
  await expect(drawer.getByText('Label is required')).toBeVisible();
  await drawer.getByPlaceholder('Label').fill('VIP Gold');
  await expect(drawer.getByPlaceholder('Code')).toHaveValue('vip_gold');
  platform.store.get(faults).add({ path: `${PATH}sub-statuses/`, method: 'POST', lost: true });
  await create.click();
  const gold = drawer.getByRole('group', { name: 'VIP Gold' });
  await expect(gold).toBeVisible();
  await expect(drawer.getByPlaceholder('Label')).toHaveValue('');
  await gold.getByRole('textbox', { name: 'Label' }).fill('Gold');
  await gold.getByRole('button', { name: 'Save' }).click();
  await expect(drawer.getByRole('group', { name: 'Gold', exact: true })).toBeVisible();
  await expect(page.getByRole('navigation', { name: 'Sub-status', includeHidden: true })).toContainText(
    'Gold',
  );

  await drawer.getByRole('link', { name: 'Status transitions' }).click();
  const move = page.getByRole('switch', { name: 'ডিলার → Gold' });
  await expect(move).toBeChecked();
  platform.store.get(faults).add({ path: `${PATH}sub-statuses/transitions/toggle/`, status: 503 });
  await move.click({ force: true });
  await expect(page.getByRole('alert')).toContainText('Something went wrong at Brimvale');
  await expect(move).toBeChecked();
  await move.click({ force: true });
  await expect(move).not.toBeChecked();

  const line = page.getByRole('row', { name: 'vip_gold' });
  await line.getByRole('switch').click({ force: true });
  await expect(move).toBeHidden();
  await line.getByRole('button', { name: 'Delete' }).click();
  await expect(line).toBeHidden();
});
