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

interface Held<Record> {
  books: Store;
  record: Record;
}

/** Finds a record by id without knowing its company. Only searches companies that the caller may open. */
export function findInTenant<Record extends { id: number }>(
  { tenant, books }: { tenant: { store: Store }; books(companyId: number): Store },
  kind: Table<Map<number, Record>> | Table<Record[]>,
  id: number,
): Held<Record> {
  for (const company of tenant.store.get(companies)) {
    const own = mayOpen(books, company.id);
    if (!own) continue;
    const all: Map<number, Record> | Record[] = own.get(kind as Table<Map<number, Record> | Record[]>);
    const record = all instanceof Map ? all.get(id) : all.find((one) => one.id === id);
    if (record) return { books: own, record };
  }
  throw notFound();
}

function mayOpen(books: (companyId: number) => Store, companyId: number): Store | null {
  try {
    return books(companyId);
  } catch {
    return null;
  }
}
