import type { Page } from '@playwright/test';
import { accountLogins } from '../services/core/accountLogins';
import { logins } from '../services/core/logins';
import { SAMPLE_PASSWORD } from '../services/people';
import type { Platform } from '../services/platform';
import { breakLine } from './breakLine';
import { crmCode, expect, fillSignIn, test } from './fixtures';
import { phoneTest } from './phone';

/** Neither a login that ends by itself nor a page that is loaded anew costs anybody what was typed there. */

const OWNER = 'rahima@honey.example';
const ENDED = /Your login has ended\. .* to go on where you were\./;

/** It is searched for at once. */
const newNumber = () => `017${String(Date.now()).slice(-8)}`;

/** All logins end under the next call of that address: before it, any other would lead away from the page. */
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
  test(`what was typed at ${path} waits for its owner, and for nobody else`, async ({ page, platform }) => {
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

    await loseLogin();
    await fillSignIn(page, other);
    await expect(page).toHaveURL(/\/(crm|erp)\/$/);
    expect(await page.evaluate(() => JSON.stringify({ ...sessionStorage }))).not.toContain('4250');
  });
}

test('the hub notices that its login has ended, and leads back to what was typed', async ({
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

phoneTest('the phone’s start page says why, and leads back to the order', async ({ page, platform }) => {
  const signIn = async () => {
    await page.getByRole('button', { name: 'Business login' }).click();
    await page.getByRole('textbox', { name: 'Email' }).fill(OWNER);
    await page.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
    await page.keyboard.press('Enter');
  };
  await page.goto(`/merchant/index.html?code=${crmCode(platform, OWNER)}`);
  await openInPage(page, '/merchant/orders/new');
  await page.getByLabel('Ship name').fill('Mousumi');
  await endLoginsAt(page, platform, '**/contacts/search/*');
  await page.getByLabel('Phone number').fill(newNumber());
  await expect(page.getByRole('alert')).toHaveText(ENDED);
  await signIn();
  await expect(page).toHaveURL(/\/merchant\/orders\/new$/);
  await expect(page.getByLabel('Ship name')).toHaveValue('Mousumi');
});

/** As when somebody looks at another tab or app, and comes back. */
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
] as const) {
  test(`what was typed at /${program}${path} is there when the browser loads the page anew, and only then`, async ({
    page,
    signIn,
    enterCrm,
    enterErp,
  }) => {
    await { crm: enterCrm, erp: enterErp, account: signIn }[program](OWNER);
    await page.goto(`/${program}${path}`);
    const field = page.getByLabel(label).first();
    await field.fill('4250');
    await page.reload();
    await expect(field).toHaveValue('4250');

    // The phone needs its memory while somebody copies an address from the messenger.
    await show(page, false);
    await page.goto(`/${program}${path}`);
    await expect(field).toHaveValue('4250');

    await show(page, false);
    await show(page, true);
    await openInPage(page, `/${program}/`);
    await expect(field).toBeHidden();
    await page.reload();
    await openInPage(page, `/${program}${path}`);
    await expect(field).toHaveValue('');
  });
}

test('after a save without an answer the page, loaded anew, asks to look before it saves again', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/contacts/new');
  await page.getByLabel('Full name').fill('Mousumi Akter');
  const mendLine = await breakLine(page, /\/api\/v1\/contacts\//);
  const save = page.getByRole('button', { name: 'Save' });
  await save.click();
  await expect(page.getByText('Brimvale cannot be reached.')).toBeVisible();
  await mendLine();
  await page.reload();
  await save.click();
  await expect(page.getByText('Look whether it is there before you try again.')).toBeVisible();
});

/** As a click on a link does: the phone app has no file of that name. */
async function openInPage(page: Page, address: string) {
  await page.getByRole('banner').waitFor();
  await page.evaluate((to) => {
    history.pushState({}, '', to);
    dispatchEvent(new PopStateEvent('popstate'));
  }, address);
}
