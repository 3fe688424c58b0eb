/*
 * Checks that the reports agree with each other and with the subledgers for invoices, bills,
 * stock, loans and parties. The tests share one set of books filled with sample entries, and what
 * one test posts is still there for the next. Two helpers hold the comparisons: one for figures
 * over a date range, one for balances as of today. Amounts are compared as whole units of a
 * ten-thousandth of a taka, so the comparisons are exact and need no tolerance.
 */
import { expect, test } from 'vitest';
import { addDays, addMonths, monthStart, today } from '../../common/values/days';
import { Store } from '../core/store';
import { accountByCode, accounts } from './accounts';
import { totalAssets } from './assets';
import { payables } from './bills';
import { openBooks } from './books';
import { categoryByText } from './categories';
import { createEntry, type EntryInput, entries } from './entries';
import {
  addInvoice,
  type Invoice,
  invoices,
  postedInvoicesOf,
  postInvoice,
  postReceipt,
  receipts,
  receivables,
  unappliedAmount,
} from './invoices';
import { balanceOn, journal } from './journal';
import { lenderLoans } from './loans';
import { moneyText, readMoney, sum, taka } from './money';
import { addParty, parties, walletOf } from './parties';
import { applyPayment, createInvoice, settingsOf, voidInvoice, voidReceipt } from './receivables';
import {
  balanceOf,
  balanceSheet,
  cashBook,
  generalLedger,
  inventoryPosition,
  partyStatement,
  profitAndLoss,
  runLayout,
  trialBalance,
} from './reports';
import { addItem } from './stock';
import { tenants } from './tenants';

/** All reports are derived from the same journal, so figures that occur in several of them have to agree. */

const [tenant] = new Store().get(tenants);
if (!tenant) throw new Error('There is no sample tenant');
const books = openBooks(tenant.store, 1);
const day = today();

/**
 * Reads the formatted texts back into integers, so adding them up causes no floating-point error.
 */
const total = (texts: readonly string[]) => sum(texts.map(readMoney));

/**
 * A function rather than a constant, so it reads the accounts as they are at the time of each
 * check.
 */
const resultAccounts = () =>
  [...books.get(accounts).values()].filter(
    ({ acct_type }) => acct_type === 'income' || acct_type === 'expense',
  );

function expectReportsToAgree(range: { date_from?: string; date_to?: string }) {
  const trial = trialBalance(books, range);
  expect(trial).toMatchObject({ balanced: true, total_debit: trial.total_credit });
  // Each entry has equal debits and credits, so the net amounts of all accounts cancel out.
  expect(total(trial.rows.map(({ net }) => net))).toBe(0);

  const result = profitAndLoss(books, range);
  const ofResult = trial.rows.filter(({ account_id }) =>
    resultAccounts().some(({ id }) => id === account_id),
  );
  // Net is debit less credit, which makes income negative here. Sales of 700 and expenses of 300
  // give -700 + 300 = -400, so a net income of 400.
  expect(readMoney(result.net_income)).toBe(-total(ofResult.map(({ net }) => net)));
  const amounts = (kind: string) =>
    total(result.rows.filter((row) => row.kind === kind).map(({ amount }) => amount));
  expect(moneyText(amounts('income') - amounts('expense'))).toBe(result.net_income);

  for (const row of trial.rows) {
    const account = books.get(accounts).get(row.account_id);
    if (!account) throw new Error('The trial balance names an unknown account');
    // Opening balances may start at the fiscal year, so only the change over the range is compared
    // with the trial balance, not the closing balance itself.
    const ledger = generalLedger(books, account, range);
    expect(readMoney(ledger.closing_balance) - readMoney(ledger.opening_balance)).toBe(readMoney(row.net));
    expect([
      total(ledger.lines.map((line) => line.debit)),
      total(ledger.lines.map((line) => line.credit)),
    ]).toEqual([readMoney(row.debit), readMoney(row.credit)]);
    // An account is in the trial balance only if it has turnover in the range, so there is a last
    // line to look at.
    expect(ledger.lines.at(-1)?.running_balance).toBe(ledger.closing_balance);
  }
  for (const page of cashBook(books, range).accounts) {
    const account = books.get(accounts).get(page.account_id);
    // If the account is missing, the left side is undefined and the comparison fails.
    expect(account && generalLedger(books, account, range).closing_balance).toBe(page.closing_balance);
  }
}

