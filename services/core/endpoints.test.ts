import { expect, test } from 'vitest';
import { createApp } from './app';
import { defineService } from './endpoints';
import { day } from './fields';
import { logins } from './logins';
import { paginate } from './paging';
import { Store } from './store';

test('an endpoint rejects a user without any of its permissions', async () => {
  const shop = defineService(
    { name: 'shop', bases: [''], describe: ({ message, code }) => ({ sorry: message, code }) },
    (_, request) => ({ permissions: request.headers.get('Permissions') ?? '' }),
    (caller, permission: 'sell' | 'buy' | 'look') => caller.permissions.includes(permission),
  );
  const endpoints = [
    shop.get('/one', { permission: 'sell' }, () => 'open'),
    shop.get('/several', { permission: ['sell', 'buy'] }, () => 'open'),
    shop.get('/all', {}, () => 'open'),
  ];
  const app = createApp(new Store(), endpoints);
  const ask = async (path: string, Permissions: string) =>
    (await app.request(path, { headers: { Permissions } })).json();
  expect(await ask('/one', 'look sell')).toBe('open');
  expect(await ask('/several', 'buy')).toBe('open');
  expect(await ask('/all', '')).toBe('open');
  const refusal = { sorry: 'You need the permission sell or buy for this.', code: 'permission_denied' };
  expect(await ask('/several', 'look')).toEqual(refusal);
});

test('a used refresh token stays valid for a minute, in case the response was lost', () => {
  const open = new Store().get(logins);
  const first = open.open('crm', {}, new Request('http://shop.example'));
  const second = open.refresh('crm', first.refresh_token);
  expect(second.refresh_token).not.toBe(first.refresh_token);
  expect(open.refresh('crm', first.refresh_token).refresh_token).toBe(second.refresh_token);
  expect(() => open.refresh('consumer', second.refresh_token)).toThrow('This login has ended');
  open.refresh('crm', second.refresh_token);
  expect(() => open.refresh('crm', first.refresh_token)).toThrow('This login has ended');
});

test('the page size has a maximum, and the pages together contain every record', () => {
  const items = Array.from({ length: 450 }, (_, index) => ({ id: index + 1 }));
  const lengths: number[] = [];
  let cursor: string | null = null;
  do {
    const part: ReturnType<typeof paginate> = paginate(items, { size: 100_000, ...(cursor && { cursor }) });
    lengths.push(part.results.length);
    cursor = part.next_cursor;
  } while (cursor);
  expect(lengths).toEqual([200, 200, 50]);
});

test.each([
  ['2028-02-29', true],
  ['2027-02-29', false],
  ['2027-04-31', false],
  ['2027-4-30', false],
])('%s is a valid date: %s', (text, isOne) => {
  expect(day.safeParse(text).success).toBe(isOne);
});
