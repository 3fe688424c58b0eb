/** One kind of records, created with its sample data on first access. */
export interface Table<Records> {
  create(store: Store): Records;
}

export const table = <Records>(create: (store: Store) => Records): Table<Records> => ({ create });

/** Only the first company has sample records; new companies start empty. */
export const hasSamples = ({ tenantId }: Store): boolean => tenantId === 1;

/** A list with sample rows in the first company, and empty in all others. */
export const sampleTable = <Row>(rows: (company: Store) => Row[]): Table<Row[]> =>
  table((company) => (hasSamples(company) ? rows(company) : []));

/** All records of the platform or of one company, kept in memory only. */
export class Store {
  readonly #tables = new Map<Table<unknown>, unknown>();
  readonly #companies = new Map<number, Store>();
  readonly #counters = new Map<string, number>();

  /** `tenantId` is the company, or 0 for records that all companies share. */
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

  /** The next id of a series. */
  next(series: string, after = 0): number {
    const number = Math.max(this.#counters.get(series) ?? 0, after) + 1;
    this.#counters.set(series, number);
    return number;
  }
}
