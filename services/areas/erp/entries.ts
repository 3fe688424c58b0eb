import { z } from 'zod';
import { isDayWithin, isoTime } from '../../core/days';
import { download, toDelimitedText } from '../../core/downloads';
import { day, int, text } from '../../core/fields';
import { groupBy } from '../../core/groupBy';
import { paginate } from '../../core/paging';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { registrationFields } from '../../erp/assets';
import { categories, preferredName } from '../../erp/categories';
import { allocate, createEntry, type Entry, entries, entryOf, updateEntry } from '../../erp/entries';
import { forCompany, id, inCompany, isDefined, nonEmptyText } from '../../erp/fields';
import { docNo } from '../../erp/journal';
import { moneyField, moneyText, quantityField, quantityText, readMoney } from '../../erp/money';
import { partyName } from '../../erp/parties';
import { allocationRules, projectOf } from '../../erp/projects';
import { badFields } from '../../erp/refusals';
import { savedFilters } from '../../erp/savedFilters';
import { erp } from '../../services';

/** The cash book. */

const ifNotNull = <Value, Result>(value: Value | null, write: (value: Value) => Result) =>
  value === null ? null : write(value);

export const entryRecord = (books: Store, { journal_entry_id: _, spreads: __, ...entry }: Entry) => ({
  ...entry,
  amount: moneyText(entry.amount),
  currency_code: 'BDT',
  on_behalf_party_name: partyName(books, entry.on_behalf_party),
  qty: ifNotNull(entry.qty, quantityText),
  unit_price: ifNotNull(entry.unit_price, moneyText),
  created_at: isoTime(entry.created_at),
  splits: entry.splits.map(({ account_id, amount, ...split }) => ({
    ...split,
    account: account_id,
    amount: moneyText(amount),
  })),
  versions: entry.versions.map(({ snapshot, at, ...version }) => ({
    ...version,
    at: isoTime(at),
    snapshot: {
      ...snapshot,
      amount: moneyText(snapshot.amount),
      splits: snapshot.splits.map((split) => ({ ...split, amount: moneyText(split.amount) })),
    },
  })),
});

function entryRow(books: Store, entry: Entry) {
  const category = books.get(categories).get(entry.category ?? 0);
  return {
    id: entry.id,
    etype: entry.etype,
    entry_date: entry.entry_date,
    party_name: partyName(books, entry.party),
    category_name: category ? preferredName(category) : '',
    description: entry.description,
    amount: moneyText(entry.amount),
    currency_code: 'BDT',
    status: entry.status,
    is_edited: entry.current_version > 1,
    current_version: entry.current_version,
  };
}

/** A typed amount, which may end with the decimal point. */
const typedAmount = z
  .string()
  .regex(/^\d+\.?\d{0,4}$/)
  .transform(readMoney);

const filters = {
  ...inCompany,
  date_from: day.optional(),
  date_to: day.optional(),
  etype: z.enum(['income', 'expense', 'transfer', 'loan_in', 'loan_out']).optional(),
  include: text.optional(),
  category_id: int.optional(),
  amount_min: typedAmount.optional(),
  amount_max: typedAmount.optional(),
  party_id: int.optional(),
  on_behalf_kind: z.enum(['business', 'party']).optional(),
  on_behalf_party_id: int.optional(),
  q: text.optional(),
};
type Filters = z.output<z.ZodObject<typeof filters>>;

/** Matching entries, newest first. */
function findEntries(books: Store, filter: Filters): Entry[] {
  const q = filter.q?.toLowerCase();
  return books
    .get(entries)
    .filter(
      (one) =>
        isDayWithin(one.entry_date, filter.date_from, filter.date_to) &&
        (!filter.etype || one.etype === filter.etype) &&
        (!isDefined(filter.category_id) || one.category === filter.category_id) &&
        (!isDefined(filter.party_id) || one.party === filter.party_id) &&
        (!filter.on_behalf_kind || one.on_behalf_kind === filter.on_behalf_kind) &&
        (!isDefined(filter.on_behalf_party_id) || one.on_behalf_party === filter.on_behalf_party_id) &&
        (!isDefined(filter.amount_min) || one.amount >= filter.amount_min) &&
        (!isDefined(filter.amount_max) || one.amount <= filter.amount_max) &&
        (!q || `${one.description} ${partyName(books, one.party)}`.toLowerCase().includes(q)),
    )
    .sort((one, other) =>
      one.entry_date === other.entry_date ? other.id - one.id : one.entry_date < other.entry_date ? 1 : -1,
    );
}

