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
  const asked: number[] = [];
  let running = 0;
  let most = 0;
  const told: number[][] = [];
  const answer = await findOpenBalances(
    [...Array.from({ length: 30 }, (_, index) => party(index + 1)), party(99, 'owner')],
    async (id) => {
      asked.push(id);
      most = Math.max(most, ++running);
      await Promise.resolve();
      running--;
      if (id === 3) throw new Error('no wallet');
      return { owner_personal: id === 99 ? '-250.0000' : id === 5 ? '10.0000' : '0.0000' };
    },
    { signal, total: undefined, onFound: (found) => told.push(found.map(({ id }) => id)) },
  );
  expect(asked[0]).toBe(99);
  expect([asked.length, most]).toEqual([31, 4]);
  expect(told).toEqual([[99], [5, 99]]);
  expect(answer.found.map(({ owner_personal }) => owner_personal)).toEqual(['10.0000', '-250.0000']);
  expect(answer.failure).toEqual(new Error('no wallet'));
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
