import { readFileSync } from 'node:fs';
import AxeBuilder from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { expect, test, watchForErrors } from './fixtures';

/** What stands in an address for a part that a record names. */
const SAMPLES: Record<string, string> = {};

/** The addresses of a program's route table. */
function addresses(program: string): string[] {
  const table = readFileSync(`${program}/routes.tsx`, 'utf8');
  const paths = [...table.matchAll(/<Route\s+path="([^"*]+)"/g)].map(([, path = '']) => path);
  return ['/', ...paths.map((path) => `/${path.replace(/^\//, '')}`)].map((path) =>
    path.replace(/:(\w+)/g, (_, name: string) => SAMPLES[name] ?? '1'),
  );
}

/** Opens every address, and tells what a person would not notice at once. */
async function walk(page: Page, base: string, paths: readonly string[]): Promise<void> {
  const errors = watchForErrors(page);
  page.on('response', (response) => {
    if (response.status() === 400) errors.push(`refused: ${response.request().method()} ${response.url()}`);
  });
  for (const address of paths) {
    await page.goto(base + address);
    await page.waitForLoadState('networkidle');
    const { violations } = await new AxeBuilder({ page }).analyze();
    const serious = violations.filter(({ impact }) => impact === 'serious' || impact === 'critical');
    const faults = serious.map(
      ({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html.slice(0, 160)).join(' | ')}`,
    );
    expect.soft([...errors.splice(0), ...faults], base + address).toEqual([]);
  }
}

const crmPages = addresses('merchant');
const PART = 16;

for (let start = 0; start < crmPages.length; start += PART) {
  test(`CRM pages from ${crmPages[start]} on`, async ({ page, enterCrm }) => {
    test.setTimeout(90_000);
    await enterCrm('rahima@honey.example');
    await walk(page, '/crm', crmPages.slice(start, start + PART));
  });
}

test('ERP pages', async ({ page }) => {
  await walk(page, '/erp', addresses('erp'));
});
