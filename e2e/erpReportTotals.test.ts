/*
 * Books a month of varied entries for a new company through the program's own calls, then compares
 * what the reports say about it. Few figures are written out: the net income is worked out from
 * the entries, and most other checks hold one report against another, so that a difference shows
 * up wherever it arises. The helper has to finish before the reports are read, and it hands over
 * the accounts and the customer that the checks need.
 */
import { expect, test } from 'vitest';
import type { Change } from '../common/office/calls/defineChange';
import { addDays, monthStart, today } from '../common/values/days';
import type { NewEntry, SentSplit } from '../erp/api/books/entries';
import { moneyText, readMoney, sum } from '../services/erp/money';
import { startErpApi } from './startErpApi';

/** All reports have to show the same figures for a month with all kinds of entries. */

await startErpApi();

const day = today();
const month = { date_from: monthStart(day), date_to: day };
const lastMonth = addDays(month.date_from, -1);

/**
 * Money is read as whole ten-thousandths, '33.3333' as 333333, so the sums can be compared
 * exactly.
 */
const total = (texts: readonly string[]) => sum(texts.map(readMoney));
const press = async <Input, Answer>(change: Pick<Change<Input, Answer>, 'run'>, input: Input) =>
  (await change.run(input)).answer;

/** Uses a new company, so that every figure is known beforehand. */
async function keepBooks() {
  // Static imports run before the body of this module. Importing here makes these modules load
  // after startErpApi has finished.
  const { companyChanges } = await import('../erp/api/administration/companies');
  const { useSession } = await import('../erp/frame/session');
  const { chartChanges, listAccounts, listCategories } = await import('../erp/api/books/chart');
  const { entryChanges } = await import('../erp/api/books/entries');
  const { itemChanges, listItems } = await import('../erp/api/books/items');
  const { partyChanges, listParties } = await import('../erp/api/parties');
  const { invoiceChanges } = await import('../erp/api/sales/invoices');
  const { receiptChanges } = await import('../erp/api/sales/receipts');

  const company = { name: 'Figures Ltd', base_currency: 'BDT', timezone: 'Asia/Dhaka' };
  // The calls below name no company, so the new one has to be in the session before the chart is
  // imported.
  useSession.getState().setCompanyId((await press(companyChanges.createCompany, company)).id);
  await press(chartChanges.importCoaTemplate, undefined);
  const accounts = await listAccounts();
  const account = (code: string) => accounts.find((one) => one.code === code)?.id as number;
  const categories = await listCategories();
  const category = (name: string) => categories.find((one) => one.name === name)?.id as number;
  const [cash, bank] = [account('1000'), account('1100')];

  await press(partyChanges.createParty, {
    name: 'Corner Shop',
    phone: null,
    email: null,
    tax_id: null,
    payment_terms_days: 7,
    credit_limit: null,
    credit_hold: false,
    roles: ['customer'],
  });
  const party_id = (await listParties()).results.find(({ name }) => name === 'Corner Shop')?.id as number;

  // A split without its own amount takes the whole amount of the entry, so a plain entry only
  // names its account and direction. `given` is spread last and therefore replaces any default,
  // such as the category or the date.
  const enter = (
    amount: string,
    splits: [number, SentSplit['direction'], string?][],
    given: Partial<NewEntry>,
  ) =>
    press(entryChanges.createEntry, {
      etype: 'expense',
      entry_date: day,
      currency_code: 'BDT',
      amount,
      category_id: category('Packaging'),
      party_id: null,
      description: 'Mixed',
      splits: splits.map(([account_id, direction, part = amount]) => ({
        account_id,
        direction,
        amount: part,
      })),
      ...given,
    });
  const sales = { etype: 'income', category_id: category('Sales') } as const;

  // Dated to the day before the month begins, so it must show up in the opening balances but not
  // in the month's result.
  await enter('100000.1111', [[cash, 'destination']], { ...sales, entry_date: lastMonth });
  await enter('0.0003', [[cash, 'destination']], sales);
  await enter(
    '40000.0000',
    [
      [cash, 'source'],
      [bank, 'destination'],
    ],
    { etype: 'transfer', category_id: null },
  );
  await enter(
    '333.3333',
    [
      [cash, 'source', '111.1111'],
      [bank, 'source', '222.2222'],
    ],
    { party_id },
  );
  await enter('450.0000', [[bank, 'source']], { on_behalf_kind: 'party', on_behalf_party_id: party_id });
  await enter('5000.0000', [[bank, 'source']], {
    category_id: category('Equipment'),
    register_asset: { name: 'Scale', life_months: 12, salvage: '0.0000', start_on: day },
  });

  // The edit changes both the amount and the account, from 900 out of cash to 800.0001 out of the
  // bank. The reports may show only the new state: the expected result below counts 800.0001 and
  // nothing of the 900.
  const edited = await enter('900.0000', [[cash, 'source']], { category_id: category('Shop Rent') });
  await press(entryChanges.updateEntry, {
    id: edited.id,
    current_version: 1,
    amount: '800.0001',
    category_id: category('Shop Rent'),
    party_id: null,
    project_id: null,
    description: 'Rent',
    splits: [{ account_id: bank, direction: 'source', amount: '800.0001' }],
    reason: 'Paid less',
  });

  const goods = category('Cost of Goods Sold');
  await press(itemChanges.createItem, {
    category_id: goods,
    name: 'Beeswax',
    unit: 'kg',
    low_stock_qty: '2.000',
    is_inventoriable: true,
  });
  const item_id = (await listItems()).find(({ name }) => name === 'Beeswax')?.id as number;
  const ofItem = { category_id: goods, item_id };
  // 3 × 33.3333 is 99.9999, a ten-thousandth less than the amount paid. Buying the wax is no
  // expense yet; the expected result counts only what is used.
  await enter('100.0000', [[bank, 'source']], { ...ofItem, qty: '3.000', unit_price: '33.3333' });
  // The 1.0000 sent here isn't the cost. The expected result takes 33.3333 for this kilogram, a
  // third of the 100 paid.
  await enter('1.0000', [], { ...ofItem, qty: '1.000', stock_direction: 'out' });

  // 7 × 99.9999 is 699.9993, which the expected result counts as 700. The receipt below pays
  // 300.5000 of it.
  const { id } = await press(invoiceChanges.createInvoice, {
    party_id,
    invoice_date: day,
    due_date: null,
    doc_type: 'standard',
    memo: '',
    lines: [{ description: 'Honey', qty: '7', unit_price: '99.9999', tax_code_id: null }],
    post: true,
  });
  await press(receiptChanges.createReceipt, {
    party_id,
    receipt_date: day,
    total_amount: '300.5000',
    cash_account_id: bank,
    reference: null,
    memo: '',
    applications: [{ invoice_id: id, amount: '300.5000' }],
  });
  return { accounts, party_id };
}