function expectBalancesToAgree() {
  const sheet = balanceSheet(books, day);
  expect(sheet.balanced).toBe(true);
  expect(readMoney(sheet.total_assets)).toBe(
    readMoney(sheet.total_liabilities) + readMoney(sheet.total_equity),
  );
  // A layout with all income and expense accounts adds up to the year's result.
  const layout = { id: 0, name: '', statement_type: 'pnl' } as const;
  const row = { seq: 1, row_type: 'account', caption: '' } as const;
  const rows = resultAccounts().map(({ id: ref_id }) => ({ ...row, ref_id }));
  // The single total at the end adds up all rows before it. `runLayout` gives income as positive
  // and expenses as negative, so that sum is the net income.
  const year = runLayout(books, { ...layout, rows: [...rows, { ...row, row_type: 'total', ref_id: null }] });
  expect(year.at(-1)?.amount).toBe(sheet.net_income_ytd);
  for (const account of resultAccounts()) {
    // A ledger that begins this month must still carry the fiscal year's earlier amounts in its
    // opening balance, or it wouldn't end at the balance in the chart of accounts.
    const { closing_balance } = generalLedger(books, account, { date_from: monthStart(day) });
    expect(closing_balance).toBe(moneyText(balanceOf(books, account)));
  }
  // Balance of an account by its code, positive for debits. Accounts with credit balances are
  // therefore negated in the comparisons below. An unknown code counts as 0.
  const control = (code: string) => books.get(journal).balance(accountByCode(books, code)?.id ?? 0);
  expect(sum(receivables(books, day).map(({ amount }) => amount))).toBe(control('1200'));
  expect(sum(payables(books, day).map(({ amount }) => amount))).toBe(-control('2000'));
  expect(inventoryPosition(books, day)).toMatchObject({ tied: true, gl_balance: moneyText(control('1300')) });
  const open = books.get(lenderLoans).filter(({ settled_on }) => settled_on === null);
  expect(sum(open.map(({ principal }) => principal))).toBe(-control('2200'));
  // Party balances are net amounts: what a party owes less what it is owed. Their sum has to match
  // these three accounts together.
  expect(sum([...books.get(parties).keys()].map((id) => walletOf(books, id).balance))).toBe(
    control('1200') + control('2000') + control('1410'),
  );
  const money = total(cashBook(books, {}).accounts.map(({ closing_balance }) => closing_balance));
  expect(totalAssets(books)).toBe(money + control('1500') + control('1510'));
}

test('two years of sample entries agree in every report, over any range', { timeout: 120_000 }, () => {
  // Guards against a pass on nearly empty books, where the reports would agree trivially.
  expect(books.get(entries).length).toBeGreaterThan(25_000);
  const month = monthStart(addMonths(day, -3));
  expectReportsToAgree({ date_from: month, date_to: day });
  expectReportsToAgree({ date_to: addMonths(day, -12) });
  expectBalancesToAgree();
});

