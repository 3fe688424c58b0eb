import { chromium, type Page } from '@playwright/test';
import { handoffs } from '../services/core/handoffs';
import { startPlatform } from '../services/platform';
import { findChromium } from './chromium.mjs';
import { DIST } from './dist.mjs';

/**
 * Measures what the staff feel all day: `npm run build`, then `npm run bench`. The figures are for reading; they
 * depend on the machine, so nothing here fails.
 */
const CHEAP_MACHINE = 4;

const platform = await startPlatform({ port: 0, dist: DIST });
const browser = await chromium.launch({ executablePath: findChromium() ?? '', args: ['--disable-quic'] });

async function enterCrm() {
  const context = await browser.newContext({ viewport: { width: 1440, height: 900 } });
  const page = await context.newPage();
  // The functions below run in the page, where the compiler's helper for their names is missing.
  await page.addInitScript('globalThis.__name = (value) => value');
  await page.addInitScript(countRenderedRows);
  const code = platform.store.get(handoffs).issue({ product: 'crm', personId: 1, tenantId: 1 });
  await page.goto(`${platform.origin}/crm/sso/consume?code=${code}`);
  await page.waitForURL('**/crm/');
  await page.waitForLoadState('networkidle');
  const session = await context.newCDPSession(page);
  return { page, slowDown: (rate: number) => session.send('Emulation.setCPUThrottlingRate', { rate }) };
}

interface Fiber {
  flags: number;
  type: unknown;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
}

/** Counts in `window.renderedRows` how many table rows the framework has drawn anew, as its own tools do. */
function countRenderedRows() {
  const PERFORMED_WORK = 1;
  const count = (fiber: Fiber | null): number => {
    if (!fiber) return 0;
    const isDrawn = (fiber.flags & PERFORMED_WORK) !== 0 && fiber.child?.type === 'tr';
    const isLeftAlone = fiber.alternate !== null && fiber.child === fiber.alternate.child;
    return Number(isDrawn) + (isLeftAlone ? 0 : count(fiber.child)) + count(fiber.sibling);
  };
  Object.assign(window, {
    renderedRows: 0,
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberUnmount: () => undefined,
      onCommitFiberRoot(_renderer: number, root: { current: Fiber }) {
        (window as unknown as { renderedRows: number }).renderedRows += count(root.current);
      },
    },
  });
}

const readRenderedRows = (page: Page) =>
  page.evaluate(() => (window as unknown as { renderedRows: number }).renderedRows);

async function rowsRedrawnOnSelection() {
  const { page } = await enterCrm();
  await page.goto(`${platform.origin}/crm/orders?column=all&page_size=200`);
  const boxes = page.locator('tbody input[type=checkbox]');
  await boxes.nth(199).waitFor();
  await boxes.first().click();
  await page.waitForLoadState('networkidle');
  const before = await readRenderedRows(page);
  await boxes.nth(5).click();
  await page.waitForTimeout(300);
  const redrawn = (await readRenderedRows(page)) - before;
  await page.context().close();
  return redrawn;
}

/** From the click in the menu until the first orders are painted. */
async function timeToFirstRows() {
  const { page, slowDown } = await enterCrm();
  const menuEntry = page.locator('a[href*="workflow=raw"]').first();
  await menuEntry.waitFor();
  await slowDown(CHEAP_MACHINE);
  const time = await menuEntry.evaluate(
    (link: HTMLElement) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        const look = () =>
          document.querySelector('tbody input[type=checkbox]')
            ? requestAnimationFrame(() => resolve(performance.now() - start))
            : requestAnimationFrame(look);
        link.click();
        look();
      }),
  );
  await page.context().close();
  return time;
}

/** The longest that the page could not answer while an order was typed; the browser tells of 50 ms and more. */
async function longestTaskWhileTyping(slowedTimes: number) {
  const { page, slowDown } = await enterCrm();
  await page.goto(`${platform.origin}/crm/orders/new`);
  await page.getByLabel('Ship name').waitFor();
  await page.waitForLoadState('networkidle');
  await slowDown(slowedTimes);
  await page.evaluate(() => {
    const tasks: number[] = [];
    Object.assign(window, { tasks });
    new PerformanceObserver((list) =>
      tasks.push(...list.getEntries().map((entry) => entry.duration)),
    ).observe({ type: 'longtask' });
  });
  await page.getByLabel('Ship name').pressSequentially('Nusrat Jahan', { delay: 120 });
  await page.getByRole('textbox', { name: 'Address' }).pressSequentially('House 14, Road 7', { delay: 120 });
  const tasks = await page.evaluate(() => (window as unknown as { tasks: number[] }).tasks);
  await page.context().close();
  return tasks.length > 0 ? `${Math.max(...tasks)} ms` : 'below 50 ms';
}

console.log('Rows redrawn when one of 200 is selected:', await rowsRedrawnOnSelection());
const times = [];
for (let round = 0; round < 3; round++) times.push(Math.round(await timeToFirstRows()));
console.log(`First orders after the menu, processor slowed ${CHEAP_MACHINE} times: ${times.join(', ')} ms`);

console.log('Longest task while typing a new order:', await longestTaskWhileTyping(1));
console.log(`The same slowed ${CHEAP_MACHINE} times:`, await longestTaskWhileTyping(CHEAP_MACHINE));

await browser.close();
await platform.close();
