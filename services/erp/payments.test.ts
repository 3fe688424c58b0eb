import { expect, test } from 'vitest';
import { addDays, today } from '../../common/values/days';
import { Store } from '../core/store';
import { accountByCode, addAccount } from './accounts';
import { approvalRules, needsApproval } from './approvals';
import type { Asset } from './assets';
import { addBill, billOf, bills, payables, paymentRuns, postBill } from './bills';
import { type Category, categoryByText } from './categories';
import { addCompany } from './companies';
import { disposeAsset } from './depreciation';
import { addExpense, addReport, cashAdvances, issueAdvance, postReport, voidAdvance } from './expenses';
import { fiscalPositions } from './fiscalPositions';
import { addInvoice, postReceipt } from './invoices';
import { journal, post } from './journal';
import { moneyText, sum, taka } from './money';
import { addParty, type PartyRole, partyBankAccounts } from './parties';
import { createPaymentRun, voidBill } from './payments';
import { addFiscalYear, type Period, periodsOf } from './periods';
import { createInvoice, postWithCreditCheck } from './receivables';
import { resultsByCategory } from './reports';
import { recognizeRevenue, revenueSchedules } from './revenue';
import { importStarterChart } from './starterChart';
import { type TaxCode, taxCodes } from './taxCodes';
import { withholdingCertificates } from './withholding';

const DAY = '2026-07-15';

/** A company with money in the bank, and 7.5 % withholding tax on vendor payments. */
function newBooks() {
  const tenant = new Store(1);
  const company = addCompany(tenant, 'Honey', { settings: { vendor_wht_tax_code: 'VDS7' } });
  const books = tenant.company(company.id);
  importStarterChart(books);
  addFiscalYear(books, 2026, 1);
  const account = (code: string) => accountByCode(books, code)?.id as number;
  const opening = [
    { account_id: account('1100'), amount: taka(500_000) },
    { account_id: account('3000'), amount: taka(-500_000) },
  ];
  post(books, opening, { type: 'test', id: null, date: '2026-01-01', memo: '' });
  const payee = (name: string, role: PartyRole) => {
    const { id } = addParty(books, { name, roles: [role] });
    const account = {
      beneficiary_name: name,
      bank_name: 'Shapla Bank',
      branch_name: null,
      is_default: false,
    };
    const number = { account_number: `1107${id}`, routing_number: '090260472', active: true };
    books.get(partyBankAccounts).push({ id, party_id: id, ...account, ...number });
    return id;
  };
  return {
    books,
    balance: (code: string) => moneyText(books.get(journal).balance(account(code))),
    bank: account('1100'),
    vendor: payee('Jar Works', 'vendor'),
    employee: payee('Shirin', 'employee'),
  };
}
type Books = ReturnType<typeof newBooks>;

const pay = ({ books, bank }: Books, bill_id: number, amount: number) =>
  createPaymentRun(
    books,
    {
      run_date: DAY,
      cash_account_id: bank,
      payment_method: 'beftn',
      apply_withholding: true,
      allow_on_account: true,
      memo: '',
      applications: [{ bill_id, amount }],
    },
    1,
  );
const owed = ({ books }: Books, id: number) => payables(books, DAY).find((due) => due.id === id)?.amount ?? 0;

test('bank, books and withholding certificates have exactly the same amounts', () => {
  const company = newBooks();
  const bill = addBill(company.books, {
    party_id: company.vendor,
    bill_date: DAY,
    lines: [{ description: 'Jars', qty: 3000, unit_price: taka(235.9701), tax_code_id: null }],
  });
  postBill(company.books, bill);
  expect(moneyText(owed(company, bill.id))).toBe('707.9100');
  const [part] = pay(company, bill.id, taka(307.91)).applications;
  const [rest] = pay(company, bill.id, taka(400)).applications;
  const certificates = company.books.get(withholdingCertificates);
  expect([part?.withholding, rest?.withholding].map(Number)).toEqual(
    certificates.map(({ tax_amount }) => tax_amount),
  );
  expect([part, rest].map((one) => one?.withholding_certificate_id)).toEqual(
    certificates.map(({ id }) => id),
  );
  expect(certificates.map(({ tax_amount }) => moneyText(tax_amount))).toEqual(['23.0900', '30.0000']);
  expect([company.balance('1100'), owed(company, bill.id)]).toEqual(['499345.1800', 0]);
  expect(() => pay(company, bill.id, taka(1))).toThrow('Nothing is due');
  // A bill that is paid before its date is a claim on the vendor until then.
  const early = addBill(company.books, {
    party_id: company.vendor,
    bill_date: addDays(DAY, 1),
    lines: bill.lines,
  });
  postBill(company.books, early);
  pay(company, early.id, taka(100));
  expect(owed(company, early.id)).toBe(taka(-100));
  company.books.get(partyBankAccounts).length = 0;
  expect(() => pay(company, bill.id, taka(1))).toThrow('no bank account');
});

