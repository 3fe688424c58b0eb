/*
 * Builds the financial and stock reports from journal lines and stock movements, and formats them
 * as text. Amounts are signed integers, with debits positive and credits negative, until
 * `moneyText` turns them into strings at the end. Two paths lead from the journal to the reports:
 * `turnovers` and `withRunningBalance` work by account, while `resultsByCategory` groups income
 * and expenses for the profit and loss, the balance sheet, projects and layouts. Since no closing
 * entries exist, functions that show balances of income and expense accounts cut them off at the
 * start of the fiscal year.
 */
import { addDays, type Day, today } from '../../common/values/days';
import { isDayWithin, isoTime } from '../core/days';
import { type Store, table } from '../core/store';
import { type Account, accountFor, accounts } from './accounts';
import { categories, preferredName } from './categories';
import { balanceOn, docNo, type JournalLine, journal, linesWithin, sortByDate } from './journal';
import { type Money, moneyText, quantityText, share, sum } from './money';
import { linesOfParty } from './parties';
import { yearStart } from './periods';
import { projects } from './projects';
import { chartOf } from './starterChart';
import { averageCost, inventoryLines, items, reconcileStock, stock } from './stock';

/** All reports are calculated from the journal. Nothing is stored for them. */

export interface Range {
  /**
   * Both days are inclusive, and a missing one leaves that side of the range open.
   */
  date_from?: Day | undefined;
  date_to?: Day | undefined;
}

const rangeFields = ({ date_from, date_to }: Range) => ({
  date_from: date_from ?? '',
  date_to: date_to ?? '',
});
/**
 * Splits a signed amount into two columns, of which at least one is zero: -250 becomes debit 0 and
 * credit 250.
 */
const debitAndCredit = (amount: Money) => ({
  debit: moneyText(Math.max(0, amount)),
  credit: moneyText(Math.max(0, -amount)),
});

/** Debit and credit totals of each account in a date range. `skip` excludes lines. */
export function turnovers(
  books: Store,
  { date_from, date_to }: Range,
  skip?: (line: JournalLine) => boolean,
) {
  return chartOf(books).flatMap((account) => {
    let debit = 0;
    let credit = 0;
    for (const line of books.get(journal).ofAccount(account.id)) {
      if (!isDayWithin(line.entry.date, date_from, date_to) || skip?.(line)) continue;
      const { amount } = line;
      if (amount > 0) debit += amount;
      else credit -= amount;
    }
    // Accounts without turnover are left out. One whose debits and credits cancel out stays, with
    // a net amount of 0.
    return debit || credit ? [{ account, debit, credit }] : [];
  });
}

export function trialBalance(books: Store, range: Range) {
  const rows = turnovers(books, range);
  const [debit, credit] = [sum(rows.map((row) => row.debit)), sum(rows.map((row) => row.credit))];
  return {
    ...rangeFields(range),
    total_debit: moneyText(debit),
    total_credit: moneyText(credit),
    balanced: debit === credit,
    rows: rows.map(({ account, ...row }) => ({
      account_id: account.id,
      account_code: account.code,
      account_name: account.name,
      debit: moneyText(row.debit),
      credit: moneyText(row.credit),
      net: moneyText(row.debit - row.credit),
    })),
  };
}

/** Lines with running balances, and the opening and closing balance. */
function withRunningBalance<Shown>(
  lines: readonly JournalLine[],
  { date_from, date_to }: Range,
  show: (line: JournalLine, balance: string) => Shown,
) {
  // The balance at the end of the day before the range. Without a start date there is nothing
  // before it, so the opening is 0.
  const opening = date_from ? balanceOn(lines, addDays(date_from, -1)) : 0;
  let balance = opening;
  // Sorting comes before adding up because each line shows the balance after it, and lines may
  // have been posted in another order than their dates. The callback also advances `balance`, so
  // the closing balance may only be read after this step.
  const shown = sortByDate(linesWithin(lines, date_from, date_to)).map((line) => {
    balance += line.amount;
    return show(line, moneyText(balance));
  });
  return { opening_balance: moneyText(opening), closing_balance: moneyText(balance), lines: shown };
}

/**
 * Lines that count for an account's balance on a day. Income and expenses start from zero each fiscal year, although
 * no closing entry is posted.
 */
function balanceLines(books: Store, { id, acct_type }: Account, day?: Day): readonly JournalLine[] {
  const lines = books.get(journal).ofAccount(id);
  const isResult = acct_type === 'income' || acct_type === 'expense';
  // Only the start is cut off, so callers still have to limit the end. Without a day, income and
  // expense accounts keep their lines from all years.
  return day && isResult ? linesWithin(lines, yearStart(books, day)) : lines;
}

