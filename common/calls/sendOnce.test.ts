import { afterEach, expect, test, vi } from 'vitest';
import { ExplainedError } from '../failures/failureText';
import { forgetPerson, setPerson } from './owner';
import { goneFrom, newIn, type Retry } from './retry';
import { type LastPress, sendOnce, UnsureError } from './sendOnce';
import { registerFormRequests } from './unansweredRequests';

const cut = new TypeError('Failed to fetch');

interface Receipt {
  party: number;
  amount: number;
  note?: string;
}
type Kept = Receipt & { id: number; key: string };

/** What becomes of a request. After `lost` and `cut` the line stays down; `gateway` loses the answer alone. */
type Fault = 'lost' | 'cut' | 'gateway' | 'refused';

const ways: Record<string, (list: () => Promise<Kept[]>) => Retry<Receipt, Kept>> = {
  keyed: () => 'keyed',
  found: (list) => newIn(list, (row, { party, amount }) => row.party === party && row.amount === amount),
};

/** A service that keeps receipts, and the call that records one. */
function makeService(way: keyof typeof ways) {
  const kept: Kept[] = [];
  const faults: Fault[] = [];
  const line = { isDown: false };
  const list = async () => {
    if (line.isDown) throw cut;
    return kept;
  };
  const post = async (input: Receipt, key: string) => {
    const fault = line.isDown ? 'cut' : faults.shift();
    line.isDown = fault === 'lost' || fault === 'cut';
    if (fault === 'cut') throw cut;
    if (fault === 'refused') throw new ExplainedError('This customer is on hold');
    const known = way === 'keyed' ? kept.find((one) => one.key === key) : undefined;
    const receipt = known ?? { ...input, id: kept.length + 1, key };
    if (!known) kept.push(receipt);
    if (fault) throw cut;
    return receipt;
  };
  const record = sendOnce(post, ways[way]?.(list) ?? 'idempotent');
  return { record, post, list, kept, faults, line };
}

const tea: Receipt = { party: 7, amount: 50 };

afterEach(() => {
  vi.useRealTimers();
  setPerson('');
});

test.each(['keyed', 'found'])(
  '%s: a form whose response was lost is processed once, edited since or not',
  async (way) => {
    const { record, kept, faults, line } = makeService(way);
    for (const correction of [{}, { note: 'to the bank' }]) {
      const lastPress: LastPress = {};
      faults.push('lost');
      await expect(record(tea, { lastPress })).rejects.toBe(cut);
      line.isDown = false;
      const { answer, by } = await record({ ...tea, ...correction }, { lastPress });
      expect(answer.id).toBe(kept.length);
      // The user is only informed if the record may differ from the last typed values.
      expect(by).toBe('note' in correction ? 'earlierPressWithOtherContent' : 'thisPress');
    }
    // The second form meant another receipt, however much it was like the first.
    expect(kept).toHaveLength(2);
  },
);

test.each(['keyed', 'found'])(
  '%s: resends a request that never arrived, even if an equal older record exists',
  async (way) => {
    const { record, kept, faults, line } = makeService(way);
    await record(tea);
    const lastPress: LastPress = {};
    faults.push('cut');
    await expect(record(tea, { lastPress })).rejects.toBe(cut);
    line.isDown = false;
    expect((await record(tea, { lastPress })).answer.id).toBe(2);
    expect(kept).toHaveLength(2);
  },
);

test.each([
  // The service might have known the key, and returned the record of the first submission.
  ['keyed', 'earlierPressWithOtherContent'],
  ['found', 'thisPress'],
])('%s: resends a request that never arrived with the later corrections', async (way, told) => {
  const { record, kept, faults, line } = makeService(way);
  const lastPress: LastPress = {};
  faults.push('cut');
  await expect(record(tea, { lastPress })).rejects.toBe(cut);
  line.isDown = false;
  const { answer, by } = await record({ ...tea, amount: 60 }, { lastPress });
  expect(by).toBe(told);
  expect(answer.amount).toBe(60);
  expect(kept).toHaveLength(1);
});

test.each(['void', 'reversed'])(
  'creates a new record if the one whose response was lost is %s by now',
  async (status) => {
    const { record, kept, faults, line } = makeService('found');
    const lastPress: LastPress = {};
    faults.push('lost');
    await expect(record(tea, { lastPress })).rejects.toBe(cut);
    line.isDown = false;
    Object.assign(kept[0] ?? {}, { status });
    expect(await record(tea, { lastPress })).toMatchObject({ by: 'thisPress', answer: { id: 2 } });
  },
);

test.each(['keyed', 'found'])('%s: a request restored after a reload is processed once', async (way) => {
  const { record, kept, faults, line } = makeService(way);
  const lastPress: LastPress = {};
  faults.push('lost');
  await expect(record(tea, { lastPress })).rejects.toBe(cut);
  line.isDown = false;
  const revived: LastPress = JSON.parse(JSON.stringify(lastPress));
  await record({ ...tea, note: 'to the bank' }, { lastPress: revived });
  expect(kept).toHaveLength(1);
  expect(revived.unanswered).toBeUndefined();
});