test('a month of mixed entries: all reports and dashboards agree to the last digit', async () => {
  const { accounts, party_id } = await keepBooks();
  const reports = await import('../erp/api/books/reports');
  const { getTotalAssets } = await import('../erp/api/treasury/assets');
  const { listAccounts } = await import('../erp/api/books/chart');

  const [trial, result, book, sheet, dashboard, analytics, stock] = await Promise.all([
    reports.getTrialBalance(month),
    reports.getProfitAndLoss(month),
    reports.getCashBook(month),
    reports.getBalanceSheet(day),
    reports.getCfoDashboard(),
    reports.getCfoDashboard(day),
    reports.getItemReport({ month: Number(day.slice(5, 7)), year: Number(day.slice(0, 4)) }),
  ]);
  const onSheet = (code: string) =>
    [...sheet.assets, ...sheet.liabilities].find(({ account_code }) => account_code === code)?.balance;

  // Sales and an invoice in whole paisa, less packaging, rent and the wax that was used.
  const net =
    readMoney('0.0003') + readMoney('700') - readMoney('333.3333') - readMoney('800.0001') - 333_333;
  // In ten-thousandths: 3 + 7000000 - 3333333 - 8000001 - 333333 = -4666664, a loss of 466.6664.
  // The transfer, the asset, the payment on behalf of the customer and last month's sale are left
  // out, as none of them belongs to this month's result.
  expect(result.net_income).toBe(moneyText(net));
  expect(dashboard.pnl_this_month).toEqual({ ...month, net_income: result.net_income });
  expect(readMoney(result.total_income) - readMoney(result.total_expense)).toBe(net);
  const ofResult = trial.rows.filter(({ account_id }) =>
    ['income', 'expense'].includes(accounts.find(({ id }) => id === account_id)?.acct_type ?? ''),
  );
  // The net of a row is debit less credit, so income counts as negative here and the sum has the
  // opposite sign of the net income.
  expect(total(ofResult.map((row) => row.net))).toBe(-net);

  expect(trial).toMatchObject({ balanced: true, total_debit: trial.total_credit });
  for (const row of trial.rows) {
    // A row of the trial balance has to follow from its ledger: the lines add up to its debit and
    // credit, and the balance moves by its net. A row without any lines would fail, as `last`
    // would be undefined.
    const ledger = await reports.getGeneralLedger(row.account_id, month);
    const moved = readMoney(ledger.closing_balance) - readMoney(ledger.opening_balance);
    expect({
      debit: moneyText(total(ledger.lines.map(({ debit }) => debit))),
      credit: moneyText(total(ledger.lines.map(({ credit }) => credit))),
      net: moneyText(moved),
      last: ledger.lines.at(-1)?.running_balance,
    }).toEqual({ debit: row.debit, credit: row.credit, net: row.net, last: ledger.closing_balance });
  }

  const now = await listAccounts();
  // The ledger, the balance sheet, the dashboard and the balance stored with the account must all
  // repeat the cash book's closing balance. An account missing from one of them gives undefined
  // and fails.
  for (const page of book.accounts) {
    const ledger = await reports.getGeneralLedger(page.account_id, month);
    const places = dashboard.cash_position.accounts;
    expect([
      ledger.closing_balance,
      onSheet(page.account_code),
      places.find(({ account_id }) => account_id === page.account_id)?.balance,
      now.find(({ id }) => id === page.account_id)?.cached_balance,
    ]).toEqual(Array(4).fill(page.closing_balance));
  }
  const money = total(book.accounts.map(({ closing_balance }) => closing_balance));
  expect(dashboard.cash_position.total).toBe(moneyText(money));
  expect(analytics).toEqual(dashboard);

  expect(sheet.balanced).toBe(true);
  expect(readMoney(sheet.total_assets)).toBe(total([sheet.total_liabilities, sheet.total_equity]));
  // In January last month's sale lies in the year before and drops out of both sides, so the
  // comparison holds in every month.
  const year = { date_from: `${day.slice(0, 4)}-01-01`, date_to: day };
  expect(sheet.net_income_ytd).toBe((await reports.getProfitAndLoss(year)).net_income);
  // This figure covers money and fixed assets only, without receivables and stock, unlike the
  // total of the balance sheet. The scale still counts with its full 5000, as its life starts
  // today.
  expect((await getTotalAssets()).total_assets).toBe(moneyText(money + readMoney('5000.0000')));

  expect(dashboard.ar.total).toBe(onSheet('1200'));
  expect(moneyText(total(Object.values(dashboard.ar.bucket_totals)))).toBe(dashboard.ar.total);
  expect(moneyText(total(stock.items.map((item) => item.value_on_hand)))).toBe(onSheet('1300'));
  expect(stock.items[0]).toMatchObject({ qty_in: '3.000', qty_out: '1.000', qty_on_hand: '2.000' });

  const statement = await reports.getPartyStatement(party_id, month);
  const lines = statement.accounts.flatMap((account) => account.lines);
  expect((await reports.getPartyDashboard(party_id, month)).summary).toEqual({
    line_count: lines.length,
    debit_total: moneyText(total(lines.map(({ debit }) => debit))),
    credit_total: moneyText(total(lines.map(({ credit }) => credit))),
    net: moneyText(total(lines.map(({ debit }) => debit)) - total(lines.map(({ credit }) => credit))),
  });
});