test('all reports still agree after every kind of posting', { timeout: 120_000 }, () => {
  const category = (name: string) => categoryByText(books, name)?.id as number;
  const [cash, bank] = ['1000', '1100'].map((code) => accountByCode(books, code)?.id as number) as [
    number,
    number,
  ];
  const [customer, owner, lender] = [
    addParty(books, { name: 'New Shop', roles: ['customer'], payment_terms_days: 7 }),
    addParty(books, { name: 'Partner', roles: ['owner'] }),
    addParty(books, { name: 'Uncle', roles: ['lender'] }),
  ];
  const wax = addItem(books, {
    name: 'Beeswax',
    category: category('Cost of Goods Sold'),
    is_inventoriable: true,
  });
  // Posts an entry dated today, by default an expense for packaging without a party. Amounts are
  // given in taka, and `fields` overrides the defaults.
  const enter = (
    amount: number,
    fields: Partial<EntryInput>,
    splits: [account: number, side: 'source' | 'destination', amount: number][],
  ) =>
    createEntry(
      books,
      {
        etype: 'expense',
        entry_date: day,
        amount: taka(amount),
        category_id: category('Packaging'),
        party_id: null,
        description: 'Mixed',
        splits: splits.map(([account_id, direction, part]) => ({
          account_id,
          direction,
          amount: taka(part),
        })),
        ...fields,
      },
      { user: null },
    );
  // The sample data may have entries for today as well, so the test measures the change from here.
  const before = readMoney(profitAndLoss(books, { date_from: day, date_to: day }).net_income);

  // Just three of the smallest units, which would vanish if a report rounded to two decimals.
  enter(0.0003, { etype: 'income', category_id: category('Sales') }, [[cash, 'destination', 0.0003]]);
  // Paid from two accounts, whose parts add up to exactly 333.3333.
  enter(333.3333, { party_id: customer.id }, [
    [cash, 'source', 111.1111],
    [bank, 'source', 222.2222],
  ]);
  enter(1000, { etype: 'transfer' }, [
    [bank, 'source', 1000],
    [cash, 'destination', 1000],
  ]);
  enter(450, { on_behalf_kind: 'party', on_behalf_party_id: owner.id }, [[bank, 'source', 450]]);
  // Quantities are in thousandths, so this buys 3 pieces for 100. Using one piece afterwards costs
  // 100 / 3 = 33.3333. The amount of 1 passed with that use doesn't enter the expected result.
  enter(100, { item_id: wax.id, qty: 3000, unit_price: taka(33.3333) }, [[bank, 'source', 100]]);
  enter(1, { item_id: wax.id, qty: 1000, stock_direction: 'out' }, []);
  const asset = { name: 'Scale', life_months: 12, salvage: 0, start_on: day };
  enter(5000, { category_id: category('Equipment'), register_asset: asset }, [[bank, 'source', 5000]]);
  // 77 more than the cash account holds, so that the entry can't be paid from cash alone and the
  // lender named in it comes into play.
  const short = books.get(journal).balance(cash) / 10_000 + 77;
  enter(short, { lender_party_id: lender.id }, [[cash, 'source', short]]);
  const invoice = addInvoice(books, {
    party_id: customer.id,
    invoice_date: day,
    lines: [{ description: 'Honey', qty: 7000, unit_price: taka(99.9999), tax_code_id: 1 }],
  });
  postInvoice(books, invoice);
  // Less than the invoice total, so that part of it stays open.
  const part = { invoice_id: invoice.id, amount: taka(300.5) };
  postReceipt(books, {
    party_id: customer.id,
    receipt_date: day,
    total: taka(300.5),
    applications: [part],
    account_id: bank,
  });

  expectReportsToAgree({ date_from: day, date_to: day });
  expectReportsToAgree({});
  expectBalancesToAgree();
  // Sales less expenses. Personal spending of the owner, stock purchases and the new scale are no expenses.
  const used = 33.3333;
  // The 7 pieces at 99.9999 make 699.9993, which is billed as 700.
  const expected = 0.0003 + 700 - 333.3333 - used - short;
  const after = readMoney(profitAndLoss(books, { date_from: day, date_to: day }).net_income);
  expect(after - before).toBe(taka(expected));
  expect(walletOf(books, owner.id).they_owe).toBe(taka(450));
  // The invoice comes to 805 with tax, and 805 - 300.5 leaves 504.5. The second account holds the
  // packaging expense that was entered with this customer as its party.
  expect(
    partyStatement(books, customer.id, {}).accounts.map((one) => [one.account_code, one.closing_balance]),
  ).toEqual([
    ['1200', '504.5000'],
    ['5600', '333.3333'],
  ]);
});