const moneyFields = {
  amount: moneyField,
  category_id: id.nullable(),
  party_id: id.nullable(),
  description: z.string(),
  splits: z.array(
    z.strictObject({ account_id: id, direction: z.enum(['source', 'destination']), amount: moneyField }),
  ),
  item_id: id.nullable().optional(),
  qty: quantityField.nullable().optional(),
  unit_price: moneyField.nullable().optional(),
  stock_direction: z.enum(['in', 'out']).optional(),
  lender_party_id: id.nullable().optional(),
};

/** Responses by `client_uuid`, so that a retried request doesn't post the entry twice. */
const responses = new WeakMap<Store, Map<string, object>>();

export default [
  erp.get(
    '/entries/',
    { query: { ...filters, limit: int.optional(), cursor: text.optional() } },
    ({ booksOf, query: { limit, cursor, ...filter } }) => {
      const books = booksOf(filter.company_id);
      const { results, next_cursor } = paginate(findEntries(books, filter), { cursor, size: limit ?? 50 });
      return {
        results: results.map((entry) => entryRow(books, entry)),
        has_more: next_cursor !== null,
        next_cursor,
      };
    },
  ),

  erp.get(
    '/entries/export',
    { query: { ...filters, limit: int.optional(), file_format: z.enum(['csv', 'tsv']) } },
    ({ booksOf, query: { file_format, ...filter } }) => {
      const books = booksOf(filter.company_id);
      const rows = findEntries(books, filter).map((entry) => {
        const { id: number, is_edited: _, current_version: __, ...row } = entryRow(books, entry);
        return [String(number), ...Object.values(row)];
      });
      const head = ['id', 'type', 'date', 'party', 'category', 'description', 'amount', 'currency', 'status'];
      if (file_format === 'tsv')
        return download(toDelimitedText([head, ...rows], '\t'), 'text/tab-separated-values');
      // Spreadsheets need the byte order mark to read Bengali text.
      return download(`\uFEFF${toDelimitedText([head, ...rows], ',')}`, 'text/csv', 'entries.csv');
    },
  ),

  erp.get('/entries/:id', { query: inCompany }, ({ booksOf, id: entryId, query }) => {
    const books = booksOf(query.company_id);
    return entryRecord(books, entryOf(books, entryId));
  }),

  erp.post(
    '/entries/',
    {
      permission: 'entry.post',
      body: {
        ...forCompany,
        ...moneyFields,
        client_uuid: z.string().min(1),
        etype: z.enum(['expense', 'income', 'transfer']),
        entry_date: day,
        currency_code: z.literal('BDT'),
        project_id: id.optional(),
        on_behalf_kind: z.enum(['business', 'party']).optional(),
        on_behalf_party_id: id.nullable().optional(),
        register_asset: registrationFields.optional(),
      },
    },
    ({ booksOf, user, body: { company_id, client_uuid, currency_code: _, ...input } }) => {
      const books = booksOf(company_id);
      const companyResponses = responses.get(books) ?? new Map<string, object>();
      responses.set(books, companyResponses);
      const earlier = companyResponses.get(client_uuid);
      if (earlier) return earlier;
      const { entry, asset_id, suggest_register_asset } = createEntry(books, input, { user });
      const response = { ...entryRecord(books, entry), asset_id, suggest_register_asset };
      companyResponses.set(client_uuid, response);
      return response;
    },
  ),

  erp.patch(
    '/entries/:id',
    {
      permission: 'entry.post',
      body: { ...forCompany, ...moneyFields, project_id: id.nullable(), reason: z.string() },
    },
    ({ booksOf, user, id: entryId, body: { company_id, ...change } }) => {
      const books = booksOf(company_id);
      const entry = entryOf(books, entryId);
      updateEntry(books, entry, change, { user });
      return entryRecord(books, entry);
    },
  ),

  erp.get('/entries/saved-filters', { query: { screen: text.optional() } }, ({ tenant, user, query }) =>
    tenant.store
      .get(savedFilters)
      .filter(({ owner, screen }) => owner === user.person.id && (!query.screen || screen === query.screen))
      .map(({ owner: _, ...filter }) => filter),
  ),

  erp.post(
    '/entries/saved-filters',
    {
      body: {
        screen: nonEmptyText,
        name: nonEmptyText,
        is_default: z.boolean(),
        params: z.record(z.string(), z.unknown()),
      },
    },
    ({ tenant, user, body }) => {
      const all = tenant.store.get(savedFilters);
      const owner = user.person.id;
      // Each screen has one default filter, so a new default replaces the old one.
      if (body.is_default) {
        for (const one of all) if (one.owner === owner && one.screen === body.screen) one.is_default = false;
      }
      all.push({ id: tenant.store.next('saved-filter'), owner, ...body });
    },
  ),

  erp.delete('/entries/saved-filters/:id', {}, ({ tenant, user, id: filterId }) => {
    const all = tenant.store.get(savedFilters);
    const index = all.findIndex((one) => one.id === filterId && one.owner === user.person.id);
    if (index < 0) throw notFound('Filter');
    all.splice(index, 1);
  }),

  erp.get(
    '/aia/suggest-category',
    { query: { ...inCompany, party_id: int, etype: z.enum(['income', 'expense']).optional() } },
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      const posted = books
        .get(entries)
        .filter(({ party, status, category }) => party === query.party_id && status === 'posted' && category)
        .filter(({ etype }) => !query.etype || etype === query.etype);
      const none = { category_id: null, category_name: '', score: null };
      if (posted.length < 3) {
        return {
          sufficient: false,
          ...none,
          message: 'At least 3 posted entries are needed for a suggestion.',
        };
      }
      const [mostCommon] = [...groupBy(posted, ({ category }) => category)].sort(
        ([, one], [, other]) => other.length - one.length,
      );
      const category = books.get(categories).get(mostCommon?.[0] ?? 0);
      if (!category?.active) return { sufficient: false, ...none };
      return {
        sufficient: true,
        category_id: category.id,
        category_name: preferredName(category),
        score: ((mostCommon?.[1].length ?? 0) / posted.length).toFixed(4),
      };
    },
  ),

  erp.post(
    '/projects/allocate',
    {
      permission: 'journal.manual',
      body: {
        ...forCompany,
        source_entry_id: id,
        alloc_rule_id: id.optional(),
        method: z.enum(['equal', 'ratio']).optional(),
        project_ids: z.array(id).optional(),
        ratios: z.record(z.string(), z.string()).optional(),
      },
    },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      const entry = entryOf(books, body.source_entry_id);
      const rule = books.get(allocationRules).find((one) => one.id === body.alloc_rule_id);
      if (body.alloc_rule_id && !rule?.active) throw notFound('Allocation rule');
      const equal = Object.fromEntries((body.project_ids ?? []).map((project) => [project, '1']));
      const weights = rule?.ratios ?? (body.method === 'ratio' ? (body.ratios ?? {}) : equal);
      const shares = Object.entries(weights).map(([project, weight]) => ({
        project_id: projectOf(books, Number(project)).id,
        weight: readMoney(weight),
      }));
      if (shares.length === 0) throw badFields({ project_ids: 'Select at least two projects.' });
      if (shares.some(({ weight }) => !(weight > 0)))
        throw new Refusal(400, 'Every weight has to be above zero.');
      const posted = allocate(books, entry, shares, 'project_allocation', { user });
      return { journal_entry_id: posted.id, doc_no: docNo(posted) };
    },
  ),
];
