import { chromium, type Page } from '@playwright/test';
import { handoffs } from '../services/core/handoffs';
import { printTemplates } from '../services/crm/print/printTemplates';
import { startPlatform } from '../services/platform';
import { findChromium } from './chromium.mjs';
import { DIST } from './dist.mjs';

/**
 * Measures the speed of frequent actions: `npm run build`, then `npm run bench`. It only prints the figures, since
 * they depend on the machine.
 */
const SLOWDOWN_FACTOR = 4;

/** Limit for the whole run, since waiting in pages has none. */
const TIMEOUT_MS = 10 * 60_000;
setTimeout(() => {
  console.error('The benchmark timed out.');
  process.exit(1);
}, TIMEOUT_MS).unref();

const platform = await startPlatform({ port: 0, dist: DIST });
const browser = await chromium.launch({ executablePath: findChromium() ?? '', args: ['--disable-quic'] });

async function enterCrm() {
  const context = await browser.newContext({ viewport: { width: 1440, height: 900 } });
  const page = await context.newPage();
  // The functions below run in the page, where esbuild's helper `__name` is missing.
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

/** Counts the table rows that React renders in `window.renderedRows`, by the hook that its developer tools use. */
function countRenderedRows() {
  const PERFORMED_WORK = 1;
  const count = (fiber: Fiber | null): number => {
    if (!fiber) return 0;
    const isRendered = (fiber.flags & PERFORMED_WORK) !== 0 && fiber.child?.type === 'tr';
    const isSkipped = fiber.alternate !== null && fiber.child === fiber.alternate.child;
    return Number(isRendered) + (isSkipped ? 0 : count(fiber.child)) + count(fiber.sibling);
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

/** Number of rows (of 200) that render when the sixth is selected, or unfolded. */
async function countRerenderedRows(list: string, unfold = false) {
  const { page } = await enterCrm();
  await page.goto(`${platform.origin}/crm/${list}`);
  const boxes = page.locator('tbody input[type=checkbox]');
  await boxes.nth(199).waitFor();
  await boxes.first().click();
  await page.waitForLoadState('networkidle');
  const before = await readRenderedRows(page);
  await (unfold ? page.locator('[data-unfold]') : boxes).nth(5).click();
  await page.waitForTimeout(300);
  const rerendered = (await readRenderedRows(page)) - before;
  await page.context().close();
  return rerendered;
}

/** Runs in the page. Resolves to the time since the page was opened. */
const waitForFirstRow = () =>
  new Promise<number>((resolve) => {
    const check = () =>
      document.querySelector('tbody input[type=checkbox]')
        ? requestAnimationFrame(() => resolve(performance.now()))
        : requestAnimationFrame(check);
    check();
  });

/** Time from the click in the menu until the first orders are painted. */
async function timeToFirstRows() {
  const { page, slowDown } = await enterCrm();
  const menuEntry = page.locator('a[href*="workflow=raw"]').first();
  await menuEntry.waitFor();
  await slowDown(SLOWDOWN_FACTOR);
  const start = await menuEntry.evaluate((link: HTMLElement) => {
    const now = performance.now();
    link.click();
    return now;
  });
  const end = await page.evaluate(waitForFirstRow);
  await page.context().close();
  return end - start;
}

/** Time from reloading the orders' page until the first of them are shown. The browser has cached the files. */
async function timeToReload() {
  const { page } = await enterCrm();
  await page.goto(`${platform.origin}/crm/orders`);
  await page.locator('tbody input[type=checkbox]').first().waitFor();
  await page.reload({ waitUntil: 'commit' });
  const time = await page.evaluate(waitForFirstRow);
  await page.context().close();
  return time;
}

/** The longest blocking task while typing; browsers report those of 50 ms and more. */
async function longestTask(page: Page, type: () => Promise<void>) {
  await page.evaluate(() => {
    const tasks: number[] = [];
    Object.assign(window, { tasks });
    new PerformanceObserver((list) =>
      tasks.push(...list.getEntries().map((entry) => entry.duration)),
    ).observe({ type: 'longtask' });
  });
  await type();
  const tasks = await page.evaluate(() => (window as unknown as { tasks: number[] }).tasks);
  return tasks.length > 0 ? `${Math.max(...tasks)} ms` : 'below 50 ms';
}

async function longestTaskWhileTyping(slowdownFactor: number) {
  const { page, slowDown } = await enterCrm();
  await page.goto(`${platform.origin}/crm/orders/new`);
  await page.getByLabel('Ship name').waitFor();
  await page.waitForLoadState('networkidle');
  await slowDown(slowdownFactor);
  const longest = await longestTask(page, async () => {
    await page.getByLabel('Ship name').pressSequentially('Nusrat Jahan', { delay: 120 });
    await page
      .getByRole('textbox', { name: 'Address' })
      .pressSequentially('House 14, Road 7', { delay: 120 });
  });
  await page.context().close();
  return longest;
}

/** Two hundred invoices and labels: the time until they are printed, and the delay while typing in their settings. */
async function measurePrinting() {
  const { page } = await enterCrm();
  await page.goto(`${platform.origin}/crm/orders?column=all&page_size=200`);
  await page.locator('tbody input[type=checkbox]').nth(199).waitFor();
  await page.getByRole('checkbox', { name: 'All' }).click();
  await page.getByRole('button', { name: 'Print', exact: true }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('combobox', { name: 'Document type' }).click();
  await page.getByRole('option', { name: 'Invoice + Sticker' }).click();
  const print = dialog.getByRole('button', { name: 'Print', exact: true });
  await print.click({ trial: true });
  const ready = await print.evaluate(
    (button: HTMLElement) =>
      new Promise<number>((resolve) => {
        const start = performance.now();
        window.print = () => resolve(performance.now() - start);
        button.click();
      }),
  );
  await dialog.getByRole('tab', { name: 'Business info' }).click();
  const type = () => dialog.getByLabel('Business name').pressSequentially('Sundarban Honey', { delay: 120 });
  const hidden = await longestTask(page, type);
  await dialog.getByRole('button', { name: 'Show preview' }).click();
  await dialog.locator('[aria-busy=false] > div').first().waitFor();
  await page.waitForTimeout(1000);
  const shown = await longestTask(page, type);
  await page.context().close();
  return { ready: Math.round(ready), hidden, shown };
}

/** Drags one of a hundred elements of a label. */
async function measureDragging() {
  const label = platform.store.company(1).get(printTemplates)[3];
  const [first, ...others] = label?.style.designer?.elements ?? [];
  if (!label || !first) throw new Error('There is no label to draw on');
  const copies = Array.from({ length: 100 - others.length }, (_, place) => ({
    ...first,
    id: `copy_${place}`,
    xMm: place % 80,
  }));
  label.style.designer?.elements.splice(0, 1, ...copies);
  const { page, slowDown } = await enterCrm();
  await page.goto(`${platform.origin}/crm/settings/print-templates/${label.id}/designer`);
  const box = await page.locator('[data-element]', { hasText: 'COD' }).boundingBox();
  await slowDown(SLOWDOWN_FACTOR);
  await page.mouse.move((box?.x ?? 0) + 20, (box?.y ?? 0) + 20);
  await page.mouse.down();
  const longest = await longestTask(page, () =>
    page.mouse.move((box?.x ?? 0) + 120, (box?.y ?? 0) - 120, { steps: 100 }),
  );
  await page.context().close();
  return longest;
}

for (const list of ['orders?column=all', 'upsell-status?bucket=re_orders'])
  console.log(
    `Rows rendered when one of 200 is selected, ${list}:`,
    await countRerenderedRows(`${list}&page_size=200`),
  );
console.log(
  'Rows rendered when one of 200 contacts is opened:',
  await countRerenderedRows('upsell-status?bucket=re_orders&page_size=200', true),
);
async function measureThrice(measure: () => Promise<number>) {
  const times = [];
  for (let round = 0; round < 3; round++) times.push(Math.round(await measure()));
  return `${times.join(', ')} ms`;
}
console.log('First orders after a reload:', await measureThrice(timeToReload));
console.log(
  `First orders after the menu, processor slowed ${SLOWDOWN_FACTOR} times:`,
  await measureThrice(timeToFirstRows),
);

console.log('Longest task while typing a new order:', await longestTaskWhileTyping(1));
console.log(`The same slowed ${SLOWDOWN_FACTOR} times:`, await longestTaskWhileTyping(SLOWDOWN_FACTOR));

const printing = await measurePrinting();
console.log('Invoices and labels of 200 orders at the printer after:', printing.ready, 'ms');
console.log('Longest task while typing in their settings:', printing.hidden);
console.log('The same with the preview open:', printing.shown);

console.log(
  `Longest task while dragging one of 100 elements, slowed ${SLOWDOWN_FACTOR} times:`,
  await measureDragging(),
);

await browser.close();
await platform.close();
