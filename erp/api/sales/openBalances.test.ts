import { expect, test } from 'vitest';
import { findOpenBalances } from './openBalances';

const party = (id: number, role: 'customer' | 'owner' = 'customer') => ({
  id,
  name: `P${id}`,
  roles: [role],
});
const { signal } = new AbortController();

test.each([
  ['all that the books hold', 2_500_000, 2],
  ['less than the books hold', 2_600_000, 32],
  ['something, and the books say nothing', undefined, 32],
])('when the owners have %s open, others are asked only if need be', async (_, total, expected) => {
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

test('a few are asked at a time, and a failed wallet hides nobody else', async () => {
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

test('a dead line is given up on', async () => {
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
