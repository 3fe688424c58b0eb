import { type APIRequestContext, test as base, type Page } from '@playwright/test';
import { DIST } from '../scripts/dist.mjs';
import { handoffs } from '../services/core/handoffs';
import { accounts, crmLinks, members, SAMPLE_PASSWORD } from '../services/people';
import { type Platform, startPlatform } from '../services/platform';
import { SHIFT, shiftClock } from './testDay';

export { expect } from '@playwright/test';

interface Fixtures {
  /** The stand-in services with records of this test's own. */
  platform: Platform;
  /** Signs in to the platform account without its page, on this device unless another one is given. */
  signIn(email: string, device?: APIRequestContext): Promise<void>;
  /** Enters the CRM as a member of staff, by a hand-off as the account hub gives it. */
  enterCrm(email: string, path?: string): Promise<void>;
  /** Enters the ERP: by a hand-off with a platform account, else by the ERP's own sign-in. */
  enterErp(email: string, path?: string): Promise<void>;
}

/** Every test gets services of its own, so that no test sees another's records. */
export const test = base.extend<Fixtures, { everyPage: undefined }>({
  everyPage: [
    async ({ browser }, use) => {
      const open = browser.newContext.bind(browser);
      browser.newContext = async (options) => {
        const context = await open(options);
        await context.addInitScript(shiftClock, SHIFT);
        await context.addInitScript(growOld);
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
      // Whoever asked for a page before signing in is taken there: the programs load once.
      await page.addInitScript((returnTo) => {
        if (location.pathname === '/crm/sso/consume') sessionStorage.setItem('crm.return_to', returnTo);
      }, path);
      await page.goto(`/crm/sso/consume?code=${crmCode(platform, email)}`);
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
 * `page.route` resolves before the page knows of it: on a busy machine the very next request still went past the route,
 * and past the page's events. Once the page has answered for something else, it knows.
 */
function routeFromTheNextRequest(page: Page): void {
  const route = page.route.bind(page);
  page.route = async (...given) => {
    const routed = await route(...given);
    // A page that is being left has no answer; the one after it knows from its start.
    await page.evaluate(() => undefined).catch(() => undefined);
    return routed;
  };
}

/**
 * Runs in the page: iPhones that stay on iOS 16 do without these; every page that came by HTTP does without `randomUUID`
 * and the clipboard.
 */
function growOld(): void {
  // Taken from the pages alone: the test runner needs it on any element.
  Object.defineProperty(HTMLElement.prototype, 'checkVisibility', { value: undefined });
  Reflect.deleteProperty(URL, 'canParse');
  Reflect.deleteProperty(URLSearchParams.prototype, 'size');
  Reflect.deleteProperty(Crypto.prototype, 'randomUUID');
  Reflect.deleteProperty(Navigator.prototype, 'clipboard');
  // Firefox and Safari have a field for months on phones alone.
  const kind = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'type');
  Object.defineProperty(HTMLInputElement.prototype, 'type', {
    ...kind,
    set(type: string) {
      kind?.set?.call(this, type === 'month' ? 'text' : type);
    },
  });
}

/** A hand-off code into the first company that the account opens. */
export function crmCode({ store }: Platform, email: string): string {
  const account = store.get(accounts).find((one) => one.email === email);
  const tenantId = account && crmLinks(account)[0];
  if (!tenantId || !store.company(tenantId).get(members).length) throw new Error(`${email} has no CRM`);
  return store.get(handoffs).issue({ product: 'crm', personId: account.id, tenantId });
}

/** Signs in at the account hub's own page, once it is there. */
export async function fillSignIn(page: Page, email: string, password = SAMPLE_PASSWORD): Promise<void> {
  await page.getByRole('textbox', { name: 'Email', exact: true }).fill(email);
  await page.getByLabel('Password', { exact: true }).fill(password);
  await page.keyboard.press('Enter');
}

/** As a click on a link does: the phone app has no file of that name. */
export async function openInPage(page: Page, address: string): Promise<void> {
  await page.getByRole('banner').waitFor();
  await page.evaluate((to) => {
    history.pushState({}, '', to);
    dispatchEvent(new PopStateEvent('popstate'));
  }, address);
}

/** A call that is refused on purpose: by the way in which it is refused a page learns whether somebody has a right. */
export const isProbe = (url: string): boolean =>
  /\/(rev\/run-recognition\/|close\/checklists\/ensure|fiscal\/periods\/0\/reopen)$/.test(url);

/** What went wrong on a page without anybody noticing: console errors, failed scripts, refused policies. */
export function watchForErrors(page: Page): string[] {
  const errors: string[] = [];
  page.on('console', (message) => {
    if (message.type() === 'error' && !isProbe(message.location().url)) errors.push(message.text());
  });
  page.on('pageerror', (error) => errors.push(String(error)));
  return errors;
}
