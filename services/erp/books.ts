import { notFound } from '../core/refusal';
import { type Store, type Table, table } from '../core/store';
import { companies, companyOf } from './companies';
import { fillSampleBooks } from './sample/books';

/** Creates the sample entries when the books of a tenant are first opened. */
const filled = table((tenant) => {
  fillSampleBooks(tenant);
  return true;
});

export function openBooks(tenant: Store, companyId: number): Store {
  const { id } = companyOf(tenant, companyId);
  tenant.get(filled);
  return tenant.company(id);
}

interface FoundRecord<Record> {
  books: Store;
  record: Record;
}

/** Finds a record by id without knowing its company. Only searches companies that the caller may open. */
export function findInTenant<Record extends { id: number }>(
  { tenant, booksOf }: { tenant: { store: Store }; booksOf(companyId: number): Store },
  kind: Table<Map<number, Record>> | Table<Record[]>,
  id: number,
): FoundRecord<Record> {
  for (const company of tenant.store.get(companies)) {
    const books = openIfAllowed(booksOf, company.id);
    if (!books) continue;
    const all: Map<number, Record> | Record[] = books.get(kind as Table<Map<number, Record> | Record[]>);
    const record = all instanceof Map ? all.get(id) : all.find((one) => one.id === id);
    if (record) return { books, record };
  }
  throw notFound();
}

function openIfAllowed(booksOf: (companyId: number) => Store, companyId: number): Store | null {
  try {
    return booksOf(companyId);
  } catch {
    return null;
  }
}
