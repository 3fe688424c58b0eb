import type { Locator, Page, Route } from '@playwright/test';
import { expect, test } from './fixtures';
import { openPath, PAGE_GROUPS, type Program, watchForIdle } from './programs';

/**
 * Every page with failing requests: failures are reported in plain language, data that could not be loaded is not said
 * to be missing, and typed input is kept.
 */

const FAILURES: Record<string, (route: Route) => Promise<void>> = {
  'an error': (route) => route.fulfill({ status: 500, body: 'Internal Server Error' }),
  'a web page': (route) => route.fulfill({ contentType: 'text/html', body: '<!doctype html><p>Gateway</p>' }),
  'a lost connection': (route) => route.abort('connectionreset'),
};

/** Failures of these requests need no message. */
const WITHOUT_ERROR_MESSAGE = ['/api/banners/', '/api/branding/file/', '/erp/api/support/badge-count'];

const TECHNICAL_TEXT =
  /Failed to fetch|Unexpected token|not valid JSON|Internal Server Error|Request failed|\bundefined\b|\bNaN\b/;
const EMPTY_LIST_TEXT = /\b(No|Nothing) [a-z ]{0,40}\b(yet|found|here)\b/i;

// A service worker's requests would bypass `page.route`.
test.use({ serviceWorkers: 'block' });
test.describe.configure({ timeout: 300_000 });

for (const { title, program, paths } of PAGE_GROUPS) {
  test(`${title} show errors and keep typed text when requests fail`, async ({ page, context, platform }) => {
    const samples = await program.enter(page, platform);
    await Promise.all(
      Object.entries(FAILURES).map(async ([name, fail]) => {
        const failing = new FailingRequests(await context.newPage(), program, samples, fail);
        expect.soft(await failing.checkPages(paths), name).toEqual([]);
      }),
    );
  });
}

class FailingRequests {
  #fails: 'nothing' | 'loads' | 'saves' = 'nothing';
  #failed = new Set<string>();
  #untilIdle;
  #content: Locator;

  constructor(
    readonly page: Page,
    readonly program: Program,
    readonly samples: Record<string, string>,
    readonly fail: (route: Route) => Promise<void>,
  ) {
    this.#untilIdle = watchForIdle(page);
    this.#content = page.locator('#root');
    page.setDefaultTimeout(30_000);
  }

  /** Returns the faults of all pages. */
  async checkPages(paths: readonly string[]): Promise<string[]> {
    /** Requests of the layout, which never fail. */
    const layoutPaths = new Set<string>();
    await this.page.route(/\/api\//, async (route) => {
      const { pathname } = new URL(route.request().url());
      if (WITHOUT_ERROR_MESSAGE.some((start) => pathname.startsWith(start))) return route.continue();
      if (this.#fails === 'nothing') layoutPaths.add(pathname);
      const kind = route.request().method() === 'GET' ? 'loads' : 'saves';
      if (this.#fails !== kind || layoutPaths.has(pathname)) return route.continue();
      this.#failed.add(pathname);
      await this.fail(route);
    });
    await this.page.goto(`${this.program.base}/`);
    // Longer than the pause between two requests on a busy machine.
    await this.#untilIdle(1_500);

    const faults: string[] = [];
    for (const [kind, look] of [
      ['loads', (path: string) => this.#afterLoad(path)],
      ['saves', () => this.#afterSave().catch((error: Error) => [error.message])],
    ] as const) {
      this.#fails = kind;
      for (const path of paths) {
        await this.#open(path);
        let found = await look(path);
        if (found.length > 0) {
          // The fault may come from a late retry of the previous page, so this one is opened again.
          await this.#open('/');
          await this.#untilIdle(1_500);
          await this.#open(path);
          found = await look(path);
        }
        faults.push(...found.map((fault) => `${path}, ${kind}: ${fault}`));
      }
    }
    return faults;
  }

  async #open(path: string) {
    this.#failed.clear();
    await openPath(this.page, this.program, path, this.samples);
    await this.#untilIdle();
  }

  async #afterLoad(path: string): Promise<string[]> {
    if (this.#failed.size === 0) return [];
    // The page of a new record may rightly say that there is nothing yet.
    return path.endsWith('/new') ? this.#readFailure() : this.#readFailure(EMPTY_LIST_TEXT);
  }

  async #afterSave(): Promise<string[]> {
    const form = this.#content.locator('form:has([type=submit])').first();
    if (await form.isHidden()) return [];
    const fields = form.locator(
      'textarea, input:not([readonly], [aria-haspopup], [type=checkbox], [type=radio], [type=file], [type=hidden])',
    );
    for (const field of await fields.filter({ visible: true }).all()) {
      // Some fields disappear when another is filled.
      await fillWithSample(field).catch(() => undefined);
    }
    const read = () => fields.evaluateAll((all) => all.map((one) => (one as HTMLInputElement).value));
    const typed = await read();
    const submit = form.locator('[type=submit]').first();
    if (await submit.isDisabled()) return [];
    await submit.click();
    await this.#untilIdle();
    if (this.#failed.size === 0) return [];
    const faults = await this.#readFailure();
    // Forms for several records in a row move the failed one to a list.
    const edit = form.getByRole('listitem').getByRole('button', { name: 'Edit' });
    if (await edit.isVisible()) await edit.click();
    // An empty line for the next item may have been added.
    const kept = (await read()).slice(0, typed.length);
    return kept.join('|') === typed.join('|') ? faults : [...faults, 'what was typed is gone'];
  }

  async #readFailure(...wrong: RegExp[]): Promise<string[]> {
    // Fields whose options could not be loaded show the failure themselves.
    const alert = this.page.getByRole('alert').or(this.page.locator('[aria-invalid=true]')).first();
    // Waits, since some requests are retried first.
    const isSaid = await alert.waitFor({ timeout: 5_000 }).then(
      () => true,
      () => false,
    );
    const text = await this.page.locator('body').innerText();
    const words = [TECHNICAL_TEXT, ...wrong].flatMap((pattern) => pattern.exec(text)?.[0] ?? []);
    return [
      ...(isSaid ? [] : [`no error message for ${[...this.#failed].join(', ')}`]),
      ...words.map((each) => `"${each}"`),
    ];
  }
}

/** Types a valid value. */
async function fillWithSample(field: Locator): Promise<void> {
  const limit = { timeout: 2_000 };
  const kinds = [await field.getAttribute('type', limit), await field.getAttribute('inputmode', limit)];
  const samples = {
    email: 'someone@mail.example',
    tel: '01711000077',
    number: '12',
    numeric: '12',
    decimal: '12',
    password: 'mustard-fields',
  };
  const found = Object.entries(samples).find(([kind]) => kinds.includes(kind));
  await field.fill(found?.[1] ?? 'Something typed', limit);
}
