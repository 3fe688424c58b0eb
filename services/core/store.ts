/** One kind of records. The first area that asks for it creates it, with its sample data. */
export interface Table<Records> {
  create(store: Store): Records;
}

export const table = <Records>(create: (store: Store) => Records): Table<Records> => ({ create });

/** Only the first company comes with samples of everything; in a new one people find what they have made themselves. */
export const hasSamples = ({ tenantId }: Store): boolean => tenantId === 1;

/** A list that begins with sample rows there, and empty in every other company. */
export const sampleTable = <Row>(rows: (company: Store) => Row[]): Table<Row[]> =>
  table((company) => (hasSamples(company) ? rows(company) : []));

/** All records of the platform, or of one company within it. Nothing outlives the process. */
export class Store {
  readonly #tables = new Map<Table<unknown>, unknown>();
  readonly #companies = new Map<number, Store>();
  readonly #counters = new Map<string, number>();

  /** `tenantId` is the company whose records these are; 0 for what all companies share. */
  constructor(
    readonly tenantId = 0,
    readonly platform?: Store,
  ) {}

  get<Records>(kind: Table<Records>): Records {
    if (!this.#tables.has(kind)) this.#tables.set(kind, kind.create(this));
    return this.#tables.get(kind) as Records;
  }

  company(tenantId: number): Store {
    const company = this.#companies.get(tenantId) ?? new Store(tenantId, this);
    this.#companies.set(tenantId, company);
    return company;
  }

  /** The next number of a series, so that new records get ids of their own. */
  next(series: string, after = 0): number {
    const number = Math.max(this.#counters.get(series) ?? 0, after) + 1;
    this.#counters.set(series, number);
    return number;
  }
}