test('an employee is reimbursed in full, and the rest of an advance can still be used', () => {
  const company = newBooks();
  const { books, employee, bank } = company;
  const spend = (amount: number) => {
    const report = addReport(books, { party_id: employee, report_date: DAY, memo: null });
    const line = { merchant: null, description: null, expense_date: DAY, category_code: 'TRAVEL' };
    addExpense(books, report, { ...line, amount: taka(amount) });
    report.status = 'approved';
    return report;
  };
  const advances = () =>
    books.get(cashAdvances).map(({ amount, status }) => `${moneyText(amount)} ${status}`);

  const advance = issueAdvance(books, { party_id: employee, issue_date: DAY, amount: taka(5000) }, bank);
  const first = spend(4170.75);
  Object.assign(advance, { status: 'applied', expense_report_id: first.id });
  postReport(books, first, 1);
  expect([first.vendor_bill_id, ...advances()]).toEqual([null, '4170.7500 applied', '829.2500 open']);

  const second = spend(1000);
  const [, rest] = books.get(cashAdvances);
  Object.assign(rest ?? {}, { status: 'applied', expense_report_id: second.id });
  // The category for other costs may be renamed. Without it, the advance isn't used either.
  const others = categoryByText(books, 'Other Expenses') as Category;
  Object.assign(others, { name: 'Sundries', is_asset_khat: true });
  expect(() => postReport(books, second, 1)).toThrow('no category');
  others.is_asset_khat = false;
  postReport(books, second, 1);
  const bill = billOf(books, second.vendor_bill_id as number);
  expect(owed(company, bill.id)).toBe(taka(170.75));
  expect(pay(company, bill.id, taka(170.75)).applications[0]?.withholding).toBe(0);
  expect([company.balance('1100'), company.balance('1400')]).toEqual(['494829.2500', '0.0000']);

  issueAdvance(books, { party_id: employee, issue_date: DAY, amount: taka(300) }, bank);
  const third = spend(100);
  Object.assign(books.get(cashAdvances).at(-1) ?? {}, { status: 'applied', expense_report_id: third.id });
  postReport(books, third, 1);
  const left = books.get(cashAdvances).at(-1);
  if (left) voidAdvance(books, left, 1);
  expect([advances().at(-1), company.balance('1100')]).toEqual(['200.0000 void', '494729.2500']);
});

test('a year’s revenue is recognized in twelve equal parts, once the fiscal years exist', () => {
  const { books } = newBooks();
  const { id: party_id } = addParty(books, { name: 'Agora', roles: ['customer'] });
  const sell = (recognition_start: string, recognition_end: string) => {
    const invoice = addInvoice(books, {
      party_id,
      invoice_date: DAY,
      recognition_method: 'straight_line',
      recognition_start,
      recognition_end,
      lines: [{ description: 'Honey', qty: 1000, unit_price: taka(100_000), tax_code_id: null }],
    });
    postWithCreditCheck(books, invoice, 1);
  };
  expect(() => sell('2026-07-01', '2027-06-30')).toThrow('have to be added first');
  expect(books.get(journal).entries).toHaveLength(1);
  addFiscalYear(books, 2027, 1);
  sell('2026-07-01', '2027-06-30');
  const parts = books.get(revenueSchedules).map(({ amount }) => moneyText(amount));
  expect([parts.length, parts[0], parts.at(-1)]).toEqual([12, '8333.3300', '8333.3700']);

  // Revenue that wasn't recognized before a month was closed is recognized with the next one.
  const [july, august] = periodsOf(books).slice(6) as [Period, Period];
  july.status = 'closed';
  expect([august, august].map(({ id }) => recognizeRevenue(books, id))).toEqual([2, 0]);
});

