import { afterEach, beforeEach, expect, test, vi } from 'vitest';

beforeEach(() => {
  const tab = new Map<string, string>();
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => tab.get(key) ?? null,
    setItem: (key: string, value: string) => tab.set(key, value),
  });
});
afterEach(() => vi.unstubAllGlobals());

test('after a reload, asks once about each unanswered request that no open form holds', async () => {
  const load = () => {
    vi.resetModules();
    return import('./unansweredRequests');
  };
  let page = await load();
  page.noteUnanswered('payment', '/orders/1');
  page.noteUnanswered('note', '/orders/2');
  page.noteAnswered('note');
  expect(page.needsManualCheck('/orders/1')).toBe(false);

  page = await load();
  const close = page.registerFormRequests(() => ['payment']);
  expect(page.needsManualCheck('/orders/1')).toBe(false);
  close();
  // The form was cancelled, and what is typed there now may be the same payment.
  page = await load();
  expect(['/orders/2', '/orders/1', '/orders/1'].map(page.needsManualCheck)).toEqual([false, true, false]);
  page = await load();
  expect(page.needsManualCheck('/orders/1')).toBe(false);
});

test('after a reload, asks the user to check before an unanswered payment is sent again', async () => {
  const made: number[] = [];
  const isLost = { now: true };
  const load = async () => {
    vi.resetModules();
    const { sendOnce } = await import('./sendOnce');
    return sendOnce(async (amount: number) => {
      made.push(amount);
      if (isLost.now) throw new TypeError('Failed to fetch');
      return amount;
    }, 'unsure');
  };
  await expect((await load())(500)).rejects.toThrow('Look whether it is there');
  isLost.now = false;
  const pay = await load();
  await expect(pay(500)).rejects.toThrow('Look whether it is there');
  expect(made).toEqual([500]);
  expect((await pay(500)).answer).toBe(500);
});