/** Today's balance, as shown in the chart of accounts. */
export const balanceOf = (books: Store, account: Account): Money =>
  balanceOn(balanceLines(books, account, today()), today());

/**
 * The fiscal year is that of the range's start. For an income account and a range from the third
 * month of the year, the opening balance holds the first two months. The running balance isn't
 * reset if the range extends into a later year.
 */
export const generalLedger = (books: Store, account: Account, range: Range) => ({
  account_code: account.code,
  account_name: account.name,
  ...withRunningBalance(
    balanceLines(books, account, range.date_from),
    range,
    ({ entry, ...line }, running_balance) => ({
      journal_line_id: line.id,
      journal_entry_id: entry.id,
      entry_date: entry.date,
      doc_no: docNo(entry),
      memo: line.memo || null,
      ...debitAndCredit(line.amount),
      running_balance,
      posted_by: entry.by,
      posted_at: isoTime(entry.at),
      reversal_je_id: entry.reversed_by,
      source_type: entry.source_type,
      source_id: entry.source_id,
    }),
  ),
});

const accountLines = (account: Account, lines: readonly JournalLine[], range: Range) => ({
  account_id: account.id,
  account_code: account.code,
  account_name: account.name,
  account_kind: account.kind,
  ...withRunningBalance(lines, range, ({ entry, amount, memo }, running_balance) => ({
    entry_date: entry.date,
    doc_no: docNo(entry),
    ...debitAndCredit(amount),
    running_balance,
    memo: memo || null,
  })),
});

/**
 * A money account that has ever been used is listed even if nothing happened in the range, as its
 * balance still matters.
 */
export const cashBook = (books: Store, range: Range) => ({
  accounts: chartOf(books)
    .filter(({ id, is_money }) => is_money && books.get(journal).ofAccount(id).length > 0)
    .map((account) => accountLines(account, books.get(journal).ofAccount(account.id), range)),
});

/** Accounts with lines of a party, each with only those lines. */
export const partyStatement = (books: Store, partyId: number, range: Range) => {
  const lines = linesOfParty(books, partyId);
  return {
    accounts: chartOf(books).flatMap((account) => {
      const partyLines = lines.filter(({ account_id }) => account_id === account.id);
      return partyLines.length > 0 ? accountLines(account, partyLines, range) : [];
    }),
  };
};

interface Result {
  category_id: number | null;
  name: string;
  kind: 'income' | 'expense';
  /**
   * Positive in the usual direction for both kinds: income earned and expenses incurred. Refunds
   * and corrections can make it negative.
   */
  amount: Money;
}

/** Income and expenses by category, or by account for those without one. */
export function resultsByCategory(
  books: Store,
  { date_from, date_to }: Range,
  match?: (line: JournalLine) => boolean,
): Result[] {
  const rows = new Map<string, Result>();
  for (const account of chartOf(books)) {
    const { id, acct_type } = account;
    if (acct_type !== 'income' && acct_type !== 'expense') continue;
    for (const line of books.get(journal).ofAccount(id)) {
      if (!isDayWithin(line.entry.date, date_from, date_to) || (match && !match(line))) continue;
      const category = line.category_id === null ? undefined : books.get(categories).get(line.category_id);
      // The account type is part of the key, so a category used on both income and expense
      // accounts gets two rows instead of one net amount. Lines whose category is missing or
      // unknown are grouped by account.
      const key = category ? `category ${category.id} ${acct_type}` : `account ${id}`;
      // Income is a credit and thus negative in the journal. Flipping it here lets the totals
      // below subtract expenses from income.
      const amount = acct_type === 'income' ? -line.amount : line.amount;
      const row = rows.get(key);
      if (row) row.amount += amount;
      else
        rows.set(key, {
          category_id: category?.id ?? null,
          name: preferredName(category ?? account),
          kind: acct_type,
          amount,
        });
    }
  }
  // Rows whose amounts cancel out over the range are dropped, which doesn't change the totals.
  return [...rows.values()].filter(({ amount }) => amount !== 0);
}

export function totalsOfResults(rows: readonly Result[]) {
  const totalOf = (kind: Result['kind']) =>
    sum(rows.filter((row) => row.kind === kind).map(({ amount }) => amount));
  const [income, expense] = [totalOf('income'), totalOf('expense')];
  return { income, expense, net: income - expense };
}

export function profitAndLoss(books: Store, range: Range, match?: (line: JournalLine) => boolean) {
  const rows = resultsByCategory(books, range, match);
  const { income, expense, net } = totalsOfResults(rows);
  return {
    ...rangeFields(range),
    total_income: moneyText(income),
    total_expense: moneyText(expense),
    net_income: moneyText(net),
    rows: rows.map((row) => ({ ...row, amount: moneyText(row.amount) })),
  };
}

