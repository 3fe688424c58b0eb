import type { Page } from '@playwright/test';
import { accountLogins } from '../services/core/accountLogins';
import { logins } from '../services/core/logins';
import { contacts } from '../services/crm/sales/contacts';
import { SAMPLE_PASSWORD } from '../services/people';
import type { Platform } from '../services/platform';
import { breakConnection } from './breakConnection';
import { enterPortal, TANVIR } from './consumer';
import { expect, fillSignIn, issueCrmLoginCode, openInPage, test } from './fixtures';
import { phoneTest } from './phone';

/** Typed input survives an expired login and a reload. */

const OWNER = 'rahima@honey.example';
const ENDED = /Your login has ended\. .* to go on where you were\./;

/** A new number each time, since the form searches for existing contacts with it. */
const newNumber = () => `017${String(Date.now()).slice(-8)}`;

/** Ends all logins during the next request to that URL, so that no other request leaves the page first. */
const endLoginsAt = (page: Page, { store }: Platform, call: string) =>
  page.route(
    call,
    (route) => {
      store.get(logins).end(() => true);
      store.get(accountLogins).end(() => true);
      return route.continue();
    },
    { times: 1 },
  );

for (const [path, typed, work, call, other] of [
  [
    '/crm/contacts/new',
    'Full name',
    (page) => page.getByRole('button', { name: 'Save' }).click(),
    '**/api/v1/contacts/',
    'arif@honey.example',
  ],
  [
    '/crm/orders/new',
    'Ship name',
    (page) => page.getByLabel('Phone number').fill(newNumber()),
    '**/contacts/search/*',
    'arif@honey.example',
  ],
  [
    '/erp/entries/new',
    'Amount',
    (page) => page.getByRole('button', { name: 'Post Entry' }).click(),
    '**/erp/api/entries/',
    'founder@brimvale.example',
  ],
] satisfies [string, string, (page: Page) => Promise<void>, string, string][]) {
  test(`after an expired session only the same user gets back the text typed at ${path}`, async ({
    page,
    platform,
  }) => {
    const field = page.getByLabel(typed).first();
    const loseLogin = async () => {
      await endLoginsAt(page, platform, call);
      await work(page);
      await expect(page.getByText(ENDED)).toBeVisible();
    };
    await page.goto(path);
    await fillSignIn(page, OWNER);
    await field.fill('4250');
    await loseLogin();
    await fillSignIn(page, OWNER);
    await expect(page).toHaveURL(path);
    await expect(field).toHaveValue('4250');

    // The form also searches for the restored number.
    await page.waitForLoadState('networkidle');
    await loseLogin();
    await fillSignIn(page, other);
    await expect(page).toHaveURL(/\/(crm|erp)\/$/);
    expect(await page.evaluate(() => JSON.stringify({ ...sessionStorage }))).not.toContain('4250');
  });
}

test('signing in again after an expired session restores the page of the hub and the typed text', async ({
  page,
  platform,
}) => {
  await page.goto('/account/login');
  await fillSignIn(page, OWNER);
  await page.goto('/account/jobs?tab=profile');
  const headline = page.getByLabel('Headline');
  await headline.fill('Honey, jam and pickles');
  await endLoginsAt(page, platform, '**/jobs/profile/me');
  await page.getByRole('button', { name: 'Save profile' }).click();
  await expect(page.getByText(ENDED)).toBeVisible();
  await fillSignIn(page, OWNER);
  await expect(page).toHaveURL('/account/jobs?tab=profile');
  await expect(headline).toHaveValue('Honey, jam and pickles');
});

phoneTest('the phone app restores the order form after an expired session', async ({ page, platform }) => {
  const signIn = async () => {
    await page.getByRole('button', { name: 'Business login' }).click();
    await page.getByRole('textbox', { name: 'Email' }).fill(OWNER);
    await page.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
    await page.keyboard.press('Enter');
  };
  await page.goto(`/merchant/index.html?code=${issueCrmLoginCode(platform, OWNER)}`);
  await openInPage(page, '/merchant/orders/new');
  await page.getByLabel('Ship name').fill('Mousumi');
  await endLoginsAt(page, platform, '**/contacts/search/*');
  await page.getByLabel('Phone number').fill(newNumber());
  await expect(page.getByRole('alert')).toHaveText(ENDED);
  await signIn();
  await expect(page).toHaveURL(/\/merchant\/orders\/new$/);
  await expect(page.getByLabel('Ship name')).toHaveValue('Mousumi');
});

