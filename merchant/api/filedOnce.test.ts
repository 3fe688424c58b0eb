import { expect, test } from 'vitest';
import { ApiError } from '../../common/office/calls/ApiError';
import { defineChange } from '../../common/office/calls/defineChange';
import { filedOnce, newRecord } from './filedOnce';

type Trouble = 'lost' | 'lost for long' | 'never arrives' | 'refused';

/** A service that files payments, on a line with troubles. */
function till(...troubles: Trouble[]) {
  const filed = [{ id: 1, amount: 500 }];
  let isDown = false;
  const change = defineChange({
    touches: () => [],
    ...filedOnce({
      async send({ amount }: { amount: number; note: string }) {
        const trouble = troubles.shift();
        if (trouble === 'refused') throw new ApiError(400, { error: { message: 'nothing is due' } }, '');
        if (trouble !== 'never arrives') filed.push({ id: filed.length + 1, amount });
        isDown = trouble === 'lost for long';
        if (trouble) throw new TypeError('Failed to fetch');
      },
      async read() {
        if (isDown) throw new TypeError('Failed to fetch');
        return { count: filed.length, results: [...filed] };
      },
      find: ({ amount }, before, now) =>
        newRecord(before, now, { isSame: (row) => row.amount === amount, nameOf: ({ id }) => `PAY-${id}` }),
      party: () => 1,
    }),
  });
  const pay = (note = '') => change.run({ amount: 500, note });
  return { filed, pay, mend: () => (isDown = false) };
}

test('a payment counts once, whatever becomes of its answer', async () => {
  const lost = till('lost');
  expect(await lost.pay()).toBeNull();
  expect(lost.filed).toHaveLength(2);

  const down = till('lost for long');
  await expect(down.pay()).rejects.toThrow('Failed to fetch');
  down.mend();
  expect(await down.pay()).toBe('PAY-2');
  expect(down.filed).toHaveLength(2);
  // The same amount, meant anew.
  expect(await down.pay()).toBeNull();
  expect(down.filed).toHaveLength(3);

  for (const trouble of ['never arrives', 'refused'] as const) {
    const failed = till(trouble);
    await expect(failed.pay()).rejects.toThrow();
    expect(await failed.pay()).toBeNull();
    expect(failed.filed, trouble).toHaveLength(2);
  }
});

test('whoever writes a note and presses again is told of the first payment before a second one is made', async () => {
  const { filed, pay, mend } = till('lost for long');
  await expect(pay()).rejects.toThrow('Failed to fetch');
  mend();
  await expect(pay('Cheque')).rejects.toMatchObject({ code: 'already_saved', isExplained: true });
  expect(filed).toHaveLength(2);
  expect(await pay('Cheque')).toBeNull();
  expect(filed).toHaveLength(3);

  // What never arrived is no reason to hold the next one back.
  const later = till('never arrives');
  await expect(later.pay()).rejects.toThrow('Failed to fetch');
  expect(await later.pay('Cheque')).toBeNull();
  expect(await later.pay('Cash')).toBeNull();
  expect(later.filed).toHaveLength(3);
});

test('a new record is found where the list does not begin with the latest', () => {
  const before = { count: 60, results: [{ id: 8 }, { id: 3 }] };
  const any = { isSame: () => true, nameOf: ({ id }: { id: number }) => `${id}` };
  expect(newRecord(before, { count: 61, results: [{ id: 8 }, { id: 3 }] }, any)).toBe('…');
  expect(newRecord(before, { count: 60, results: [{ id: 3 }, { id: 2 }] }, any)).toBeUndefined();
  const others = { ...any, isSame: () => false };
  expect(newRecord(before, { count: 61, results: [{ id: 61 }, { id: 8 }] }, others)).toBeUndefined();
});