test('reports that older content may be stored if one key was sent with two contents', async () => {
  const { record, faults, line } = makeService('keyed');
  const lastPress: LastPress = {};
  const corrected = { ...tea, note: 'to the bank' };
  faults.push('lost', 'lost');
  await expect(record(tea, { lastPress })).rejects.toBe(cut);
  line.isDown = false;
  await expect(record(corrected, { lastPress })).rejects.toBe(cut);
  line.isDown = false;
  const { answer, by } = await record(corrected, { lastPress });
  expect(answer).not.toHaveProperty('note');
  expect(by).toBe('earlierPressWithOtherContent');
});

test('a request that arrives late, just after the check for it, creates no duplicate', async () => {
  const { kept, faults, line, list, post } = makeService('found');
  const late: Kept[] = [];
  const readThenArrive = async () => {
    const rows = [...(await list())];
    kept.push(...late.splice(0));
    return rows;
  };
  const record = sendOnce(
    post,
    newIn(readThenArrive, () => true),
  );
  const lastPress: LastPress = {};
  for (const arriving of [[], [{ ...tea, id: 1, key: '' }]]) {
    late.push(...arriving);
    faults.push('cut');
    await expect(record(tea, { lastPress })).rejects.toBe(cut);
    line.isDown = false;
  }
  expect((await record(tea, { lastPress })).answer.id).toBe(1);
  expect(kept).toHaveLength(1);
});

test('recovers from a lost response without a second click if the connection is back at once', async () => {
  const { record, kept, faults } = makeService('found');
  faults.push('gateway');
  expect((await record(tea)).answer.id).toBe(1);
  expect(kept).toHaveLength(1);
});

test.each(['keyed', 'found'])(
  '%s: for ten minutes, an equal new form returns the record of an unanswered request',
  async (way) => {
    const { record, kept, faults, line } = makeService(way);
    const pressAnew = async () => {
      line.isDown = false;
      const { answer, by } = await record({ ...tea }, { lastPress: {} });
      return [answer.id, by];
    };
    vi.useFakeTimers();
    faults.push('lost');
    await expect(record(tea)).rejects.toBe(cut);
    expect(await pressAnew()).toEqual([1, 'earlierPress']);
    expect(await pressAnew()).toEqual([2, 'thisPress']);

    faults.push('lost');
    await expect(record(tea)).rejects.toBe(cut);
    vi.advanceTimersByTime(601_000);
    expect(await pressAnew()).toEqual([4, 'thisPress']);
    expect(kept).toHaveLength(4);
  },
);

test.each(['names it', 'says nothing'])(
  'an equal record whose response %s is not mistaken for an unanswered earlier one',
  async (answer) => {
    for (const fault of ['cut', 'lost'] as const) {
      const { kept, faults, line, list, post } = makeService('found');
      const record = sendOnce(
        async (input: Receipt, key) => {
          const receipt = await post(input, key);
          return answer === 'names it' ? receipt : ({} as Kept);
        },
        newIn<Receipt, Kept>(list, (row, sent) => row.party === sent.party),
      );
      const lastPress: LastPress = {};
      faults.push(fault);
      await expect(record(tea, { lastPress })).rejects.toBe(cut);
      line.isDown = false;
      const close = registerFormRequests(() => [lastPress.unanswered?.key]);
      await record(tea);
      await record(tea, { lastPress });
      expect(kept).toHaveLength(2);
      close();
    }
  },
);

test.each(['a form', 'a message'])('keeps equal requests apart: %s without a response', async (which) => {
  const { record, kept, faults, line } = makeService('keyed');
  const lastPress: LastPress = {};
  const isPrivate = which === 'a message';
  const close = registerFormRequests(() => [isPrivate ? undefined : lastPress.unanswered?.key]);
  faults.push('lost');
  await expect(record(tea, { lastPress, isPrivate })).rejects.toBe(cut);
  line.isDown = false;
  expect((await record(tea, { isPrivate })).answer.id).toBe(2);
  expect((await record(tea, { lastPress, isPrivate })).answer.id).toBe(1);
  expect(kept).toHaveLength(2);
  close();
});

test('does not send a pending request after the user has switched to another company', async () => {
  const { record, kept } = makeService('found');
  const first = record(tea);
  setPerson('other');
  const second = record(tea);
  await expect(first).rejects.toThrow('Look whether it is there');
  await second;
  expect(kept).toHaveLength(1);
});

test('after a logout, an unanswered request is not matched with one of the next user', async () => {
  const { record, kept, faults, line } = makeService('found');
  faults.push('lost');
  await expect(record(tea)).rejects.toBe(cut);
  forgetPerson();
  line.isDown = false;
  expect((await record(tea)).by).toBe('thisPress');
  expect(kept).toHaveLength(2);
});

test('without permission to read the list, a lost response asks the user to check', async () => {
  const sent: Receipt[] = [];
  const refuse = () => Promise.reject(new ExplainedError('No right to read this'));
  const record = sendOnce(
    async (input: Receipt) => {
      sent.push(input);
      if (sent.length === 1) throw cut;
      return { ...input, id: 1 };
    },
    newIn(refuse, () => true),
  );
  await expect(record(tea)).rejects.toThrow('Look whether it is there');
  expect((await record(tea)).answer).toMatchObject({ id: 1 });
});

