import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query';
import { goneFrom, newIn } from '../../../common/calls/retry';
import { ExplainedError } from '../../../common/failures/failureText';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { t } from '../../frame/useTranslation';
import {
  amountParameter,
  companyQueryString,
  type DateRange,
  LEDGER_QUERY_KEYS,
  rangeParameters,
  withCompanyId,
} from '../company';
import { saveFile } from '../files';
import { del, get, patch, post } from '../request';
import type { RegisterAsset } from '../treasury/assets';

/** The cash book: money spent, received, or moved between own accounts. */

export const ENTRY_TYPES = ['income', 'expense', 'transfer', 'loan_in', 'loan_out'] as const;
export type EntryType = (typeof ENTRY_TYPES)[number];
export type EntryStatus = 'posted' | 'draft' | 'submitted' | 'pending';
export type SplitDirection = 'source' | 'destination';

/** The amount on one account: `source` is the account that the money leaves. */
export interface EntrySplit {
  id: number;
  account: number;
  direction: SplitDirection;
  amount: string;
  /** False once an edit has replaced it. */
  active?: boolean;
}

/** An earlier state of an edited entry. */
export interface EntryVersion {
  id: number;
  version_no: number;
  journal_entry_id: number | null;
  reversal_je_id: number | null;
  snapshot?: {
    amount?: string;
    description?: string;
    category_id?: number | null;
    splits?: { account_id: number; amount: string }[];
  };
  reason: string;
  at: string;
}

export interface Entry {
  id: number;
  etype: EntryType;
  entry_date: string;
  amount: string;
  currency_code: string;
  status: EntryStatus;
  category: number | null;
  party: number | null;
  project_id: number | null;
  description: string;
  on_behalf_kind: 'business' | 'party';
  on_behalf_party: number | null;
  on_behalf_party_name: string;
  item: number | null;
  qty: string | null;
  unit_price: string | null;
  /** Bought into stock, or used from it; absent means `in`. */
  stock_direction?: 'in' | 'out';
  created_at: string;
  splits: EntrySplit[];
  current_version: number;
  versions: EntryVersion[];
}

export interface EntryRow {
  id: number;
  etype: EntryType;
  entry_date: string;
  party_name: string;
  category_name: string;
  description: string;
  amount: string;
  currency_code: string;
  status: EntryStatus;
  is_edited: boolean;
  current_version: number;
}

export interface EntryFilter extends DateRange {
  etype?: string | undefined;
  include?: string | undefined;
  category_id?: number | null | undefined;
  amount_min?: string | undefined;
  amount_max?: string | undefined;
  party_id?: number | null | undefined;
  on_behalf_kind?: string | undefined;
  on_behalf_party_id?: number | null | undefined;
  q?: string | undefined;
}
interface EntryPage {
  limit?: number | undefined;
  cursor?: string | null | undefined;
}

const filterParameters = ({ limit, cursor, ...filter }: EntryFilter & EntryPage) => ({
  limit: whenNotNull(limit),
  cursor: whenSet(cursor),
  ...rangeParameters(filter),
  etype: whenSet(filter.etype),
  include: whenSet(filter.include),
  category_id: whenNotNull(filter.category_id),
  amount_min: amountParameter(filter.amount_min),
  amount_max: amountParameter(filter.amount_max),
  party_id: whenNotNull(filter.party_id),
  on_behalf_kind: whenSet(filter.on_behalf_kind),
  on_behalf_party_id: whenNotNull(filter.on_behalf_party_id),
  q: whenSet(filter.q),
});

export const listEntries = (filter: EntryFilter & EntryPage) =>
  get<{ results: EntryRow[]; has_more: boolean; next_cursor: string | null }>(
    `/entries/${companyQueryString(filterParameters(filter))}`,
  );
export const getEntry = (id: number) => get<Entry>(`/entries/${id}${companyQueryString()}`);

/** Exports all matching entries, not only the current page. */
export const exportEntries = (filter: EntryFilter, format: 'csv' | 'tsv' = 'csv') =>
  saveFile(`/entries/export${companyQueryString({ ...filterParameters(filter), file_format: format })}`, {
    fallbackName: `entries_export.${format}`,
  });

/** A saved filter of a list; `params` are returned as they were sent. */
export interface SavedFilter {
  id: number;
  screen: string;
  name: string;
  is_default: boolean;
  params: Record<string, unknown>;
}
export const ENTRY_LIST_SCREEN = 'entry_list';
export const listSavedFilters = (screen?: string) =>
  get<SavedFilter[]>(`/entries/saved-filters${buildQuery({ screen: whenSet(screen) })}`);

export interface CategorySuggestion {
  /** Whether the party has enough entries for a suggestion. */
  sufficient: boolean;
  category_id: number | null;
  category_name: string;
  /** From 0 to 1. */
  score: number | string | null;
  message?: string;
}
export const suggestCategory = (partyId: number, etype?: string) =>
  get<CategorySuggestion>(
    `/aia/suggest-category${companyQueryString({
      party_id: String(partyId),
      etype: etype === 'income' || etype === 'expense' ? etype : undefined,
    })}`,
  );