/**
 * No closing entry is posted at the end of a year. The results of earlier years are added to the retained earnings,
 * and the current year's result is a separate line, so that both sides are equal on every day.
 */
export function balanceSheet(books: Store, day: Day) {
  // Without accounts, `accountFor` below would have nothing to find.
  if (books.get(accounts).size === 0) return { ...emptySheet, as_of: day };
  const start = yearStart(books, day);
  const ytd = totalsOfResults(resultsByCategory(books, { date_from: start, date_to: day })).net;
  // The two periods meet without a gap or overlap: this one ends on the day before the fiscal year
  // starts.
  const earlier = totalsOfResults(resultsByCategory(books, { date_to: addDays(start, -1) })).net;
  const earned = new Map([
    [accountFor(books, 'retained').id, earlier],
    [accountFor(books, 'current_year').id, ytd],
  ]);
  // Liabilities and equity have credit balances, so a sign of -1 shows them as positive. The
  // calculated results are added after that, as a profit is positive already. If retained earnings
  // hold a posted credit of 200 and earlier years earned 300, the row shows -1 * -200 + 300 = 500.
  const section = (type: Account['acct_type'], sign: 1 | -1) => {
    const rows = chartOf(books)
      .filter(({ acct_type }) => acct_type === type)
      .map(({ id, code, name }) => ({
        // Calculated instead of posted, so there is no ledger to link to.
        account_id: earned.has(id) ? null : id,
        account_code: code,
        account_name: name,
        balance: sign * balanceOn(books.get(journal).ofAccount(id), day) + (earned.get(id) ?? 0),
      }))
      .filter(({ balance }) => balance !== 0);
    return {
      rows: rows.map((row) => ({ ...row, balance: moneyText(row.balance) })),
      total: sum(rows.map(({ balance }) => balance)),
    };
  };
  const [assets, liabilities, equity] = [
    section('asset', 1),
    section('liability', -1),
    section('equity', -1),
  ];
  return {
    as_of: day,
    balanced: assets.total === liabilities.total + equity.total,
    net_income_ytd: moneyText(ytd),
    assets: assets.rows,
    liabilities: liabilities.rows,
    equity: equity.rows,
    total_assets: moneyText(assets.total),
    total_liabilities: moneyText(liabilities.total),
    total_equity: moneyText(equity.total),
  };
}

const emptySheet = {
  balanced: true,
  net_income_ytd: moneyText(0),
  assets: [],
  liabilities: [],
  equity: [],
  total_assets: moneyText(0),
  total_liabilities: moneyText(0),
  total_equity: moneyText(0),
};

interface ItemFilter extends Range {
  item_id?: number | undefined;
  category_id?: number | undefined;
}

/**
 * The range limits what came in and went out, while the quantity and value on hand include
 * everything up to `date_to`. If 10 pieces were bought before the range and 4 used within it, the
 * report shows 0 in, 4 out and 6 on hand.
 */
export function itemReport(books: Store, { item_id, category_id, ...range }: ItemFilter) {
  const all = books.get(stock);
  const chosenItems = [...books.get(items).values()].filter(
    ({ id, category }) => (!item_id || id === item_id) && (!category_id || category === category_id),
  );
  return {
    items: chosenItems.map((item) => {
      const moved = all.movements.filter(
        ({ item_id: id, date }) => id === item.id && isDayWithin(date, range.date_from, range.date_to),
      );
      // Reversed purchases reduce the received quantity, instead of counting as used.
      const totalOf = (kind: string) => sum(moved.filter((one) => one.kind === kind).map(({ qty }) => qty));
      // The low-stock flag below is based on this quantity, so it too refers to `date_to` rather
      // than today.
      const { qty, value } = all.position(item.id, range.date_to);
      return {
        item_id: item.id,
        name: item.name,
        unit: item.unit,
        qty_in: quantityText(totalOf('purchase')),
        qty_out: quantityText(-totalOf('use')),
        qty_on_hand: quantityText(qty),
        value_on_hand: moneyText(value),
        is_low_stock: item.low_stock_qty !== null && qty <= item.low_stock_qty,
      };
    }),
  };
}

/**
 * Compares the stock's own valuation with the inventory accounts in the journal. `delta` is the
 * ledger less the stock value, so it is positive if the ledger has more.
 */
