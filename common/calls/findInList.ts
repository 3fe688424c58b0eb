import type { FindNew } from './sendOnce';

/** How a list tells whether a press has counted whose answer got lost. */

/** The highest id; 0 when there is none. */
export const newestOf = (rows: readonly { id: number }[]): number =>
  rows.reduce((most, { id }) => Math.max(most, id), 0);

/** A record that was voided since may be entered once more: pressing again means a new one. */
const isVoided = (row: object): boolean =>
  ('voided' in row && row.voided === true) ||
  ('status' in row && ['void', 'voided', 'cancelled', 'reversed'].includes(String(row.status)));

/** For a new record: the one that was added since the request, with the content that was sent. */
export const newIn = <Input, Row extends { id: number }>(
  list: (input: Input) => Promise<readonly Row[]>,
  isIt: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
): FindNew<Input, Row> => ({
  list,
  before: async (input) => newestOf(await list(input)),
  async find(input, before, { ids, count }) {
    const isNew = (row: Row) => row.id > before && !ids.has(row.id) && !isVoided(row);
    return (await list(input)).filter((row) => isNew(row) && isIt(row, input))[count];
  },
});

/** The same for records without an id: there is one more match than before the request. */
export const oneMoreIn = <Input, Row>(
  list: (input: Input) => Promise<readonly Row[]>,
  isIt: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
): FindNew<Input, Row> => {
  const alike = async (input: Input) => (await list(input)).filter((row) => isIt(row, input));
  return {
    before: async (input) => (await alike(input)).length,
    async find(input, before, { count }) {
      const rows = await alike(input);
      return rows.length > before + count ? rows.at(-1) : undefined;
    },
  };
};

/**
 * For what a call takes out of a list: it has counted where the record is no longer there. The list has to be whole: a
 * record on its next page would pass for removed.
 */
export const goneFrom =
  <Input, Row>(
    list: (input: Input) => Promise<readonly Row[]>,
    isIt: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
  ) =>
  async (input: Input): Promise<true | undefined> =>
    (await list(input)).some((row) => isIt(row, input)) ? undefined : true;