test('posting into a closed month fails without creating a payment run, a bill or a number', () => {
  const company = newBooks();
  const { books, vendor, employee } = company;
  const line = { description: 'Jars', qty: 1000, unit_price: taka(500), tax_code_id: null };
  const bill = addBill(books, { party_id: vendor, bill_date: '2026-06-30', lines: [line] });
  postBill(books, bill);
  const late = addBill(books, { party_id: vendor, bill_date: DAY, lines: [line] });
  const report = addReport(books, { party_id: employee, report_date: DAY, memo: null });
  const spent = { merchant: null, description: null, expense_date: DAY, category_code: 'TRAVEL' };
  addExpense(books, report, { ...spent, amount: taka(200) });
  report.status = 'approved';

  const paid = {
    party_id: vendor,
    receipt_date: DAY,
    total: taka(5),
    applications: [],
    account_id: company.bank,
  };
  const month = periodsOf(books).find(({ starts_on }) => starts_on === '2026-07-01') as Period;
  month.status = 'closed';
  for (const refused of [
    () => pay(company, bill.id, taka(500)),
    () => postReport(books, report, 1),
    () => postBill(books, late),
    () => postReceipt(books, paid),
  ]) {
    expect(refused).toThrow('closed');
  }
  expect([books.get(paymentRuns), books.get(bills)]).toEqual([[], [bill, late]]);
  month.status = 'open';
  postBill(books, late);
  expect([late.doc_no, postReceipt(books, paid).doc_no]).toEqual(['BILL-0002', 'RC-0001']);
});

test('a voided bill still counts as owed on the days before', () => {
  const { books, vendor } = newBooks();
  const yesterday = addDays(today(), -1);
  const line = { description: 'Jars', qty: 1000, unit_price: taka(500), tax_code_id: null };
  const bill = addBill(books, { party_id: vendor, bill_date: yesterday, lines: [line] });
  postBill(books, bill);
  voidBill(books, bill, 1);
  const owed = (day: string) => sum(payables(books, day).map(({ amount }) => amount));
  expect([owed(yesterday), owed(today())]).toEqual([taka(500), 0]);
});

test('each tax is posted to the account of its tax code', () => {
  const { books, vendor, balance } = newBooks();
  const { id: dutyAccount } = addAccount(books, {
    code: '2105',
    name: 'Supplementary Duty',
    acct_type: 'liability',
  });
  const [vat, duty] = books.get(taxCodes);
  Object.assign(duty as TaxCode, { output_account_id: dutyAccount, input_account_id: null });
  const lines = [vat, duty].map((code) => {
    return { description: 'Honey', qty: 1000, unit_price: taka(100), tax_code_id: code?.id ?? null };
  });
  createInvoice(books, { party_id: vendor, invoice_date: DAY, lines }, 1);
  postBill(books, addBill(books, { party_id: vendor, bill_date: DAY, lines }));
  expect(['2100', '2105', '1350'].map(balance)).toEqual(['-15.0000', '-5.0000', '20.0000']);
});

test('a fiscal position replaces the usual accounts', () => {
  const { books, vendor, balance } = newBooks();
  const [position] = books.get(fiscalPositions);
  const [standard = 0, packaging = 0] = ['5900', '5600'].map((code) => accountByCode(books, code)?.id);
  position?.account_maps.push({ from_account_id: standard, to_account_id: packaging });
  const line = { description: 'Crates', qty: 1000, unit_price: taka(300), tax_code_id: null };
  for (const fiscal_position_id of [position?.id ?? 0, null]) {
    postBill(books, addBill(books, { party_id: vendor, bill_date: DAY, fiscal_position_id, lines: [line] }));
  }
  expect(['5600', '5900'].map(balance)).toEqual(['300.0000', '300.0000']);
  expect(resultsByCategory(books, {}).map(({ amount }) => moneyText(amount))).toEqual([
    '300.0000',
    '300.0000',
  ]);
});

test('voiding a bill clears all balances, even if its asset has been disposed of', () => {
  const { books, vendor, balance } = newBooks();
  const line = { description: 'Scale', qty: 1000, unit_price: taka(1200), tax_code_id: null };
  const bill = addBill(books, { party_id: vendor, bill_date: DAY, lines: [line] });
  const scale = postBill(books, bill, 1, undefined, {
    name: 'Scale',
    life_months: 12,
    salvage: 0,
    start_on: DAY,
  });
  const disposal = { disposed_at: DAY, proceeds: 0, proceeds_account_id: null };
  disposeAsset(books, scale as Asset, disposal, 1);
  expect(balance('5820')).toBe('1200.0000');
  voidBill(books, bill, 1);
  expect(['1500', '2000', '5820'].map(balance)).toEqual(['0.0000', '0.0000', '0.0000']);
});

test('payment runs of a new company need approval above the amount in its rule', () => {
  const books = new Store().company(2);
  const [rule, ...others] = books.get(approvalRules);
  expect([rule?.doc_type, others]).toEqual(['payment_run', []]);
  const limit = rule?.amount_threshold ?? 0;
  expect([limit, limit + 1].map((amount) => needsApproval(books, 'payment_run', amount))).toEqual([
    false,
    true,
  ]);
});