export const entryQueries = {
  list: (filter: EntryFilter & EntryPage) =>
    queryOptions({ queryKey: ['entries', filter], queryFn: () => listEntries(filter) }),
  /** The same list, loaded page by page. */
  pages: (filter: EntryFilter & Pick<EntryPage, 'limit'>) =>
    infiniteQueryOptions({
      queryKey: ['entries', 'pages', filter],
      queryFn: ({ pageParam: cursor }) => listEntries({ ...filter, cursor }),
      initialPageParam: null as string | null,
      getNextPageParam: (page) => (page.has_more ? page.next_cursor : null),
    }),
  detail: (id: number) => queryOptions({ queryKey: ['entry', id], queryFn: () => getEntry(id) }),
  savedFilters: (screen: string) =>
    queryOptions({ queryKey: ['saved-filters', screen], queryFn: () => listSavedFilters(screen) }),
  suggestedCategory: (partyId: number, etype?: string) =>
    queryOptions({
      queryKey: ['suggested-category', partyId, etype ?? ''],
      queryFn: () => suggestCategory(partyId, etype),
      retry: false,
    }),
};

export interface SentSplit {
  account_id: number;
  direction: SplitDirection;
  amount: string;
}

interface EntryFields {
  amount: string;
  category_id: number | null;
  party_id: number | null;
  description: string;
  splits: SentSplit[];
  item_id?: number | null;
  qty?: string | null;
  unit_price?: string | null;
  stock_direction?: 'in' | 'out';
  /** The lender who covers a shortfall of the money account. */
  lender_party_id?: number | null;
}
export interface NewEntry extends EntryFields {
  etype: 'expense' | 'income' | 'transfer';
  entry_date: string;
  currency_code: 'BDT';
  on_behalf_kind?: 'business' | 'party';
  on_behalf_party_id?: number | null;
  project_id?: number;
  register_asset?: RegisterAsset;
}
export interface EntryUpdate extends EntryFields {
  project_id: number | null;
  reason: string;
}

/** Splits the cost of a posted entry: by a saved rule, equally, or by weights that add up to 100. */
export type ProjectAllocation = { source_entry_id: number } & (
  | { alloc_rule_id: number }
  | { method: 'equal'; project_ids: number[] }
  | { method: 'ratio'; project_ids: number[]; ratios: Record<string, string> }
);

const touchedByEntry = [
  ['entries'],
  ['entry'],
  ['items'],
  ['loans'],
  ['assets'],
  ['total-assets'],
  ...LEDGER_QUERY_KEYS,
];
const touchedByFilter = () => [['saved-filters']];

export type EntryEdit = EntryUpdate & Pick<Entry, 'id' | 'current_version'>;

/** Whether the entry's last version is this edit. */
export function isAsEdited(entry: Entry, { reason, splits, ...fields }: EntryEdit): boolean {
  const last = entry.versions.toSorted((one, other) => other.version_no - one.version_no)[0];
  const sent = {
    category: fields.category_id,
    party: fields.party_id,
    project_id: fields.project_id,
    description: fields.description,
    // The amount is in the splits. For stock that is used up, it follows from the quantity.
    item: fields.item_id,
    qty: fields.qty,
    splits: splits.map(({ account_id, ...split }) => ({ ...split, account: account_id })),
  };
  return last?.reason === reason && containsValues({ ...entry, splits: activeSplits(entry.splits) }, sent);
}

/** Another user has changed the entry since it was opened. */
export class EntryChangedError extends ExplainedError {}

export const entryChanges = {
  createEntry: defineChange({
    send: (entry: NewEntry, key) =>
      post<Entry & { asset_id?: number | null; suggest_register_asset?: boolean }>(
        '/entries/',
        withCompanyId({ ...entry, client_uuid: key }),
      ),
    invalidates: () => touchedByEntry,
    retry: 'keyed',
  }),
  updateEntry: defineChange({
    /**
     * Each edit sends all fields, so it would overwrite changes that the user hasn't seen. The result is only defined
     * if an earlier attempt turns out to have saved the edit.
     */
    async send({ id, current_version, ...fields }: EntryEdit): Promise<Entry | undefined> {
      const current = await getEntry(id);
      if (current.current_version !== current_version) {
        throw new EntryChangedError(t('entries.create.changedElsewhere'));
      }
      await patch<unknown>(`/entries/${id}`, withCompanyId(fields));
      return undefined;
    },
    invalidates: () => touchedByEntry,
    async retry(edit) {
      const entry = await getEntry(edit.id);
      return entry.current_version > edit.current_version && isAsEdited(entry, edit) ? entry : undefined;
    },
  }),
  allocateToProjects: defineChange({
    send: (allocation: ProjectAllocation) =>
      post<{ journal_entry_id: number | null }>('/projects/allocate', withCompanyId(allocation)),
    invalidates: () => LEDGER_QUERY_KEYS,
    // The service allocates an entry to projects only once.
    retry: { doneBefore: () => ({ journal_entry_id: null }) },
  }),
  createSavedFilter: defineChange({
    send: (filter: Omit<SavedFilter, 'id'>): Promise<unknown> => post('/entries/saved-filters', filter),
    invalidates: touchedByFilter,
    retry: newIn(({ screen }) => listSavedFilters(screen), containsValues),
  }),
  deleteSavedFilter: defineChange({
    send: (id: number) => del(`/entries/saved-filters/${id}`),
    invalidates: touchedByFilter,
    retry: goneFrom(
      () => listSavedFilters(),
      (filter, id) => filter.id === id,
    ),
  }),
};

export const activeSplits = (splits: readonly EntrySplit[] = []) =>
  splits.filter(({ active }) => active !== false);
export const retiredSplits = (splits: readonly EntrySplit[] = []) =>
  splits.filter(({ active }) => active === false);

/** The newest active split, or the newest of all if none is active. */
export function latestSplit(splits: readonly EntrySplit[] = []): EntrySplit | null {
  const active = activeSplits(splits);
  const [newest] = (active.length > 0 ? active : splits).toSorted((one, other) => other.id - one.id);
  return newest ?? null;
}
