import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => vi.unstubAllGlobals());

test('after a reload people are asked once, and only about what no open form keeps', async () => {
  const tab = new Map<string, string>();
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => tab.get(key) ?? null,
    setItem: (key: string, value: string) => tab.set(key, value),
  });
  const load = () => {
    vi.resetModules();
    return import('./pressesInDoubt');
  };
  let page = await load();
  page.noteUnanswered('payment', '/orders/1');
  page.noteUnanswered('note', '/orders/2');
  page.noteAnswered('note');
  expect(page.mustLookFirst('/orders/1')).toBe(false);

  page = await load();
  const close = page.holdPresses(() => ['payment']);
  expect(page.mustLookFirst('/orders/1')).toBe(false);
  close();
  // The form was cancelled, and what is typed there now may be the same payment.
  page = await load();
  expect(['/orders/2', '/orders/1', '/orders/1'].map(page.mustLookFirst)).toEqual([false, true, false]);
  page = await load();
  expect(page.mustLookFirst('/orders/1')).toBe(false);
});
