import { expect, test } from 'vitest';
import { findOpenBalances } from './openBalances';

const party = (id: number, role: 'customer' | 'owner' = 'customer') => ({
  id,
  name: `P${id}`,
  roles: [role],
});
const { signal } = new AbortController();

test.each([
  ['the owners hold the whole total', 2_500_000, 2],
  ['the owners hold a part of the total', 2_600_000, 32],
  ['the total is unknown', undefined, 32],
])('requests no more wallets than needed when %s', async (_, total, expected) => {
  const people = [
    ...Array.from({ length: 30 }, (__, index) => party(index)),
    party(98, 'owner'),
    party(99, 'owner'),
  ];
  let calls = 0;
  const readWallet = async (id: number) => {
    calls++;
    return { owner_personal: id > 97 ? '125.0000' : '0.0000' };
  };
  await findOpenBalances(people, readWallet, { signal, total, onFound: () => undefined });
  expect(calls).toBe(expected);
});

test('requests four wallets at a time, and shows the others when one request fails', async () => {
  const requested: number[] = [];
  let running = 0;
  let maxRunning = 0;
  const reported: number[][] = [];
  const response = await findOpenBalances(
    [...Array.from({ length: 30 }, (_, index) => party(index + 1)), party(99, 'owner')],
    async (id) => {
      requested.push(id);
      maxRunning = Math.max(maxRunning, ++running);
      await Promise.resolve();
      running--;
      if (id === 3) throw new Error('no wallet');
      return { owner_personal: id === 99 ? '-250.0000' : id === 5 ? '10.0000' : '0.0000' };
    },
    { signal, total: undefined, onFound: (found) => reported.push(found.map(({ id }) => id)) },
  );
  expect(requested[0]).toBe(99);
  expect([requested.length, maxRunning]).toEqual([31, 4]);
  expect(reported).toEqual([[99], [5, 99]]);
  expect(response.found.map(({ owner_personal }) => owner_personal)).toEqual(['10.0000', '-250.0000']);
  expect(response.failure).toEqual(new Error('no wallet'));
});

test('stops sending requests when all of them fail', async () => {
  let calls = 0;
  const walk = findOpenBalances(
    Array.from({ length: 3000 }, (_, index) => party(index)),
    async () => {
      calls++;
      throw new Error('cut');
    },
    { signal, total: undefined, onFound: () => undefined },
  );
  await expect(walk).rejects.toThrow('cut');
  expect(calls).toBeLessThan(20);
});
