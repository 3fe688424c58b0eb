import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import {
  companyFormData,
  companyQueryString,
  dayParameter,
  getList,
  LEDGER_QUERY_KEYS,
  withCompanyId,
} from '../company';
import { saveFile } from '../files';
import { get, patch, post } from '../request';

/** Bank statements and their reconciliation. */

export interface ReconcilableAccount {
  account_id: number;
  code: string;
  name: string;
  kind: string;
  currency_code: string | null;
  /** By how many days a posting may differ from the statement. */
  date_tolerance_days: number;
  last_imported_at: string | null;
}

export const STATEMENT_COLUMN_TARGETS = [
  'date',
  'description',
  'amount',
  'reference',
  'debit',
  'credit',
  'currency',
] as const;
export type StatementColumnTarget = (typeof STATEMENT_COLUMN_TARGETS)[number];

export interface StatementImportPreview {
  preview_id: string | number;
  headers: string[];
  /** The index of each column in the file, from 0. */
  column_map: Partial<Record<StatementColumnTarget, number>>;
  valid_count: number;
  bad_count: number;
  sample: {
    line_no: number;
    txn_date: string;
    description: string | null;
    amount: string;
    reference: string | null;
  }[];
  bad_rows: { row: number; errors: string[] }[];
}
export interface StatementImport {
  id: number;
  account_id: number;
  status: string;
  imported_at: string | null;
  line_count: number;
  file_name: string | null;
  has_file: boolean;
}

export type MatchStatus = 'matched' | 'reconciled' | 'suggested' | 'unmatched' | 'ignored' | 'voided';
export interface MatchSuggestion {
  kind: 'exact' | 'near' | 'rule';
  journal_line_id?: number | null;
  entry_date?: string | null;
  memo?: string | null;
  confidence: number | string;
  rule_id?: number | null;
  rule_name?: string | null;
}
export interface StatementLine {
  id: number;
  txn_date: string;
  description: string | null;
  /** Positive if money left the account. */
  amount: string;
  match_status: MatchStatus;
  suggestions: MatchSuggestion[];
}
export interface UnmatchedJournalLine {
  journal_line_id: number;
  journal_entry_id: number;
  entry_date: string;
  doc_no: string | null;
  memo: string | null;
  signed_amount: string;
  source_type: string;
}
export interface AutoMatchResult {
  auto_matched: number;
  suggested: number;
  unmatched: number;
  /** From 0 to 1. */
  auto_match_rate: number | string;
}

export interface BankAging {
  as_of: string;
  total_unreconciled: number;
  over_30_days: number;
  buckets: {
    key: string;
    count: number;
    items: (Pick<StatementLine, 'id' | 'txn_date' | 'description' | 'amount' | 'match_status'> & {
      age_days: number;
    })[];
  }[];
}
export const BANK_AGING_BUCKET_LABELS: Readonly<Record<string, string>> = {
  '0_7': '0–7 days',
  '8_30': '8–30 days',
  '31_60': '31–60 days',
  '61_plus': '61+ days',
};

export interface BankRule {
  id: number;
  name: string;
  pattern: string;
  pattern_kind: 'contains' | 'regex';
  suggest_account_id: number;
  /** Limits the rule to this bank account. */
  account_id?: number | null;
  priority: number;
  suggest_side: 'debit' | 'credit';
}

interface WorkspaceFilter {
  status?: string | undefined;
  import_id?: number | null | undefined;
}
interface AgingFilter {
  as_of?: string | undefined;
  import_id?: number | null | undefined;
}

export const listReconcilableAccounts = () =>
  getList<ReconcilableAccount>(`/bank/accounts${companyQueryString()}`);
export const listBankStatements = (accountId?: number) =>
  getList<StatementImport>(`/bank/statements${companyQueryString({ account_id: whenNotNull(accountId) })}`);
export const downloadBankStatement = ({ id, file_name }: Pick<StatementImport, 'id' | 'file_name'>) =>
  saveFile(`/bank/statements/${id}/download${companyQueryString()}`, {
    fallbackName: file_name || `statement_${id}.csv`,
  });
export const getReconcileWorkspace = (accountId: number, { status, import_id }: WorkspaceFilter = {}) =>
  get<{ lines: StatementLine[]; count: number }>(
    `/bank/reconcile/workspace${companyQueryString({
      account_id: always(accountId),
      status: whenSet(status),
      import_id: whenNotNull(import_id),
    })}`,
  );
export const listUnmatchedJournalLines = (accountId: number) =>
  get<{ lines: UnmatchedJournalLine[]; count: number }>(
    `/bank/reconcile/unmatched-journal${companyQueryString({ account_id: always(accountId) })}`,
  );
export const getBankAging = (accountId: number, { as_of, import_id }: AgingFilter = {}) =>
  get<BankAging>(
    `/bank/reconcile/aging${companyQueryString({
      account_id: always(accountId),
      as_of: dayParameter(as_of),
      import_id: whenNotNull(import_id),
    })}`,
  );
export const listBankRules = () => getList<BankRule>(`/bank/rules${companyQueryString()}`);