test('keeps the key after an error if an earlier attempt may have been processed', async () => {
  const { record, kept, faults, line } = makeService('keyed');
  const lastPress: LastPress = {};
  faults.push('lost', 'refused');
  await expect(record(tea, { lastPress })).rejects.toBe(cut);
  line.isDown = false;
  await expect(record(tea, { lastPress })).rejects.toThrow('on hold');
  await record(tea, { lastPress });
  expect(kept).toHaveLength(1);
});

test('after an error response, the next submission is a new request', async () => {
  const { record, faults } = makeService('keyed');
  const lastPress: LastPress = {};
  faults.push('refused');
  await expect(record(tea, { lastPress })).rejects.toThrow('on hold');
  expect(lastPress).toEqual({});
});

test('a double click sends one request', async () => {
  const { record, kept } = makeService('found');
  await Promise.all([record(tea), record({ ...tea })]);
  expect(kept).toHaveLength(1);
});

test('asks the user to check if nothing shows whether the request was processed', async () => {
  const send = sendOnce(async () => Promise.reject(cut), 'unsure');
  await expect(send(undefined)).rejects.toThrow('Look whether it is there');
});

test('asks the user to check if the lookup is inconclusive, and sends the next attempt', async () => {
  const sent: Receipt[] = [];
  const record = sendOnce(
    async (input: Receipt) => {
      if (sent.push(input) === 1) throw cut;
      return input;
    },
    { before: async () => 0, find: () => Promise.reject(new UnsureError()) },
  );
  const lastPress: LastPress = {};
  await expect(record(tea, { lastPress })).rejects.toThrow('Look whether it is there');
  expect((await record(tea, { lastPress })).answer).toEqual(tea);
  expect(sent).toHaveLength(2);
});

test('an "already done" error after a lost response counts as success', async () => {
  const answers = [cut, new ExplainedError('This document is posted already.')];
  const post = sendOnce(
    async (_: number): Promise<string> => {
      throw answers.shift();
    },
    { doneBefore: () => 'posted' },
  );
  expect((await post(1)).answer).toBe('posted');

  // An error for another reason, or for the first submission, is reported unchanged.
  answers.push(cut, new ExplainedError('This month is closed.'));
  await expect(post(2)).rejects.toBe(cut);
  answers.push(new ExplainedError('This document is posted already.'));
  await expect(post(3)).rejects.toThrow('already');
});

test.each([
  ['lost', 1],
  ['cut', 2],
])('a removal whose first request was %s is sent %i times, and succeeds', async (fault, times) => {
  const { kept, list, line } = makeService('found');
  kept.push({ ...tea, id: 1, key: '' }, { ...tea, id: 2, key: '' });
  const requests: number[] = [];
  const remove = sendOnce(
    async (id: number): Promise<unknown> => {
      const place = kept.findIndex((one) => one.id === id);
      if (place < 0) throw new ExplainedError('Not found');
      line.isDown = requests.push(id) === 1;
      if (!line.isDown || fault === 'lost') kept.splice(place, 1);
      if (line.isDown) throw cut;
      return undefined;
    },
    goneFrom(list, (row, id) => row.id === id),
  );
  await expect(remove(1)).rejects.toBe(cut);
  line.isDown = false;
  expect((await remove(1)).by).toBe('thisPress');
  expect(requests).toHaveLength(times);
  expect(kept.map(({ id }) => id)).toEqual([2]);
});

test('an empty response to an automatic retry counts as success', async () => {
  const send = vi.fn(async () => undefined as unknown).mockRejectedValueOnce(cut);
  await sendOnce(send, { doneBefore: () => 'done' })('order 1');
  expect(send).toHaveBeenCalledTimes(2);
});

test('an edit is saved once after a lost response, and later corrections are saved too', async () => {
  const history: string[] = [];
  let isLost = true;
  const save = sendOnce(
    async (text: string) => {
      history.push(text);
      if (isLost) throw cut;
      return text;
    },
    {
      isEdit: true,
      find: async (text) => (isLost ? Promise.reject(cut) : history.find((one) => one === text)),
    },
  );
  for (const [second, versions] of [
    ['Honey', ['Honey']],
    ['Wild honey', ['Honey', 'Wild honey']],
  ] as const) {
    history.length = 0;
    isLost = true;
    const lastPress: LastPress = {};
    await expect(save('Honey', { lastPress })).rejects.toBe(cut);
    isLost = false;
    expect(await save(second, { lastPress })).toEqual({ answer: second, by: 'thisPress' });
    expect(history).toEqual(versions);
  }
});

test.each([
  ['idempotent', 2],
  ['keyed', 2],
  ['byHand', 1],
] as const)('after a short network error, requests of type %s are sent %i times', async (retry, times) => {
  const send = vi.fn().mockRejectedValueOnce(cut).mockResolvedValue('sent');
  await sendOnce(send, retry)('A mail').catch(() => undefined);
  expect(send).toHaveBeenCalledTimes(times);
});
