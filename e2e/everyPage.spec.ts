import AxeBuilder from '@axe-core/playwright';
import type { Page } from '@playwright/test';
import { collectErrors, expect, isPermissionProbe, test } from './fixtures';
import { openPath, PAGE_GROUPS, watchForIdle } from './programs';

/** Checks every page of every program for faults that are easily overlooked. */

test.describe.configure({ timeout: 240_000 });

for (const { title, program, paths } of PAGE_GROUPS) {
  test(`${title} open without errors`, async ({ page, platform }) => {
    const samples = await program.enter(page, platform);
    const atRest = watchForIdle(page);
    await atRest();
    const errors = collectErrors(page);
    page.on('response', (response) => {
      if (response.status() !== 400 || isPermissionProbe(response.url())) return;
      errors.push(`refused: ${response.request().method()} ${response.url()}`);
    });
    for (const path of paths) {
      await openPath(page, program, path, samples);
      await atRest();
      expect.soft([...errors.splice(0), ...(await faultsOf(page))], path).toEqual([]);
    }
  });
}

async function faultsOf(page: Page): Promise<string[]> {
  const { violations } = await new AxeBuilder({ page }).analyze();
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .map(({ id, nodes }) => `${id}: ${nodes.map(({ html }) => html.slice(0, 160)).join(' | ')}`);
}
