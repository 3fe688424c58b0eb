/*
 * How to continue after a request without a response, which may or may not have been processed. Each strategy is a value
 * that tells `sendOnce` all it needs to know about the request, so a new one is one more value.
 */

/** What the page has created since, so that an equal record isn't mistaken for the one in question. */
export interface CreatedRecords {
  ids: ReadonlySet<unknown>;
  /** The number of records with the same content whose responses had no id. */
  count: number;
}

/** Omitted members don't apply. */
export interface Rules<Input, Answer> {
  /** Repeating the request with the same key is safe, so it is retried at once after a network error. */
  isSafeTwice?: boolean;
  /** The service processes each key once. For a known key it returns the first record, even if the input has changed. */
  isKeyed?: boolean;
  /** An edit: if it was corrected since, it is sent without looking for the last request. */
  isEdit?: boolean;
  /** For requests that create something each time: reads the state before, mostly the newest record's id. */
  before?(input: Input): Promise<number>;
  /** The call that `before` uses to read the list. If the page shows that list, it isn't requested again. */
  list?: unknown;
  /** Resolves to what the response would have been, or to undefined if the request wasn't processed. */
  find?(input: Input, before: number, others: CreatedRecords): Promise<Answer | undefined>;
  /**
   * For a step that the service rejects the second time: it is repeated, and an error that says "already" means success.
   * Returns what the response would have been.
   */
  doneBefore?(input: Input): Answer | Promise<Answer>;
}

/** Returned by `before` if only the user can find out. Not Infinity, which JSON can't store. */
export const UNREADABLE = Number.MAX_VALUE;

const NAMED = {
  /** Repeating it changes nothing. */
  idempotent: { isSafeTwice: true },
  keyed: { isSafeTwice: true, isKeyed: true },
  /** Each request has an effect of its own, such as sending a mail: only the user repeats it. */
  byHand: {},
  /** There is no way to find out: the user is asked to check before trying again. */
  unsure: { before: async () => UNREADABLE },
};

export type Retry<Input, Answer> =
  | keyof typeof NAMED
  | Rules<Input, Answer>
  /** Only `find`: for a step of one record, such as posting it, whose state shows whether it was done. */
  | NonNullable<Rules<Input, Answer>['find']>;

export function rulesOf<Input, Answer>(retry: Retry<Input, Answer>): Rules<Input, Answer> {
  if (typeof retry === 'string') return NAMED[retry];
  return typeof retry === 'function' ? { find: retry } : retry;
}

/** The highest id; 0 when there is none. */
export const newestOf = (rows: readonly { id: number }[]): number =>
  rows.reduce((highest, { id }) => Math.max(highest, id), 0);

/** A voided record can be entered again, so it doesn't count as found. */
const isVoided = (row: object): boolean =>
  ('voided' in row && row.voided === true) ||
  ('status' in row && ['void', 'voided', 'cancelled', 'reversed'].includes(String(row.status)));

/** For a new record: looks for one that was added since the request, with the content that was sent. */
export const newIn = <Input, Row extends { id: number }>(
  list: (input: Input) => Promise<readonly Row[]>,
  isMatch: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
) => ({
  list,
  before: async (input: Input) => newestOf(await list(input)),
  async find(input: Input, before: number, { ids, count }: CreatedRecords): Promise<Row | undefined> {
    const isNew = (row: Row) => row.id > before && !ids.has(row.id) && !isVoided(row);
    return (await list(input)).filter((row) => isNew(row) && isMatch(row, input))[count];
  },
});

/** The same for records without an id: checks whether there is one more match than before the request. */
export const oneMoreIn = <Input, Row>(
  list: (input: Input) => Promise<readonly Row[]>,
  isMatch: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
): Rules<Input, Row> => {
  const findMatches = async (input: Input) => (await list(input)).filter((row) => isMatch(row, input));
  return {
    before: async (input) => (await findMatches(input)).length,
    async find(input, before, { count }) {
      const rows = await findMatches(input);
      return rows.length > before + count ? rows.at(-1) : undefined;
    },
  };
};

/**
 * For a removal: it was processed if the list no longer contains the record. The list must be complete, or a record on its
 * next page would count as removed.
 */
export const goneFrom =
  <Input, Row>(
    list: (input: Input) => Promise<readonly Row[]>,
    isMatch: (row: NoInfer<Row>, input: NoInfer<Input>) => boolean,
  ) =>
  async (input: Input): Promise<true | undefined> =>
    (await list(input)).some((row) => isMatch(row, input)) ? undefined : true;
