import { isDayWithin } from '../core/days';
import { Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { categories, categoryByText, preferredName } from './categories';
import { EXTRA_CELLS_MESSAGE, hasExtraCells, parseCsv } from './csv';
import { totalsOf } from './documents';
import { type Money, moneyText, readMoney, readWrittenMoney, share, sum } from './money';
import { periodOf, periodsOf } from './periods';
import { type PurchaseOrder, purchaseOrders } from './purchaseOrders';
import { badFields } from './refusals';
import { resultsByCategory } from './reports';

/** Budget of a category for a month. */
export interface BudgetLine {
  id: number;
  period_id: number;
  category_id: number;
  amount: Money;
}

export const budgetLines = table((): BudgetLine[] => []);

export const budgetRecord = (books: Store, { amount, ...line }: BudgetLine) => {
  const category = books.get(categories).get(line.category_id);
  return {
    ...line,
    category_name: category ? preferredName(category) : '',
    amount: moneyText(amount),
    active: true,
  };
};

/** The budget for a category: its own, or that of its parent category. */
function budgetFor(books: Store, lines: readonly BudgetLine[], categoryId?: number | null) {
  const parentId = books.get(categories).get(categoryId ?? 0)?.parent;
  const budgetOf = (id?: number | null) => lines.find(({ category_id }) => category_id === id);
  return budgetOf(categoryId) ?? budgetOf(parentId);
}

const budgetsOf = (books: Store, periodId: number) =>
  books.get(budgetLines).filter(({ period_id }) => period_id === periodId);

/** Budgets with the amounts spent and ordered. */
export function budgetVsActual(books: Store, periodId: number) {
  const { starts_on, ends_on } = periodOf(books, periodId);
  const lines = budgetsOf(books, periodId);
  const spent = resultsByCategory(books, { date_from: starts_on, date_to: ends_on });
  const ordered = books
    .get(purchaseOrders)
    .filter(({ status, po_date }) => status === 'confirmed' && isDayWithin(po_date, starts_on, ends_on));
  const categoryOfOrder = (order: PurchaseOrder) =>
    categoryByText(books, order.expense_category_code ?? '')?.id;
  return lines.map((line) => {
    const { id: budget_line_id, category_id, amount } = line;
    const isCovered = (id?: number | null) => budgetFor(books, lines, id) === line;
    const actual = sum(spent.filter((row) => isCovered(row.category_id)).map((row) => row.amount));
    const committed = sum(
      ordered
        .filter((order) => isCovered(categoryOfOrder(order)))
        .map((order) => totalsOf(order.lines).gross),
    );
    const available = amount - actual - committed;
    return {
      budget_line_id,
      category_id,
      category_name: budgetRecord(books, line).category_name,
      kind: 'expense',
      budgeted: moneyText(amount),
      actual: moneyText(actual),
      committed: moneyText(committed),
      available: moneyText(available),
      over_budget: available < 0,
    };
  });
}

/** Creates sample budgets, slightly above the expenses of the month before. */
export function addSampleBudgets(
  books: Store,
  periodId: number,
  from: { starts_on: string; ends_on: string },
): void {
  for (const { category_id, kind, amount } of resultsByCategory(books, {
    date_from: from.starts_on,
    date_to: from.ends_on,
  })) {
    if (kind !== 'expense' || category_id === null) continue;
    const rounded = Math.ceil(share(amount, 105, 100) / 10_000_000) * 10_000_000;
    books
      .get(budgetLines)
      .push({ id: books.next('budget-line'), period_id: periodId, category_id, amount: rounded });
  }
}

/** Checks an order against the budget of its category and month. Null without a budget. */
export function checkBudget(books: Store, order: PurchaseOrder) {
  const category = categoryByText(books, order.expense_category_code ?? '');
  const period = periodsOf(books).find(({ starts_on, ends_on }) =>
    isDayWithin(order.po_date, starts_on, ends_on),
  );
  const line = period && budgetFor(books, budgetsOf(books, period.id), category?.id);
  const row = line && budgetVsActual(books, line.period_id).find((one) => one.budget_line_id === line.id);
  if (!row) return null;
  const available = row.available.startsWith('-')
    ? -readMoney(row.available.slice(1))
    : readMoney(row.available);
  const over_by = Math.max(0, totalsOf(order.lines).gross - available);
  return {
    ok: over_by === 0,
    budget: row.budgeted,
    actual: row.actual,
    committed: row.committed,
    available: row.available,
    over_by: moneyText(over_by),
  };
}

/** Sets the budget of a category for a month, replacing the previous one. */
export function setBudget(books: Store, fields: Omit<BudgetLine, 'id'>): BudgetLine {
  periodOf(books, fields.period_id);
  if (books.get(categories).get(fields.category_id)?.kind !== 'expense') {
    throw badFields({ category_id: 'Choose an expense category.' });
  }
  const all = books.get(budgetLines);
  const existing = all.find(
    ({ period_id, category_id }) => period_id === fields.period_id && category_id === fields.category_id,
  );
  if (existing) return Object.assign(existing, fields);
  const line = { id: books.next('budget-line'), ...fields };
  all.push(line);
  return line;
}

interface BudgetPreview {
  period_id: number;
  lines: { category_id: number; amount: Money }[];
}
const previews = table(() => new Map<number, BudgetPreview>());

/** Parses a CSV file with the columns `category` (or `category_id`) and `amount`. */
export function previewBudget(books: Store, period_id: number, text: string) {
  periodOf(books, period_id);
  const [first, ...rows] = parseCsv(text);
  const head = first?.cells ?? [];
  const columnOf = (name: string) => head.findIndex((cell) => cell.toLowerCase() === name);
  const [nameColumn, idColumn, amountColumn] = [
    columnOf('category'),
    columnOf('category_id'),
    columnOf('amount'),
  ];
  if (amountColumn < 0 || (nameColumn < 0 && idColumn < 0)) {
    throw badFields({ file: 'The file needs the columns category and amount.' });
  }
  const lines: (BudgetPreview['lines'][number] & { category_raw: string })[] = [];
  const bad_rows: { row: number; field: string; reason: string }[] = [];
  for (const { row, cells } of rows) {
    const category_raw = cells[nameColumn] || cells[idColumn] || '';
    const amount = readWrittenMoney(cells[amountColumn] ?? '');
    const category = categoryByText(books, category_raw);
    const reject = (field: string, reason: string) => bad_rows.push({ row, field, reason });
    if (hasExtraCells(head, cells)) reject('amount', EXTRA_CELLS_MESSAGE);
    else if (category?.kind !== 'expense') reject('category', 'There is no such expense category.');
    else if (amount === null || amount < 0) reject('amount', 'This is no amount.');
    else if (lines.some(({ category_id }) => category_id === category.id))
      reject('category', 'This category stands in an earlier row. Put both amounts into one.');
    else lines.push({ category_id: category.id, amount, category_raw });
  }
  const preview_id = books.next('budget-preview');
  books.get(previews).set(preview_id, { period_id, lines });
  return {
    preview_id,
    valid_count: lines.length,
    invalid_count: bad_rows.length,
    bad_rows,
    valid_sample: lines
      .slice(0, 10)
      .map(({ category_raw, amount }) => ({ category_raw, amount: moneyText(amount) })),
  };
}

export function commitBudget(books: Store, period_id: number, previewId: number): number {
  const preview = books.get(previews).get(previewId);
  if (preview?.period_id !== period_id) throw new Refusal(409, 'This preview has been imported already.');
  books.get(previews).delete(previewId);
  for (const { category_id, amount } of preview.lines) setBudget(books, { period_id, category_id, amount });
  return preview.lines.length;
}
