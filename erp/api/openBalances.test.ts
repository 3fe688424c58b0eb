import { expect, test } from 'vitest';
import { findOpenBalances } from './openBalances';

const party = (id: number, role: 'customer' | 'owner' = 'customer') => ({
  id,
  name: `P${id}`,
  roles: [role],
});
const { signal } = new AbortController();

test('owners are asked first, a few at a time, and a failed wallet hides nobody else', async () => {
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
    { signal, onFound: (found) => told.push(found.map(({ id }) => id)) },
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
    { signal, onFound: () => undefined },
  );
  await expect(walk).rejects.toThrow('cut');
  expect(calls).toBeLessThan(20);
});
