import { type APIRequestContext, test as base, type Page } from '@playwright/test';
import { DIST } from '../scripts/dist.mjs';
import { handoffs } from '../services/core/handoffs';
import { accounts, crmLinks, members, SAMPLE_PASSWORD } from '../services/people';
import { type Platform, startPlatform } from '../services/platform';
import { CLOCK_OFFSET, shiftClock } from './testDay';

export { expect } from '@playwright/test';

interface Fixtures {
  /** The simulated services, with separate records for each test. */
  platform: Platform;
  /** Signs in to the platform account by request, in the test's browser unless `device` is given. */
  signIn(email: string, device?: APIRequestContext): Promise<void>;
  /** Signs in to the CRM as a member of staff, with a one-time code as from the account hub. */
  enterCrm(email: string, path?: string): Promise<void>;
  /** Signs in to the ERP: with a one-time code if there is a platform account, else on the ERP's own login page. */
  enterErp(email: string, path?: string): Promise<void>;
}

/** Each test has its own services, so that tests don't share records. */
export const test = base.extend<Fixtures, { everyPage: undefined }>({
  everyPage: [
    async ({ browser }, use) => {
      const open = browser.newContext.bind(browser);
      browser.newContext = async (options) => {
        const context = await open(options);
        await context.addInitScript(shiftClock, CLOCK_OFFSET);
        await context.addInitScript(simulateOldBrowser);
        context.on('page', routeFromTheNextRequest);
        return context;
      };
      await use(undefined);
    },
    { scope: 'worker', auto: true },
  ],

  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the fixture's needs from this pattern
  platform: async ({}, use) => {
    const platform = await startPlatform({ port: 0, dist: DIST });
    await use(platform);
    await platform.close();
  },

  baseURL: async ({ platform }, use) => use(platform.origin),

  signIn: async ({ platform, page }, use) =>
    use(async (email, device = page.request) => {
      const data = { email, password: SAMPLE_PASSWORD };
      const answer = await device.post(`${platform.origin}/api/auth/login`, { data });
      if (!answer.ok()) throw new Error(`${email} cannot sign in: ${await answer.text()}`);
    }),

  enterCrm: async ({ platform, page }, use) =>
    use(async (email, path = '/') => {
      // Opens `path` directly after the sign-in, which saves loading the program twice.
      await page.addInitScript((returnTo) => {
        if (location.pathname === '/crm/sso/consume') sessionStorage.setItem('crm.return_to', returnTo);
      }, path);
      await page.goto(`/crm/sso/consume?code=${issueCrmLoginCode(platform, email)}`);
      await page.getByRole('banner').waitFor();
      await page.waitForLoadState('networkidle');
    }),

  enterErp: async ({ platform, page }, use) =>
    use(async (email, path = '/') => {
      await page.addInitScript((returnTo) => {
        const isEntrance = ['/erp/sso/consume', '/erp/auth'].includes(location.pathname);
        if (isEntrance) sessionStorage.setItem('brimvale.return_to', returnTo);
      }, path);
      const account = platform.store.get(accounts).find((one) => one.email === email);
      if (account) {
        const code = platform.store.get(handoffs).issue({ product: 'erp', personId: account.id });
        await page.goto(`/erp/sso/consume?code=${code}`);
      } else {
        await page.goto('/erp/auth');
        await fillSignIn(page, email);
      }
      await page.getByRole('button', { name: 'My Account' }).waitFor();
      await page.waitForLoadState('networkidle');
    }),
});

/**
 * `page.route` resolves before the route is active in the page: on a busy machine the next request may still bypass
 * it, and the page's events. It is active after another round trip to the page.
 */
function routeFromTheNextRequest(page: Page): void {
  const route = page.route.bind(page);
  page.route = async (...given) => {
    const routed = await route(...given);
    // Fails if the page is being left; on the next page the route is active from the start.
    await page.evaluate(() => undefined).catch(() => undefined);
    return routed;
  };
}

/**
 * Runs in the page. Removes functions that iOS 16 doesn't have, and `randomUUID` and the clipboard, which pages loaded
 * by HTTP don't have.
 */
function simulateOldBrowser(): void {
  // Only hidden on HTMLElement: the test runner uses the one that Element has.
  Object.defineProperty(HTMLElement.prototype, 'checkVisibility', { value: undefined });
  Reflect.deleteProperty(URL, 'canParse');
  Reflect.deleteProperty(URLSearchParams.prototype, 'size');
  Reflect.deleteProperty(Crypto.prototype, 'randomUUID');
  Reflect.deleteProperty(Navigator.prototype, 'clipboard');
  // Desktop Firefox and Safari don't support month fields.
  const typeProperty = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'type');
  Object.defineProperty(HTMLInputElement.prototype, 'type', {
    ...typeProperty,
    set(type: string) {
      typeProperty?.set?.call(this, type === 'month' ? 'text' : type);
    },
  });
}

/** A one-time code for the account's first CRM company. */
export function issueCrmLoginCode({ store }: Platform, email: string): string {
  const account = store.get(accounts).find((one) => one.email === email);
  const tenantId = account && crmLinks(account)[0];
  if (!tenantId || !store.company(tenantId).get(members).length) throw new Error(`${email} has no CRM`);
  return store.get(handoffs).issue({ product: 'crm', personId: account.id, tenantId });
}

/** Fills in the account hub's login form. */
export async function fillSignIn(page: Page, email: string, password = SAMPLE_PASSWORD): Promise<void> {
  await page.getByRole('textbox', { name: 'Email', exact: true }).fill(email);
  await page.getByLabel('Password', { exact: true }).fill(password);
  await page.keyboard.press('Enter');
}

/** Navigates within the program like a click on a link, since the phone app can't load such a path. */
export async function openInPage(page: Page, address: string): Promise<void> {
  await page.getByRole('banner').waitFor();
  await page.evaluate((to) => {
    history.pushState({}, '', to);
    dispatchEvent(new PopStateEvent('popstate'));
  }, address);
}

/** Requests that always fail: pages find out by the status whether the user has a permission. */
export const isPermissionProbe = (url: string): boolean =>
  /\/(rev\/run-recognition\/|close\/checklists\/ensure|fiscal\/periods\/0\/reopen)$/.test(url);

/** Collects errors that are not visible on the page: console errors, exceptions and CSP violations. */
export function collectErrors(page: Page): string[] {
  const errors: string[] = [];
  page.on('console', (message) => {
    if (message.type() === 'error' && !isPermissionProbe(message.location().url)) errors.push(message.text());
  });
  page.on('pageerror', (error) => errors.push(String(error)));
  return errors;
}
