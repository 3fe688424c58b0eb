import { expect, test } from 'vitest';
import { ApiError } from '../../common/office/calls/ApiError';
import { defineChange } from '../../common/office/calls/defineChange';
import { sentOnce } from './sentOnce';

/** A line that answers, or loses what it is told to lose. */
function serviceWith(known: string[]) {
  const rows = known.map((text, index) => ({ id: index + 1, text }));
  const line = { isDead: false, losesAnswers: false, refuses: false };
  const send = defineChange({
    ...sentOnce({
      async read() {
        if (line.isDead) throw new TypeError('Failed to fetch');
        return rows.toReversed();
      },
      isIt: (row, text: string) => row.text === text,
      async send(text) {
        if (line.refuses) throw new ApiError(409, { error: { message: 'No' } }, 'No');
        const row = { id: rows.length + 1, text };
        rows.push(row);
        line.isDead = line.losesAnswers;
        if (line.isDead) throw new TypeError('Failed to fetch');
        return row;
      },
    }),
    touches: () => [],
  });
  return { rows, line, send: send.run };
}

test('what went out unanswered is found, and does not go out again', async () => {
  const { rows, line, send } = serviceWith(['Eid', 'Sale']);
  line.losesAnswers = true;
  await expect(send('Eid')).rejects.toThrow();
  await expect(send('Eid')).rejects.toThrow();
  Object.assign(line, { isDead: false, losesAnswers: false });
  expect(await send('Eid')).toEqual({ id: 3, text: 'Eid' });
  expect(rows).toHaveLength(3);
  // Meant anew, it goes out anew.
  expect(await send('Eid')).toEqual({ id: 4, text: 'Eid' });
});

test('what was refused can be sent again', async () => {
  const { line, send } = serviceWith([]);
  line.refuses = true;
  await expect(send('Eid')).rejects.toThrow('No');
  line.refuses = false;
  expect(await send('Eid')).toEqual({ id: 1, text: 'Eid' });
});
