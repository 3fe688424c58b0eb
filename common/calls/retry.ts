/*
 * All ways to go on after a request without a response, which may have been processed or not. Each is a value that says
 * what `sendOnce` has to know about the request. A new way is one more value.
 */

/** What other presses of this page have created since, so that an equal record is not taken for the lost one. */
export interface Others {
  ids: ReadonlySet<unknown>;
  /** Number of those with the same content whose answers had no id. */
  count: number;
}

/** What is left out doesn't apply. */
export interface Rules<Input, Answer> {
  /** With the same key it may be repeated: after a network error it is sent again at once. */
  isSafeTwice?: boolean;
  /** The service processes each key once. For a known one it returns the first record, whatever the input is now. */
  isKeyed?: boolean;
  /** Corrected, it is sent without looking for the last request. */
  isEdit?: boolean;
  /** For what each press makes anew: reads the state before the request, mostly the newest record's id. */
  before?(input: Input): Promise<number>;
  /** The call that reads the list for `before`. If the page shows that list, it is not read again. */
  list?: unknown;
  /** Resolves to what the answer would have been, or to undefined if the request was not processed. */
  find?(input: Input, before: number, others: Others): Promise<Answer | undefined>;
  /**
   * For a step that the service refuses the second time: it is repeated, and a refusal that says "already" means
   * success. Gives what the answer would have been.
   */
  doneBefore?(input: Input): Answer | Promise<Answer>;
}

/** Given by `before` where only people can find out. Not Infinity, which JSON doesn't store. */
export const UNREADABLE = Number.MAX_VALUE;

const NAMED = {
  /** Repeating it changes nothing. */
  idempotent: { isSafeTwice: true },
  keyed: { isSafeTwice: true, isKeyed: true },
  /** Repeating it does it again, such as sending a mail: only people repeat it. */
  byHand: {},
  /** There is no way to find out: people are asked to check before they press again. */
  unsure: { before: async () => UNREADABLE },
};

export type Retry<Input, Answer> =
  | keyof typeof NAMED
  | Rules<Input, Answer>
  /** `find` alone: for a step of one record, such as posting it, whose state shows whether it was done. */
  | NonNullable<Rules<Input, Answer>['find']>;

export function rulesOf<Input, Answer>(retry: Retry<Input, Answer>): Rules<Input, Answer> {
  if (typeof retry === 'string') return NAMED[retry];
  return typeof retry === 'function' ? { find: retry } : retry;
}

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
) => ({
  list,
  before: async (input: Input) => newestOf(await list(input)),
  async find(input: Input, before: number, { ids, count }: Others): Promise<Row | undefined> {
    const isNew = (row: Row) => row.id > before && !ids.has(row.id) && !isVoided(row);
    return (await list(input)).filter((row) => isNew(row) && isIt(row, input))[count];
  },
});

/** The same for records without an id: there is one more match than before the request. */
export const oneMoreIn = <Input, Row>(
  list: (input: Input) => Promise<readonly Row[]>,
  isIt: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
): Rules<Input, Row> => {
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
