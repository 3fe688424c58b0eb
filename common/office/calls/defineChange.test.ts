import { expect, test } from 'vitest';
import { ApiError } from './ApiError';
import { changesBelongTo, defineChange } from './defineChange';

const cut = new TypeError('Failed to fetch');
const gateway = new ApiError(504, null, 'Gateway Timeout');
const refused = new ApiError(400, { error: { message: 'Not enough stock' } }, '');

/** A change whose answers are given beforehand; it notes what was sent under which key. */
function makeChange(again: 'keyed' | 'harmless' = 'keyed') {
  const outcomes: (Error | undefined)[] = [];
  const keys: string[] = [];
  const change = defineChange({
    async send({ amount }: { amount: number }, key: string) {
      keys.push(key);
      const outcome = outcomes.shift();
      if (outcome) throw outcome;
      return amount;
    },
    touches: () => [],
    again,
  });
  return { change, outcomes, keys };
}

test('a key is used until the service itself has answered, whatever else was sent meanwhile', async () => {
  const { change, outcomes, keys } = makeChange();
  outcomes.push(cut, undefined, gateway, undefined, refused, undefined);
  await expect(change.run({ amount: 5 })).rejects.toBe(cut);
  await change.run({ amount: 9 });
  await expect(change.run({ amount: 5 })).rejects.toBe(gateway);
  await change.run({ amount: 5 });
  await expect(change.run({ amount: 5 })).rejects.toBe(refused);
  await change.run({ amount: 5 });

  const [first, other, second, third, fourth, fifth] = keys;
  expect([second, third]).toEqual([first, first]);
  expect(new Set([first, other, fourth, fifth]).size).toBe(4);
});

test('two presses are one call; the same in another company is another', async () => {
  const { change, keys } = makeChange();
  const input = { amount: 5 };
  const both = [change.run(input), change.run({ ...input })];
  changesBelongTo('7');
  both.push(change.run(input));
  changesBelongTo('');
  await Promise.all(both);
  expect(keys).toHaveLength(2);
});

test('after a lost answer it looks first whether the work is done', async () => {
  const filed: string[] = [];
  let isLost = true;
  const order = defineChange({
    async send(phone: string) {
      filed.push(phone);
      if (isLost) throw cut;
      return `order of ${phone}`;
    },
    touches: () => [],
    again: async (phone) => (filed.includes(phone) ? `found order of ${phone}` : undefined),
  });
  await expect(order.run('017')).rejects.toBe(cut);
  isLost = false;
  expect(await order.run('017')).toBe('found order of 017');
  expect(await order.run('017')).toBe('order of 017');
  expect(filed).toEqual(['017', '017']);
});
