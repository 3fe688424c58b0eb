import { readFileSync } from 'node:fs';
import type { Page, Request } from '@playwright/test';
import { TOKEN_KEYS } from '../common/session/sharedKeys';
import { billOrder } from '../services/areas/account/billing';
import { handoffs } from '../services/core/handoffs';
import { portal as jobPortal } from '../services/jobPortal';
import { accountByEmail, SAMPLE_PASSWORD } from '../services/people';
import type { Platform } from '../services/platform';
import { enterPortal, NUSRAT } from './consumer';
import { issueCrmLoginCode } from './fixtures';

/** The programs with all their pages, for tests that open each of them. */

export interface Program {
  name: string;
  base: string;
  /** All paths in `routes.tsx`. */
  paths: readonly string[];
  /** Signs in with access to all pages; returns values for the paths' parameters, by path or parameter name. */
  enter(page: Page, platform: Platform): Promise<Record<string, string>>;
}

const OWNER = 'rahima@honey.example';

/** Signs in to the platform account, which some pages of the products need as well. */
async function signIn(page: Page, email: string): Promise<void> {
  await page.request.post('/api/auth/login', { data: { email, password: SAMPLE_PASSWORD } });
}

const crm: Program = {
  name: 'CRM',
  base: '/crm',
  paths: pathsOf('merchant'),
  async enter(page, platform) {
    await signIn(page, OWNER);
    await page.goto(`/crm/sso/consume?code=${issueCrmLoginCode(platform, OWNER)}`);
    await page.getByRole('banner').waitFor();
    return {};
  },
};

const erp: Program = {
  name: 'ERP',
  base: '/erp',
  paths: pathsOf('erp'),
  async enter(page, { store }) {
    await signIn(page, OWNER);
    const personId = accountByEmail(store, OWNER)?.id ?? 0;
    await page.goto(`/erp/sso/consume?code=${store.get(handoffs).issue({ product: 'erp', personId })}`);
    await page.waitForURL('**/erp/');
    return {};
  },
};

const hub: Program = {
  name: 'account hub',
  base: '/account',
  paths: pathsOf('account'),
  async enter(page, { store }) {
    const email = 'founder@brimvale.example';
    await signIn(page, email);
    await page.goto('/account/');
    const { id = 0 } = accountByEmail(store, email) ?? {};
    const invoice = billOrder(store, id, [
      { description: 'Label printer', qty: 1, unit_price: '11500.00', line_total: '11500.00' },
    ]);
    return {
      code: 'crm',
      slug: 'label-printer',
      accountId: String([...store.get(jobPortal).profiles.keys()][0]),
      token: invoice.token,
      '/invoices/:id': String(invoice.id),
    };
  },
};

const portal: Program = {
  name: 'consumer portal',
  base: '/customer',
  paths: pathsOf('customer'),
  async enter(page, platform) {
    await enterPortal(page, platform, NUSRAT);
    const token = await page.evaluate((key) => localStorage.getItem(key), TOKEN_KEYS.customer);
    const sent = await page.request.post('/customer/api/v1/messages/threads/', {
      headers: { Authorization: `Bearer ${token}` },
      data: { company_name: 'Sundarban Honey House', body: 'Is it on its way?' },
    });
    const { thread_id: thread } = (await sent.json()) as { thread_id: number };
    return { '/orders/:id': '2029001', '/threads/:id': String(thread) };
  },
};

/** Split into parts of a few minutes each, which can run in parallel. */
export const PAGE_GROUPS = [crm, erp, hub, portal].flatMap((program) => {
  const count = Math.ceil(program.paths.length / 14);
  return Array.from({ length: count }, (_, index) => ({
    program,
    title: count > 1 ? `${program.name} pages, part ${index + 1} of ${count}` : `${program.name} pages`,
    paths: program.paths.filter((_, place) => place % count === index),
  }));
});

function pathsOf(program: string): string[] {
  const table = readFileSync(`${program}/routes.tsx`, 'utf8');
  const found = [...table.matchAll(/(?:<Route\s+|\{\s*)path(?:=|:\s*)["']([^"'*]*)["']/g)];
  const paths = found.map(([, path = '']) => `/${path.replace(/^\//, '')}`);
  return [...new Set(paths)].filter((path) => path !== '/index.html');
}

/** Navigates within the program like a click on a link. */
export async function openPath(
  page: Page,
  { base }: Program,
  path: string,
  samples: Record<string, string>,
): Promise<void> {
  const address = path.replace(/:(\w+)/g, (_, name: string) => samples[path] ?? samples[name] ?? '1');
  await page.evaluate((to) => {
    history.pushState({}, '', to);
    dispatchEvent(new PopStateEvent('popstate'));
  }, base + address);
}

/** The returned function waits until there were no requests for `quietMs` and all animations have ended. */
export function watchForIdle(page: Page): (quietMs?: number) => Promise<void> {
  const running = new Set<Request>();
  let lastChange = 0;
  const end = (request: Request) => {
    running.delete(request);
    lastChange = Date.now();
  };
  page.on('request', (request) => running.add(request));
  page.on('requestfinished', end);
  page.on('requestfailed', end);
  return async (quietMs = 200) => {
    lastChange = Date.now();
    while (running.size > 0 || Date.now() - lastChange < quietMs) await page.waitForTimeout(50);
    await page.waitForFunction(haveAnimationsEnded, undefined, { polling: 50 });
  };
}

/** Runs in the page: whether all animations have ended, except endless and scroll-driven ones. */
function haveAnimationsEnded(): boolean {
  return document
    .getAnimations()
    .filter(({ timeline, playState }) => timeline instanceof DocumentTimeline && playState === 'running')
    .every(({ effect }) => effect?.getTiming().iterations === Number.POSITIVE_INFINITY);
}