test('customer balances match the ledger after every step, today and the day before', () => {
  const customer = addParty(books, { name: 'Bakery', roles: ['customer'], credit_limit: taka(2000) });
  // Documents are dated yesterday while voiding is dated today, so the two days have different
  // balances and a void mustn't change yesterday's.
  const yesterday = addDays(day, -1);
  const control = accountByCode(books, '1200')?.id ?? 0;
  const sell = (amount: number, fields = {}) =>
    createInvoice(
      books,
      {
        party_id: customer.id,
        invoice_date: yesterday,
        lines: [{ description: 'Honey', qty: 1000, unit_price: taka(amount), tax_code_id: null }],
        ...fields,
      },
      1,
    );
  const pay = (amount: number) => {
    const total = taka(amount);
    const part = { party_id: customer.id, total, applications: undefined, write_off: null };
    // Matches by due date, as no applications are given. In the receipt below, `applied` is spread
    // after `part` and so replaces its empty applications and write-off.
    const applied = applyPayment(books, { ...part, auto_match: true, allow_on_account: true });
    const account_id = accountByCode(books, '1000')?.id ?? 0;
    return postReceipt(books, { ...part, ...applied, account_id, receipt_date: yesterday });
  };
  // Compares the receivables of all customers with the control account on both days, then this
  // customer's documents less payments with what is owed. Returns that balance in taka.
  const checkedBalance = () => {
    for (const asOf of [yesterday, day]) {
      const ledger = balanceOn(books.get(journal).ofAccount(control), asOf);
      expect(sum(receivables(books, asOf).map(({ amount }) => amount))).toBe(ledger);
    }
    const billed = postedInvoicesOf(books, customer.id).map(({ doc_type, lines }) =>
      sum(lines.map(({ net, tax }) => (doc_type === 'credit_note' ? -net - tax : net + tax))),
    );
    // A write-off reduces the debt just like money received, so both count as paid.
    const paid = books
      .get(receipts)
      .filter(({ party_id, status }) => party_id === customer.id && status === 'posted')
      .map(({ total, write_off }) => total + write_off);
    const owed = sum(
      receivables(books, day)
        .filter(({ party_id }) => party_id === customer.id)
        .map(({ amount }) => amount),
    );
    expect(sum(billed) - sum(paid)).toBe(owed);
    return owed / 10_000;
  };

  const first = sell(700);
  sell(500);
  expect(checkedBalance()).toBe(1200);
  // Both invoices are settled, and the rest stays on account.
  const receipt = pay(1300);
  expect([receipt.applications.length, unappliedAmount(receipt), checkedBalance()]).toEqual([
    2,
    taka(100),
    -100,
  ]);
  // Refused because the receipt has settled it. After the receipt is voided, the same call
  // succeeds.
  expect(() => voidInvoice(books, first, 1)).toThrow('Void its receipts first');
  voidReceipt(books, receipt.id, 1);
  expect(checkedBalance()).toBe(1200);
  voidInvoice(books, first, 1);
  expect(checkedBalance()).toBe(500);
  // Without `origin_invoice_id` this note corrects no particular invoice, and it can be voided.
  const note = sell(50, { doc_type: 'credit_note' });
  expect(checkedBalance()).toBe(450);
  voidInvoice(books, note, 1);
  expect(checkedBalance()).toBe(500);
  // The same goes for a credit note that corrects an invoice, but not for one that was created by voiding it.
  const second = sell(20);
  const correction = sell(5, { doc_type: 'credit_note', origin_invoice_id: second.id });
  expect(checkedBalance()).toBe(515);
  voidInvoice(books, correction, 1);
  expect(checkedBalance()).toBe(520);
  voidInvoice(books, second, 1);
  // The last document is the credit note that voiding `second` has just created.
  expect(() => voidInvoice(books, books.get(invoices).at(-1) as Invoice, 1)).toThrow('has been settled');
  expect(checkedBalance()).toBe(500);
  // Differences below one taka are written off.
  expect([pay(499.5).write_off, checkedBalance()]).toEqual([taka(0.5), 0]);
  // Today's invoice was paid yesterday.
  sell(80, { invoice_date: day });
  // The receipt is dated before the invoice, so yesterday's receivables must show the money as
  // held on account for the ledger to match.
  expect([pay(80).applications.length, checkedBalance()]).toEqual([1, 0]);

  // Above the credit limit no invoice is created, not even a draft.
  settingsOf(books).ar_credit_check = 'block';
  const before = books.get(invoices).length;
  // The customer owes nothing at this point, so 2001 alone is above the limit of 2000.
  expect(() => sell(2001)).toThrow('more than the limit');
  expect(books.get(invoices).length).toBe(before);
});