export function inventoryPosition(books: Store, day: Day = today()) {
  if (books.get(items).size === 0) {
    const none = moneyText(0);
    return { items: [], subledger_total: none, gl_balance: none, delta: none, tied: true };
  }
  const { rows, subledger } = reconcileStock(books, day);
  const ledger = balanceOn(inventoryLines(books), day);
  return {
    items: rows.map(({ item, qty, value }) => ({
      item_id: item.id,
      name: item.name,
      qty_on_hand: quantityText(qty),
      value_on_hand: moneyText(value),
      avg_unit_cost: moneyText(averageCost({ qty, value })),
    })),
    subledger_total: moneyText(subledger),
    gl_balance: moneyText(ledger),
    delta: moneyText(ledger - subledger),
    tied: ledger === subledger,
  };
}

export const belongsToProject = (id: number) => (line: JournalLine) => line.project_id === id;

/** Percentage with two decimals, or null if the whole is 0. */
export const percent = (part: Money, whole: Money): string | null =>
  whole === 0 ? null : moneyText(share(100 * 10_000, part, whole)).slice(0, -2);

export function compareProjects(books: Store, range: Range, ids?: readonly number[]) {
  // Projects named by id are included even if they are closed. An empty list selects none, whereas
  // leaving it out selects those not closed.
  const chosen = [...books.get(projects).values()].filter(({ id, status }) =>
    ids ? ids.includes(id) : status !== 'closed',
  );
  return {
    projects: chosen.map(({ id, name, status }) => {
      // Income and expenses count only through lines that carry the project's id. A project
      // without income has no defined margin and shows '0.00', even if it makes a loss. Otherwise
      // the percentage is cut to two decimals: a profit of 100 on 300 gives 33.33.
      const { income, expense, net } = totalsOfResults(resultsByCategory(books, range, belongsToProject(id)));
      return {
        project_id: id,
        project_name: name,
        status,
        revenue: moneyText(income),
        expense: moneyText(expense),
        profit: moneyText(net),
        margin_pct: percent(net, income) ?? '0.00',
        is_loss: net < 0,
      };
    }),
  };
}

export interface ReportLayout {
  id: number;
  name: string;
  statement_type: 'custom' | 'pnl' | 'bs';
  rows: {
    seq: number;
    row_type: 'header' | 'account' | 'category' | 'total';
    /**
     * An account or category id, depending on `row_type`. Headers and totals have none.
     */
    ref_id: number | null;
    caption: string;
  }[];
}

export const reportLayouts = table((books): ReportLayout[] => {
  const { size } = books.get(accounts);
  // The sample layout refers to accounts by id, so it can't be built for a company that has none.
  if (size === 0) return [];
  const row = (
    seq: number,
    row_type: ReportLayout['rows'][number]['row_type'],
    caption: string,
    ref_id: number | null = null,
  ) => ({
    seq,
    row_type,
    ref_id,
    caption,
  });
  const sales = accountFor(books, 'sales').id;
  const goods = accountFor(books, 'cost_of_goods').id;
  return [
    {
      id: books.next('report-layout'),
      name: 'Gross profit',
      statement_type: 'pnl',
      rows: [
        row(1, 'header', 'Trade'),
        row(2, 'account', 'Sales', sales),
        row(3, 'account', 'Cost of goods', goods),
        row(4, 'total', 'Gross profit'),
      ],
    },
  ];
});

/**
 * Rows of a layout with their amounts: assets, liabilities and income are positive, expenses negative. Income and
 * expenses are those of the current fiscal year. A total adds up the rows since the previous total.
 */
export function runLayout(books: Store, { rows }: ReportLayout) {
  // Used by category rows. Account rows get the same period through `balanceOf`.
  const year = { date_from: yearStart(books, today()), date_to: today() };
  // A number here, the sum since the last total. Within this function the name hides the function
  // `withRunningBalance`.
  let withRunningBalance = 0;
  // Rows are taken in the order of the array, not sorted by `seq`, and totals depend on that
  // order. With sales of 700 and cost of goods of 300, the rows give 700 and -300, and the total
  // after them 400.
  return rows.map(({ seq, row_type, ref_id, caption }) => {
    let amount: Money | null = null;
    if (row_type === 'account' && ref_id !== null) {
      const account = books.get(accounts).get(ref_id);
      const balance = account ? balanceOf(books, account) : 0;
      // Only assets keep the journal's sign. Negating the rest makes liabilities and income
      // positive and expenses negative.
      amount = account?.acct_type === 'asset' ? balance : -balance;
    }
    if (row_type === 'category' && ref_id !== null) {
      const { net } = totalsOfResults(
        resultsByCategory(books, year, ({ category_id }) => category_id === ref_id),
      );
      amount = net;
    }
    // A total starts the sum again at 0 and isn't added to the next one. Headers have no amount
    // and add nothing.
    if (row_type === 'total') {
      amount = withRunningBalance;
      withRunningBalance = 0;
    } else withRunningBalance += amount ?? 0;
    return { row_id: seq, seq, row_type, caption, amount: amount === null ? null : moneyText(amount) };
  });
}