export const bankQueries = {
  accounts: () => queryOptions({ queryKey: ['bank-accounts'], queryFn: listReconcilableAccounts }),
  statements: (accountId?: number) =>
    queryOptions({
      queryKey: ['bank-statements', 'imports', accountId ?? null],
      queryFn: () => listBankStatements(accountId),
    }),
  workspace: (accountId: number, filter: WorkspaceFilter = {}) =>
    queryOptions({
      queryKey: ['bank-statements', 'workspace', accountId, filter],
      queryFn: () => getReconcileWorkspace(accountId, filter),
    }),
  unmatchedJournalLines: (accountId: number) =>
    queryOptions({
      queryKey: ['bank-unmatched-jl', accountId],
      queryFn: () => listUnmatchedJournalLines(accountId),
    }),
  aging: (accountId: number, filter: AgingFilter = {}) =>
    queryOptions({
      queryKey: ['bank-statements', 'aging', accountId, filter],
      queryFn: () => getBankAging(accountId, filter),
    }),
  rules: () => queryOptions({ queryKey: ['bank-rules'], queryFn: listBankRules }),
};

const touchedByMatch = () => [['bank-statements'], ['bank-unmatched-jl']];

/** After a lost response: the statement line, if it has one of the expected statuses. */
async function findLine(accountId: number, lineId: number, ...states: MatchStatus[]) {
  const { lines } = await getReconcileWorkspace(accountId);
  return lines.find(({ id, match_status }) => id === lineId && states.includes(match_status));
}
interface LineInput {
  /** The account of the statement; it is not sent. */
  accountId: number;
  statement_line_id: number;
}

/** A preview, and the values that identify its import. */
interface PreviewedStatement {
  preview_id: StatementImportPreview['preview_id'];
  account_id: number;
  file_name: string;
  line_count: number;
}

export const bankChanges = {
  updateBankDateTolerance: defineChange({
    send: ({
      account_id,
      date_tolerance_days,
    }: Pick<ReconcilableAccount, 'account_id' | 'date_tolerance_days'>): Promise<unknown> =>
      patch(`/bank/accounts/${account_id}`, withCompanyId({ date_tolerance_days })),
    invalidates: () => [['bank-accounts'], ['bank-statements']],
    retry: 'idempotent',
  }),
  /** `column_map` maps the file's headers to columns. */
  previewStatementImport: defineChange({
    send: ({
      column_map = {},
      ...upload
    }: {
      account_id: number;
      file: File;
      column_map?: Record<string, StatementColumnTarget>;
    }) =>
      post<StatementImportPreview>(
        '/bank/statements/import/preview',
        companyFormData({
          ...upload,
          column_map: Object.keys(column_map).length > 0 ? JSON.stringify(column_map) : undefined,
        }),
      ),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  commitStatementImport: defineChange({
    send: ({ preview_id }: PreviewedStatement) =>
      post<Pick<StatementImport, 'id' | 'account_id' | 'line_count'>>(
        '/bank/statements/import/commit',
        withCompanyId({ preview_id }),
      ),
    invalidates: () => [['bank-accounts'], ...touchedByMatch()],
    retry: newIn(
      ({ account_id }) => listBankStatements(account_id),
      (statement, { preview_id: _, ...read }) => containsValues(statement, read),
    ),
  }),
  autoMatchStatement: defineChange({
    send: (statement: { account_id: number; import_id?: number }) =>
      post<AutoMatchResult>('/bank/reconcile/auto-match', withCompanyId(statement)),
    invalidates: touchedByMatch,
    retry: 'idempotent',
  }),
  matchStatementLine: defineChange({
    send: ({ accountId: _, ...match }: LineInput & { journal_line_id: number }): Promise<unknown> =>
      post('/bank/reconcile/match', withCompanyId(match)),
    invalidates: touchedByMatch,
    retry: ({ accountId, statement_line_id }) =>
      findLine(accountId, statement_line_id, 'matched', 'reconciled'),
  }),
  voidStatementMatch: defineChange({
    send: ({ accountId: _, ...line }: LineInput): Promise<unknown> =>
      post('/bank/reconcile/void', withCompanyId(line)),
    invalidates: touchedByMatch,
    retry: ({ accountId, statement_line_id }) =>
      findLine(accountId, statement_line_id, 'voided', 'unmatched', 'suggested'),
  }),
  ignoreStatementLine: defineChange({
    send: ({ accountId: _, ...line }: LineInput): Promise<unknown> =>
      post('/bank/reconcile/ignore', withCompanyId(line)),
    invalidates: touchedByMatch,
    retry: ({ accountId, statement_line_id }) => findLine(accountId, statement_line_id, 'ignored'),
  }),
  /** Posts a transaction that only the statement contains, such as bank charges. */
  createAndMatchStatementLine: defineChange({
    send: ({
      accountId: _,
      statement_line_id,
      category_name = 'Bank Charges',
    }: LineInput & { category_name?: string }): Promise<
      { doc_no?: string | null; journal_entry_id?: number } | StatementLine
    > => post('/bank/reconcile/create-and-match', withCompanyId({ statement_line_id, category_name })),
    invalidates: () => [['entries'], ...touchedByMatch(), ...LEDGER_QUERY_KEYS],
    retry: ({ accountId, statement_line_id }) =>
      findLine(accountId, statement_line_id, 'matched', 'reconciled'),
  }),
  createBankRule: defineChange({
    send: (rule: {
      name: string;
      pattern: string;
      suggest_account_id: number;
      pattern_kind?: BankRule['pattern_kind'];
      account_id?: number;
      priority?: number;
      suggest_side?: BankRule['suggest_side'];
    }): Promise<unknown> =>
      post(
        '/bank/rules',
        withCompanyId({ pattern_kind: 'contains', priority: 100, suggest_side: 'debit', ...rule }),
      ),
    invalidates: () => [['bank-rules'], ['bank-statements']],
    retry: newIn(listBankRules, containsValues),
  }),
};
