import { readFileSync } from 'node:fs';
import AxeBuilder from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { TOKEN_KEYS } from '../common/sharedKeys';
import { enterPortal, NUSRAT } from './consumer';
import { expect, test, watchForErrors } from './fixtures';

/** The addresses of a program's route table; `samples` are records that its pages can show. */
function addresses(program: string, samples: Record<string, string> = {}): string[] {
  const table = readFileSync(`${program}/routes.tsx`, 'utf8');
  const paths = [...table.matchAll(/<Route\s+path="([^"*]+)"/g)].map(([, path = '']) => path);
  return ['/', ...paths.map((path) => `/${path.replace(/^\//, '')}`)]
    .filter((path) => path !== '/index.html')
    .map((path) => path.replace(/:(\w+)/g, (_, name: string) => samples[path] ?? samples[name] ?? '1'));
}

/** Opens every address from within the program, and tells what a person would not notice at once. */
async function walk(page: Page, base: string, paths: readonly string[]): Promise<void> {
  const errors = watchForErrors(page);
  page.on('response', (response) => {
    if (response.status() === 400) errors.push(`refused: ${response.request().method()} ${response.url()}`);
  });
  for (const address of paths) {
    await page.evaluate((path) => {
      history.pushState({}, '', path);
      dispatchEvent(new PopStateEvent('popstate'));
    }, base + address);
    await page.waitForLoadState('networkidle');
    // Pages that are not built yet are all the same one.
    const isBuilt = await page.getByTestId('coming-soon').isHidden();
    expect.soft([...errors.splice(0), ...(isBuilt ? await faultsOf(page) : [])], base + address).toEqual([]);
  }
}

async function faultsOf(page: Page): Promise<string[]> {
  const { violations } = await new AxeBuilder({ page }).analyze();
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html.slice(0, 160)).join(' | ')}`);
}

test.describe.configure({ timeout: 120_000 });

const crmPages = addresses('merchant');
const PART = 26;

for (let start = 0; start < crmPages.length; start += PART) {
  test(`CRM pages from ${crmPages[start]} on`, async ({ page, enterCrm }) => {
    await enterCrm('rahima@honey.example');
    await walk(page, '/crm', crmPages.slice(start, start + PART));
  });
}

test('ERP pages', async ({ page }) => {
  await page.goto('/erp/');
  await walk(page, '/erp', addresses('erp'));
});

test('account hub pages', async ({ page, signIn }) => {
  await signIn('founder@brimvale.example');
  await page.goto('/account/');
  await walk(page, '/account', addresses('account', { code: 'crm' }));
});

test('consumer portal pages', async ({ page, platform }) => {
  await enterPortal(page, platform, NUSRAT);
  const token = await page.evaluate((key) => localStorage.getItem(key), TOKEN_KEYS.customer);
  const sent = await page.request.post('/customer/api/v1/messages/threads/', {
    headers: { Authorization: `Bearer ${token}` },
    data: { company_name: 'Sundarban Honey House', body: 'Is it on its way?' },
  });
  const { thread_id: thread } = (await sent.json()) as { thread_id: number };
  const samples = { '/orders/:id': '2029001', '/threads/:id': String(thread) };
  await walk(page, '/customer', addresses('customer', samples));
});