/** Simulates switching to another tab or app, and back. */
const show = (page: Page, isShown: boolean) =>
  page.evaluate((isShown) => {
    Object.defineProperty(document, 'hidden', { value: !isShown, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, isShown);

for (const [program, path, label] of [
  ['crm', '/orders/new', 'Ship name'],
  ['crm', '/contacts/new', 'Full name'],
  ['erp', '/entries/new', 'Amount'],
  ['account', '/jobs?tab=profile', 'Headline'],
  ['customer', '/account/profile', 'Full name'],
] as const) {
  test(`a reload keeps the text typed at /${program}${path}, and leaving the page discards it`, async ({
    page,
    platform,
    signIn,
    enterCrm,
    enterErp,
  }) => {
    const enterAsConsumer = () => enterPortal(page, platform, TANVIR);
    await { crm: enterCrm, erp: enterErp, account: signIn, customer: enterAsConsumer }[program](OWNER);
    await page.goto(`/${program}${path}`);
    const field = page.getByLabel(label).first();
    const before = await field.inputValue();
    await field.fill('4250');
    await page.reload();
    await expect(field).toHaveValue('4250');

    // The phone discards the page in the background.
    await show(page, false);
    await page.goto(`/${program}${path}`);
    await expect(field).toHaveValue('4250');

    await show(page, false);
    await show(page, true);
    await openInPage(page, `/${program}/`);
    await expect(field).toBeHidden();
    await page.reload();
    await openInPage(page, `/${program}${path}`);
    await expect(field).toHaveValue(before);
  });
}

test('a payment with a lost response is not sent again after a reload and another request', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders/1');
  const sent: string[] = [];
  page.on('request', (call) => call.method() === 'POST' && sent.push(new URL(call.url()).pathname));
  const amount = page.getByRole('textbox', { name: 'Amount', exact: true }).first();
  const record = page.getByRole('button', { name: 'Record payment' });
  await amount.fill('150');
  const mendLine = await breakConnection(page, /\/api\/v1\/payments\//);
  await record.click();
  await expect(page.getByText('Brimvale cannot be reached.').first()).toBeVisible();
  await mendLine();
  await page.reload();

  const note = page.getByRole('textbox', { name: 'Employee note' });
  await note.fill('Pays the rest at the door');
  await page.getByRole('button', { name: 'Add note' }).click();
  await expect(note).toHaveValue('');
  await page.getByRole('listitem').filter({ hasText: '150' }).getByRole('button', { name: 'Edit' }).click();
  await expect(amount).toHaveValue('150');
  await record.click();
  await expect(amount).toHaveValue('');
  expect(sent.filter((path) => path.endsWith('/payments/'))).toHaveLength(1);
});

test('text restored by a reload doesn’t overwrite a colleague’s change without a warning', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/contacts/1/edit');
  const [name, address] = [page.getByLabel('Full name'), page.getByLabel('Address', { exact: true })];
  await name.fill('Nusrat J. Khan');
  const contact = platform.store.company(1).get(contacts).get(1);
  Object.assign(contact, { full_name: 'Nusrat Khan', address: 'House 9, Khulna' });
  await page.reload();
  await expect(name).toHaveValue('Nusrat J. Khan');
  await expect(address).toHaveValue('House 9, Khulna');
  const save = page.getByRole('button', { name: 'Save' });
  await save.click();
  await expect(page.getByText('Somebody else has changed this meanwhile.').first()).toBeVisible();
  await save.click();
  await expect(page).toHaveURL(/\/contacts\/1$/);
  expect(contact).toMatchObject({ full_name: 'Nusrat J. Khan', address: 'House 9, Khulna' });
});

test('typed text is restored only in the same form of the same record, and not after "Cancel"', async ({
  page,
  enterErp,
}) => {
  await enterErp(OWNER, '/line-of-credit');
  const amount = page.getByRole('textbox', { name: 'Amount' });
  const open = async (move: string) => {
    await page.getByRole('button', { name: 'View' }).first().click();
    await page.getByRole('button', { name: move, exact: true }).click();
  };
  await open('Draw');
  await amount.fill('900');
  await page.reload();
  await open('Repay');
  await expect(amount).toHaveValue('');
  await page.reload();
  await open('Draw');
  await expect(amount).toHaveValue('900');
  // After cancelling, the input is not restored.
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(amount).toBeHidden();
  await page.reload();
  await open('Draw');
  await expect(amount).toHaveValue('');

  await page.goto('/erp/ar-ledger');
  const receiptOf = async (customer: number) => {
    await page.getByLabel('Customer').first().click();
    await page.getByRole('option').nth(customer).click();
    await page.getByRole('button', { name: 'Record receipt' }).click();
  };
  await receiptOf(0);
  await amount.fill('500');
  await page.reload();
  await receiptOf(1);
  await expect(amount).toHaveValue('');
  await page.reload();
  await receiptOf(0);
  await expect(amount).toHaveValue('500');
});
