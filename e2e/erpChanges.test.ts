import { expect, test, vi } from 'vitest';
import type { LastPress } from '../common/calls/sendOnce';
import type { Change } from '../common/office/calls/defineChange';
import type { Edit } from '../common/office/calls/mergeEdit';
import { monthStart, today } from '../common/values/days';
import type { NewEntry } from '../erp/api/books/entries';
import type { NewBill } from '../erp/api/purchases/bills';
import { faults } from '../services/core/faults';
import { openBooks } from '../services/erp/books';
import { reportOf } from '../services/erp/expenses';
import { tenants } from '../services/erp/tenants';
import { startErpApi } from './startErpApi';

/**
 * If the connection breaks, a new record is created exactly once, and no older one is taken for it. Edits keep what
 * others have changed meanwhile.
 */

const platform = await startErpApi();

/** The next change breaks the connection, before (`cut`) or after (`lost`) the service has processed it. */
const connection = { breaks: null as 'cut' | 'lost' | null, isDown: false };
const realFetch = globalThis.fetch;
vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
  const breaks = request[1]?.method ? connection.breaks : null;
  const answer = connection.isDown || breaks === 'cut' ? null : await realFetch(...request);
  if (breaks) Object.assign(connection, { breaks: null, isDown: true });
  if (!answer || breaks) throw new TypeError('Failed to fetch');
  return answer;
});

const cash = await import('../erp/api/books/entries');
const chart = await import('../erp/api/books/chart');
const items = await import('../erp/api/books/items');
const reports = await import('../erp/api/books/reports');
const currencies = await import('../erp/api/books/currencies');
const parties = await import('../erp/api/parties');
const { billChanges, listBills } = await import('../erp/api/purchases/bills');
const { getInvoice, invoiceChanges, listInvoices } = await import('../erp/api/sales/invoices');
const { listPaymentRuns, paymentRunChanges } = await import('../erp/api/purchases/paymentRuns');
const { listPurchaseOrders, purchaseOrderChanges } = await import('../erp/api/purchases/purchaseOrders');
const { listQuotes, quoteChanges } = await import('../erp/api/sales/quotes');
const { listReceipts, receiptChanges } = await import('../erp/api/sales/receipts');
const expenses = await import('../erp/api/purchases/expenses');
const papers = await import('../erp/api/administration/attachments');
const treasury = await import('../erp/api/treasury/treasury');
const assets = await import('../erp/api/treasury/assets');
const bank = await import('../erp/api/treasury/bank');
const tax = await import('../erp/api/treasury/tax');
const budgets = await import('../erp/api/treasury/budgets');
const projects = await import('../erp/api/books/projects');
const periods = await import('../erp/api/books/periods');
const companies = await import('../erp/api/administration/companies');
const group = await import('../erp/api/books/group');
const industry = await import('../erp/api/administration/industry');
const approvals = await import('../erp/api/administration/approvals');
const support = await import('../erp/api/administration/support');
const users = await import('../erp/api/administration/users');

const day = today();
const allParties = (await parties.listParties()).results;
const idOf = (role: 'customer' | 'vendor' | 'employee') =>
  allParties.find(({ roles }) => roles.includes(role))?.id as number;
const otherCustomer = allParties.findLast(({ roles }) => roles.includes('customer'))?.id as number;
const [customer, vendor, employee] = [idOf('customer'), idOf('vendor'), idOf('employee')];
const accountId = (code: string) =>
  accounts.find((account) => account.code === code || account.name === code)?.id as number;
const accounts = await chart.listAccounts();
const till = accountId('1000');
const wallet = (await bank.listReconcilableAccounts())[0]?.account_id as number;
const stocked = (await reports.getInventoryRecon()).items.filter(
  ({ qty_on_hand }) => Number(qty_on_hand) > 5,
);
const [honey, ghee] = stocked.map(({ item_id }) => item_id) as [number, number];
const expense = (await chart.listCategories()).find(
  ({ kind, active, is_asset_khat }) => kind === 'expense' && active && !is_asset_khat,
);
const entryFields: Pick<NewEntry, 'amount' | 'category_id' | 'party_id' | 'description' | 'splits'> = {
  amount: '77.0700',
  category_id: expense?.id as number,
  party_id: null,
  description: 'Tea',
  splits: [{ account_id: wallet, direction: 'source', amount: '77.0700' }],
};
const entry = (
  await cash.entryChanges.createEntry.run({
    ...entryFields,
    etype: 'expense',
    entry_date: day,
    currency_code: 'BDT',
    description: 'Coffee',
  })
).answer;
const invoiceId = (await listInvoices()).find(({ amount_due }) => Number(amount_due) > 500)?.id as number;
const lines = (description: string, qty = '2') => [
  { description, qty, unit_price: '600', tax_code_id: null },
];
const bill: NewBill = {
  party_id: vendor,
  bill_date: day,
  vendor_invoice_no: null,
  doc_type: 'standard',
  origin_bill_id: null,
  payment_terms_days: null,
  fiscal_position_id: null,
  lines: lines('Cartons'),
};
const { id: owed } = (await billChanges.createBill.run(bill)).answer;
for (const step of [billChanges.submitBill, billChanges.postBill]) await step.run({ id: owed });
const proforma = async () => {
  const content = { party_id: customer, invoice_date: day, memo: '', lines: lines('Fair') };
  const { id } = (await invoiceChanges.createInvoice.run({ ...content, doc_type: 'pro_forma' })).answer;
  await invoiceChanges.issueInvoice.run(id);
  return { id, post: true };
};
const announced = [await proforma(), await proforma()] as const;
const credit = async () => {
  await treasury.treasuryChanges.createCreditLine.run({ ...creditLine, name: 'Drawn' });
  const id = (await treasury.listCreditLines()).find(({ name }) => name === 'Drawn')?.id as number;
  await treasury.treasuryChanges.activateCreditLine.run(id);
  return id;
};
const creditLine = {
  name: 'Overdraft',
  credit_limit: '5000',
  annual_interest_rate: '0.10',
  currency_code: 'BDT',
  cash_account_id: wallet,
  loc_liability_account_id: accountId('Bank Loans'),
  interest_expense_account_id: accountId('Interest Expense'),
  note: '',
};
const creditId = await credit();
const loan = (
  await treasury.treasuryChanges.createTreasuryLoan.run({
    name: 'From a friend',
    direction: 'taken',
    counterparty_party_id: vendor,
    principal: '1000',
    annual_interest_rate: '0.125',
    start_on: day,
    maturity_on: null,
  })
).answer;
const report = (
  await expenses.expenseChanges.createExpenseReport.run({
    party_id: employee,
    report_date: day,
  })
).answer;
const ticket = (
  await support.supportChanges.createTicket.run({
    subject: 'Printer',
    category: 'other',
    priority: 'low',
    description: 'It is silent',
  })
).answer;
const scan = (name: string) => new File(['Cartons 450.00'], name, { type: 'text/plain' });

const readStatement = async () => {
  const file = new File([`Date,Narration,Amount\n${day},Fee,115.00\n`], 'bank.csv');
  return (await bank.bankChanges.previewStatementImport.run({ account_id: wallet, file })).answer.preview_id;
};
const previews = [await readStatement(), await readStatement()] as const;

interface Case {
  change: Change<never, unknown>;
  /** Input of the first press, its correction for the second, and the input of another form later. */
  inputs: [unknown, unknown, unknown];
  list(): Promise<readonly unknown[]>;
}

/** `next` is the second form's input: mostly the same again, unless the service requires a difference. */
const adds = <Input extends object, Answer>(
  name: string,
  change: Change<Input, Answer>,
  list: Case['list'],
  input: NoInfer<Input>,
  corrected?: NoInfer<Partial<Input>>,
  next?: NoInfer<Partial<Input>>,
): [string, Case] => [
  name,
  {
    change: change as unknown as Case['change'],
    inputs: [input, corrected ? { ...input, ...corrected } : input, next ? { ...input, ...next } : input],
    list,
  },
];

const { entryChanges } = cash;
const { treasuryChanges } = treasury;

const additions = [
  adds(
    'a cash entry',
    entryChanges.createEntry,
    async () => (await cash.listEntries({ amount_min: '77.07', amount_max: '77.07' })).results,
    {
      ...entryFields,
      etype: 'expense',
      entry_date: day,
      currency_code: 'BDT',
    },
    { description: 'Tea for two' },
  ),
  adds(
    'an edit of an entry',
    entryChanges.updateEntry,
    async () => (await cash.getEntry(entry.id)).versions,
    { ...entryFields, id: entry.id, current_version: 1, project_id: null, reason: 'Typed wrongly' },
    { reason: 'Mistyped' },
    {
      current_version: 2,
      amount: '78.0700',
      splits: [{ account_id: wallet, direction: 'source', amount: '78.0700' }],
    },
  ),
  adds(
    'a saved filter',
    entryChanges.createSavedFilter,
    () => cash.listSavedFilters('entry_list'),
    { screen: 'entry_list', name: 'Big ones', is_default: false, params: { amount_min: '5000' } },
    { name: 'Large ones' },
    { params: { amount_min: '90000' } },
  ),
  adds(
    'an account',
    chart.chartChanges.createAccount,
    chart.listAccounts,
    { code: '1990', name: 'Till', name_bn: '', acct_type: 'asset', kind: 'cash', currency_code: 'bdt' },
    { name: 'Counter till' },
    { code: '1991' },
  ),
  adds(
    'a category',
    chart.chartChanges.createCategory,
    chart.listCategories,
    { kind: 'expense', parent_id: null, name: 'Wax', name_bn: '', sort_order: 5, is_asset_khat: false },
    { name_bn: 'মোম' },
    { name: 'Honeycomb' },
  ),
  adds(
    'an item',
    items.itemChanges.createItem,
    () => items.listItems(),
    {
      category_id: expense?.id as number,
      name: 'Jar',
      unit: 'pcs',
      low_stock_qty: '5',
      is_inventoriable: true,
    },
    { name: 'Glass jar' },
  ),
  adds(
    'the cost of freight',
    items.itemChanges.createLandedCost,
    () => reports.listPostings(wallet, day, 'landed_cost'),
    {
      cost_amount: '500',
      landed_item_ids: [honey],
      method: 'by_value',
      cost_source_account_id: wallet,
      entry_date: day,
      memo: '',
    },
    { memo: 'Truck' },
    { landed_item_ids: [ghee] },
  ),
  adds(
    'another value of the stock',
    items.itemChanges.createInventoryAdjustment,
    () => reports.listPostings(accountId('Interest Expense'), day, 'inventory_adjustment'),
    {
      item_id: honey,
      adjustment_type: 'cost',
      value_delta: '-100',
      variance_account_id: accountId('Interest Expense'),
      entry_date: day,
      memo: '',
    },
    { memo: 'Broken' },
    { item_id: ghee },
  ),
  adds(
    'a revaluation',
    currencies.currencyChanges.createFxRevaluation,
    () => reports.listPostings(accountId('1120'), day, 'fx_revaluation'),
    {
      account_id: accountId('1120'),
      as_of: day,
      foreign_balance: '2000',
      rate: '122.5',
      gain_loss_account_id: accountId('Interest Expense'),
      memo: '',
    },
    { memo: 'Year end' },
    { rate: '123.5' },
  ),
  adds(
    'a party',
    parties.partyChanges.createParty,
    async () => (await parties.listParties({ q: 'corner' })).results,
    {
      name: 'Corner shop',
      phone: '01711000000',
      email: null,
      tax_id: null,
      payment_terms_days: null,
      credit_limit: '500',
      credit_hold: false,
      roles: ['vendor', 'customer'],
    },
    { name: 'The corner shop' },
  ),
  adds(
    'a vendor’s bank account',
    parties.partyChanges.createPartyBankAccount,
    () => parties.listPartyBankAccounts(vendor),
    {
      partyId: vendor,
      beneficiary_name: 'Rahim',
      bank_name: 'City Bank',
      branch_name: null,
      account_number: '0012',
      routing_number: '225261234',
      is_default: true,
    },
    { branch_name: 'Gulshan' },
  ),
  adds(
    'an invoice',
    invoiceChanges.createInvoice,
    listInvoices,
    {
      party_id: customer,
      invoice_date: day,
      doc_type: 'standard',
      memo: '',
      post: true,
      lines: lines('Jars'),
    },
    { memo: 'Thank you' },
    { lines: lines('Jars', '3') },
  ),
  adds(
    'an invoice from a pro-forma',
    invoiceChanges.convertProforma,
    listInvoices,
    announced[0],
    undefined,
    announced[1],
  ),
  adds(
    'a quote',
    quoteChanges.createQuote,
    listQuotes,
    { party_id: customer, quote_date: day, memo: '', lines: lines('Jars') },
    { memo: 'Until Friday' },
  ),
  adds(
    'a receipt',
    receiptChanges.createReceipt,
    listReceipts,
    {
      party_id: customer,
      receipt_date: day,
      total_amount: '50',
      cash_account_id: null,
      reference: null,
      memo: '',
    },
    { reference: 'bKash 77' },
  ),
  adds(
    'a payment link',
    invoiceChanges.createPaymentLink,
    async () => (await getInvoice(invoiceId)).payment_links,
    { id: invoiceId, wallet: 'bkash', merchant_number: null, amount: '100' },
    { merchant_number: '01711000000' },
    { amount: null },
  ),
  adds(
    'a vendor’s bill',
    billChanges.createBill,
    listBills,
    bill,
    { vendor_invoice_no: 'V-7' },
    { lines: lines('Tape') },
  ),
  adds('a scanned bill', billChanges.uploadBillOcrDraft, listBills, scan('bill.txt')),
  adds(
    'a purchase order',
    purchaseOrderChanges.createPurchaseOrder,
    listPurchaseOrders,
    { party_id: vendor, po_date: day, expense_category_code: null, confirm: false, lines: lines('Jars') },
    { confirm: true },
  ),
  adds(
    'a payment run',
    paymentRunChanges.createPaymentRun,
    listPaymentRuns,
    {
      run_date: day,
      cash_account_id: wallet,
      payment_method: 'beftn',
      apply_withholding: false,
      applications: [{ bill_id: owed, amount: '5' }],
    },
    { memo: 'Part of it' },
  ),
  adds(
    'an expense report',
    expenses.expenseChanges.createExpenseReport,
    () => expenses.listExpenseReports(),
    { party_id: employee, report_date: day },
    { memo: 'Lunch' },
  ),
  adds(
    'a scanned receipt',
    expenses.expenseChanges.uploadExpenseReceiptOcr,
    async () => (await expenses.getExpenseReport(report.id)).lines,
    { party_id: employee, report_id: report.id, file: scan('lunch.txt') },
  ),
  adds(
    'a cash advance',
    expenses.expenseChanges.createCashAdvance,
    expenses.listCashAdvances,
    { party_id: employee, issue_date: day, amount: '30', cash_account_id: wallet },
    { memo: 'Fair' },
  ),
  adds(
    'an attachment',
    papers.attachmentChanges.uploadAttachment,
    () => papers.listAttachments({ entity_type: 'manual' }),
    { entity_type: 'manual', entity_id: 7, file: scan('lease.txt') },
  ),
  adds(
    'a loan',
    treasuryChanges.createTreasuryLoan,
    () => treasury.listTreasuryLoans(),
    {
      name: 'Van',
      direction: 'taken',
      counterparty_party_id: vendor,
      principal: '1000',
      annual_interest_rate: '0.125',
      start_on: day,
      maturity_on: null,
    },
    { note: 'Old one' },
  ),
  adds(
    'a repayment',
    treasuryChanges.repayTreasuryLoan,
    () => reports.listPostings(wallet, day, 'treasury_loan'),
    { id: loan.id, amount: '20', payment_account_id: wallet, transaction_date: day },
    { memo: 'December' },
  ),
  adds('a line of credit', treasuryChanges.createCreditLine, () => treasury.listCreditLines(), creditLine, {
    note: 'For winter',
  }),
  adds(
    'a draw on a credit line',
    treasuryChanges.drawCreditLine,
    () => treasury.listCreditLineTransactions(creditId),
    { id: creditId, amount: '100', transaction_date: day, memo: '' },
    { memo: 'Jars' },
  ),
  adds(
    'an asset',
    assets.assetChanges.createAsset,
    () => assets.listAssets(),
    {
      description: 'Scale',
      cost: '1200',
      useful_life: 12,
      start_date: day,
      offset_account_id: wallet,
      category_id: null,
    },
    { description: 'Counter scale' },
  ),
  adds(
    'a lease',
    assets.leaseChanges.createLease,
    () => assets.listLeases(),
    {
      name: 'Freezer',
      monthly_payment: '500',
      term_months: 12,
      annual_discount_rate: '0.1',
      start_on: monthStart(day),
      end_on: null,
      note: '',
    },
    { note: 'Shop' },
  ),
  adds(
    'a bank rule',
    bank.bankChanges.createBankRule,
    bank.listBankRules,
    { name: 'SMS', pattern: 'sms', suggest_account_id: till },
    { name: 'SMS fees' },
  ),
  adds(
    'a bank statement',
    bank.bankChanges.commitStatementImport,
    () => bank.listBankStatements(wallet),
    { preview_id: previews[0], account_id: wallet, file_name: 'bank.csv', line_count: 1 },
    undefined,
    { preview_id: previews[1] },
  ),
  adds(
    'a withholding certificate',
    tax.taxChanges.createWithholdingCertificate,
    tax.listWithholdingCertificates,
    {
      cert_type: 'vds',
      cert_no: 'V-1',
      cert_date: day,
      party_id: vendor,
      tax_code_id: null,
      base_amount: '1000',
      rate: '0.05',
      source_type: 'manual',
      source_id: 0,
      memo: '',
    },
    { memo: 'December' },
    { cert_no: 'V-2' },
  ),
  adds(
    'a tax code',
    tax.taxChanges.createTaxCode,
    tax.listTaxCodes,
    {
      code: 'VAT7',
      name: 'VAT',
      tax_type: 'vat',
      rate: '0.07',
      price_includes_tax: false,
      classification: 'standard',
      valid_from: null,
      valid_to: null,
      output_account_id: null,
      input_account_id: null,
    },
    { name: 'VAT 7 %' },
    { code: 'VAT8' },
  ),
  adds(
    'a fiscal position',
    tax.taxChanges.saveFiscalPosition,
    tax.listFiscalPositions,
    { code: 'EPZ', name: 'Zone', region_tag: null, remaps: [], account_remaps: [] },
    { name: 'Export zone' },
    { code: 'SEZ' },
  ),
  adds(
    'a cost center',
    budgets.costCenterChanges.createCostCenter,
    budgets.listCostCenters,
    { code: 'KHL', name: 'Khulna', active: true },
    { note: 'New' },
    { code: 'SYL' },
  ),
  adds(
    'a project',
    projects.projectChanges.createProject,
    () => projects.listProjects(),
    { name: 'Fair', estimated_total_cost: '500', contract_value: null },
    { note: 'Winter' },
  ),
  adds(
    'an allocation rule',
    projects.projectChanges.createAllocRule,
    () => projects.listAllocRules(),
    { name: 'Halves', method: 'ratio', ratios: { 1: '50.0000', 2: '50.0000' } },
    { name: 'In halves' },
  ),
  adds(
    'a branch',
    companies.companyChanges.createBranch,
    () => companies.listBranches(1),
    { companyId: 1, name: 'Khulna', code: 'KHL' },
    { name: 'Khulna shop' },
  ),
  adds(
    'a company',
    companies.companyChanges.createCompany,
    () => companies.listCompanies(),
    { name: 'Honey Export', base_currency: 'BDT', timezone: 'Asia/Dhaka' },
    { timezone: 'Asia/Dubai' },
    { name: 'Honey Import' },
  ),
  adds(
    'a group',
    group.groupChanges.createConsolidationGroup,
    group.listConsolidationGroups,
    { name: 'All', company_id: 1, child_company_ids: [2] },
    { name: 'All of us' },
  ),
  adds(
    'a netting run',
    group.groupChanges.createNettingRun,
    () => group.listNettingRuns(1),
    { relation_id: 1, as_of: day },
    { as_of: monthStart(day) },
  ),
  adds(
    'a till closing',
    industry.industryChanges.createPosClosing,
    industry.listPosClosings,
    {
      business_date: day,
      currency_code: 'BDT',
      sales_total: '300',
      tender_cash: '300',
      tender_card: '0',
      tender_mobile: '0',
      tender_other: '0',
      memo: null,
    },
    { memo: 'Late' },
  ),
  adds(
    'an approval rule',
    approvals.approvalChanges.createApprovalRule,
    approvals.listApprovalRules,
    { doc_type: 'expense_report', amount_threshold: '70000', active: true },
    { amount_threshold: '75000' },
  ),
  adds(
    'a report layout',
    reports.reportChanges.createReportLayout,
    reports.listReportLayouts,
    {
      name: 'Mine',
      statement_type: 'custom',
      rows: [{ seq: 1, row_type: 'header', ref_id: null, caption: 'Sales' }],
    },
    { name: 'My own' },
  ),
  adds(
    'a fiscal year',
    periods.periodChanges.createFiscalYear,
    periods.listFiscalYears,
    { start_year: 2031, start_month: 1 },
    { label: 'The thirties' },
    { start_year: 2032 },
  ),
  adds(
    'a support message',
    support.supportChanges.sendMessage,
    () => support.supportQueries.messages(ticket.id, 'owner').queryFn?.({} as never) as Promise<unknown[]>,
    { id: ticket.id, reader: 'owner', body: 'Hello?' },
  ),
];

const press = ({ change }: Pick<Case, 'change'>, input: unknown, lastPress: LastPress = {}) =>
  change.run(input as never, { lastPress });
/** Presses while the connection breaks, then restores it. */
async function pressWithoutResponse(
  breaks: 'cut' | 'lost',
  one: Pick<Case, 'change'>,
  input: unknown,
  lastPress: LastPress,
) {
  connection.breaks = breaks;
  await expect(press(one, input, lastPress)).rejects.toThrow('Failed to fetch');
  connection.isDown = false;
}

test.each(additions)('%s is added exactly once when a request is retried', async (_, one) => {
  const { inputs, list } = one;
  const before = (await list()).length;
  const [input, corrected, next] = inputs;
  for (const [breaks, second, expected] of [
    ['lost', corrected, before + 1],
    ['cut', next, before + 2],
  ] as const) {
    const lastPress: LastPress = {};
    await pressWithoutResponse(breaks, one, breaks === 'lost' ? input : second, lastPress);
    await press(one, second, lastPress);
    expect(await list()).toHaveLength(expected);
  }
});

test.each(
  additions.filter(([name]) =>
    ['the cost of freight', 'another value of the stock', 'a revaluation', 'a repayment'].includes(name),
  ),
)('%s can be added by a user who may not read the ledger', async (_, one) => {
  const { inputs, list } = one;
  const before = (await list()).length;
  const body = { error: { message: 'The report.view permission is required.' } };
  const ledger = { path: '/erp/api/reports/general-ledger', method: 'GET', status: 403, body } as const;
  platform.store.get(faults).add({ ...ledger, times: 9 });
  await press(one, inputs[0]);
  platform.store.get(faults).clear();
  expect(await list()).toHaveLength(before + 1);
});

const quote = { party_id: customer, quote_date: day, memo: '', lines: lines('Honey') };
const spent = (amount: string) => ({
  party_id: employee,
  report_date: day,
  lines: [
    { amount, merchant: null, description: null, expense_date: day, category_code: 'EMPLOYEE_EXPENSE' },
  ],
});

test.each([
  adds('quote', quoteChanges.createQuote, listQuotes, quote, { lines: lines('Honey', '9') }),
  adds(
    'expense report',
    expenses.expenseChanges.createExpenseReport,
    () => expenses.listExpenseReports(),
    spent('90'),
    spent('70'),
  ),
  adds(
    'invoice',
    invoiceChanges.createInvoice,
    listInvoices,
    { party_id: customer, invoice_date: day, doc_type: 'standard', memo: '', lines: lines('Candles') },
    { party_id: otherCustomer },
  ),
])('a failed %s can be retried after a colleague has added a similar one', async (_, one) => {
  const [mine, theirs] = one.inputs;
  const before = (await one.list()).length;
  const lastPress: LastPress = {};
  await pressWithoutResponse('cut', one, mine, lastPress);
  await press(one, theirs);
  await press(one, mine, lastPress);
  expect(await one.list()).toHaveLength(before + 2);
});

const race = <Input>(
  name: string,
  change: Change<Input, unknown>,
  start: () => Promise<[mine: NoInfer<Input>, theirs: () => Promise<unknown>]>,
) => [name, { change: change as unknown as Case['change'], start }] as const;

type Decision = Change<{ id: number; comment: string }, unknown>;
const decisions = (name: string, approve: Decision, reject: Decision, make: () => Promise<{ id: number }>) =>
  [
    [`the approval of ${name}`, approve, reject] as const,
    [`the rejection of ${name}`, reject, approve] as const,
  ].map(([what, own, other]) =>
    race(what, own, async () => {
      const decision = { id: (await make()).id, comment: 'Seen' };
      return [decision, () => other.run(decision)];
    }),
  );

const { expenseChanges } = expenses;
const books = openBooks(platform.store.get(tenants)[0]?.store as never, 1);
const pay = async (bill_id: number, amount: string) =>
  (
    await paymentRunChanges.createPaymentRun.run({
      run_date: day,
      cash_account_id: wallet,
      payment_method: 'beftn',
      apply_withholding: false,
      applications: [{ bill_id, amount }],
    })
  ).answer;
const madeBill = async (qty?: string) => {
  const { id } = (await billChanges.createBill.run({ ...bill, lines: lines('Van', qty) })).answer;
  return { id };
};
await approvals.approvalChanges.createApprovalRule.run({
  doc_type: 'expense_report',
  amount_threshold: '50000',
  active: true,
});

test.each([
  ...decisions('a payment', paymentRunChanges.approvePaymentRun, paymentRunChanges.rejectPaymentRun, () =>
    pay(owed, '200000'),
  ),
  ...decisions('a bill', billChanges.approveBill, billChanges.rejectBill, async () => {
    const big = await madeBill('500');
    await billChanges.submitBill.run(big);
    return big;
  }),
  ...decisions(
    'an expense report',
    expenseChanges.approveExpenseReport,
    expenseChanges.rejectExpenseReport,
    async () => {
      const { id } = (await expenseChanges.createExpenseReport.run(spent('90000'))).answer;
      await expenseChanges.submitExpenseReport.run({ id });
      // As if submitted by a colleague, since one's own reports can't be approved.
      delete reportOf(books, id).submitted_by;
      return { id };
    },
  ),
  race('the edit of an entry', entryChanges.updateEntry, async () => {
    const { id } = (
      await entryChanges.createEntry.run({
        ...entryFields,
        etype: 'expense',
        entry_date: day,
        currency_code: 'BDT',
        description: 'Sugar',
      })
    ).answer;
    const edit = (amount: string) => ({
      ...entryFields,
      id,
      current_version: 1,
      project_id: null,
      amount,
      splits: [{ account_id: wallet, direction: 'source' as const, amount }],
      reason: 'Wrong amount',
    });
    return [edit('70.0000'), () => entryChanges.updateEntry.run(edit('7.0000'))];
  }),
  race('the use of advances', expenseChanges.applyAdvancesToReport, async () => {
    const { id } = (await expenseChanges.createExpenseReport.run(spent('90'))).answer;
    for (const amount of ['11', '12'])
      await expenseChanges.createCashAdvance.run({
        party_id: employee,
        issue_date: day,
        amount,
        cash_account_id: wallet,
      });
    const advance_ids = (await expenses.listCashAdvances()).slice(0, 2).map((advance) => advance.id);
    const some = { id, advance_ids: advance_ids.slice(1) };
    return [{ id, advance_ids }, () => expenseChanges.applyAdvancesToReport.run(some)];
  }),
])('a retry of %s fails when a colleague has decided otherwise', async (_, { change, start }) => {
  const [mine, theirs] = await start();
  const lastPress: LastPress = {};
  await pressWithoutResponse('cut', { change }, mine, lastPress);
  await theirs();
  await expect(press({ change }, mine, lastPress)).rejects.toThrow();

  const [own] = await start();
  await pressWithoutResponse('lost', { change }, own, {});
  await press({ change }, own);
});

test('a payment run is posted only once, and not if its bills have been paid in the meantime', async () => {
  const { id: bill_id } = await madeBill('400');
  for (const step of [billChanges.submitBill, billChanges.approveBill, billChanges.postBill])
    await step.run({ id: bill_id });
  const { id: posted } = await pay(bill_id, '110000');
  await paymentRunChanges.approvePaymentRun.run({ id: posted });
  const post = () => paymentRunChanges.postPaymentRun.run({ id: posted });
  await post();
  // As if a colleague had posted it first.
  expect((await post()).answer).toMatchObject({ status: 'posted' });

  const { id } = await pay(bill_id, '120000');
  await paymentRunChanges.approvePaymentRun.run({ id });
  await pay(bill_id, '90000');
  await expect(paymentRunChanges.postPaymentRun.run({ id })).rejects.toMatchObject({ code: 'paid' });
  expect((await listPaymentRuns()).find((run) => run.id === id)?.status).toBe('approved');
});

const madeInvoice = async (doc_type: 'standard' | 'pro_forma') => {
  const content = { party_id: customer, invoice_date: day, memo: '', lines: lines('Van') };
  return (await invoiceChanges.createInvoice.run({ ...content, doc_type })).answer.id;
};
const newest = async (list: Promise<readonly { id: number }[]>) =>
  Math.max(...(await list).map(({ id }) => id));

/** Steps of one record in order, each with its response lost. */
const steps = <Input>(name: string, make: () => Promise<Input>, ...changes: Change<Input, unknown>[]) =>
  [name, { make, changes: changes as unknown as Case['change'][] }] as const;

test.each([
  steps('a bill', () => madeBill(), billChanges.submitBill, billChanges.postBill, billChanges.voidBill),
  steps(
    'an expense report',
    async () => ({ id: (await expenseChanges.createExpenseReport.run(spent('95'))).answer.id }),
    expenseChanges.submitExpenseReport,
    expenseChanges.postExpenseReport,
    expenseChanges.voidExpenseReport,
  ),
  steps('an invoice', () => madeInvoice('standard'), invoiceChanges.postInvoice, invoiceChanges.voidInvoice),
  steps('a pro-forma', () => madeInvoice('pro_forma'), invoiceChanges.issueInvoice),
  steps(
    'a lease',
    async () => {
      const terms = { monthly_payment: '500', term_months: 12, annual_discount_rate: '0.1' };
      const start_on = monthStart(day);
      await assets.leaseChanges.createLease.run({
        ...terms,
        name: 'Shelf',
        start_on,
        end_on: null,
        note: '',
      });
      return newest(assets.listLeases());
    },
    assets.leaseChanges.commenceLease,
    assets.leaseChanges.terminateLease,
  ),
  steps(
    'a line of credit',
    async () => {
      await treasuryChanges.createCreditLine.run({ ...creditLine, name: 'Spare' });
      return newest(treasury.listCreditLines());
    },
    treasuryChanges.activateCreditLine,
    treasuryChanges.closeCreditLine,
  ),
  steps(
    'a netting run',
    async () => {
      await group.groupChanges.createNettingRun.run({ relation_id: 1, as_of: day });
      return newest(group.listNettingRuns());
    },
    group.groupChanges.postNettingRun,
    group.groupChanges.stornoNettingRun,
  ),
])('a step of %s can be retried after a lost response', async (_, { make, changes }) => {
  const input = await make();
  for (const change of changes) {
    await pressWithoutResponse('lost', { change }, input, {});
    await press({ change }, input);
  }
});

const only = <Row extends object, Name extends keyof Row>(row: Row | undefined, ...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, row?.[name]])) as Pick<Row, Name>;
const first = async <Row>(list: Promise<readonly Row[]>) => (await list)[0] as Row;

interface EditCase<Fields = object> {
  change: Change<Edit<Fields>, unknown>;
  read(): Promise<Fields>;
  theirs: Partial<Fields>;
  mine: Partial<Fields>;
}
const edits = <Fields>(name: string, id: number, edit: EditCase<Fields>) =>
  [name, id, edit as unknown as EditCase] as const;

const asset = await first(assets.listAssets('active'));
const project = await first(projects.listProjects());
const rule = await first(approvals.listApprovalRules());

test.each([
  edits('an asset', asset.id, {
    change: assets.assetChanges.updateAsset,
    read: async () => only(await assets.getAsset(asset.id), 'name', 'salvage', 'life_months', 'start_on'),
    theirs: { life_months: 77 },
    mine: { name: 'Van' },
  }),
  edits('a project', project.id, {
    change: projects.projectChanges.updateProject,
    read: async () =>
      only(
        (await projects.listProjects()).find(({ id }) => id === project.id),
        ...(['name', 'note', 'status', 'estimated_total_cost', 'contract_value'] as const),
      ),
    theirs: { contract_value: '900.0000' },
    mine: { note: 'Winter' },
  }),
  edits('an approval rule', rule.id, {
    change: approvals.approvalChanges.updateApprovalRule,
    read: async () =>
      only(
        (await approvals.listApprovalRules()).find(({ id }) => id === rule.id),
        'amount_threshold',
        'active',
      ),
    theirs: { active: false },
    mine: { amount_threshold: '900.0000' },
  }),
  edits('a party', customer, {
    change: parties.partyChanges.updateParty,
    read: async () => only(await parties.getParty(customer), 'name', 'phone', 'credit_hold'),
    theirs: { phone: '01911000001' },
    mine: { name: 'Corner Bakery' },
  }),
  edits('an item', honey, {
    change: items.itemChanges.updateItem,
    read: async () =>
      only(
        (await items.listItems({ include_inactive: true })).find(({ id }) => id === honey),
        ...(['name', 'unit', 'low_stock_qty', 'is_inventoriable', 'active'] as const),
      ),
    theirs: { unit: 'tin' },
    mine: { name: 'Forest honey' },
  }),
  edits('a category', entryFields.category_id as number, {
    change: chart.chartChanges.updateCategory,
    read: async () =>
      only(
        (await chart.listCategories()).find(({ id }) => id === entryFields.category_id),
        ...(['name', 'sort_order', 'active'] as const),
      ),
    theirs: { sort_order: 7 },
    mine: { name: 'Wrapping' },
  }),
  edits('a company', 1, {
    change: companies.companyChanges.updateCompany,
    read: async () => only(await companies.getCompany(1), 'mobile', 'address'),
    theirs: { mobile: '01911000002' },
    mine: { address: 'Khulna' },
  }),
  edits('a company’s settings', 1, {
    change: companies.companyChanges.updateSettings,
    read: async () => only((await companies.getCompany(1)).settings, 'bkash_number', 'ar_credit_check'),
    theirs: { bkash_number: '01911000003' },
    mine: { ar_credit_check: 'block' },
  }),
  edits('a user', 3, {
    change: users.userChanges.updateUser,
    read: async () =>
      only(
        (await users.listUsers()).find(({ id }) => id === 3),
        'full_name',
        'email',
        'phone',
      ),
    theirs: { phone: '01911000004' },
    mine: { full_name: 'Mitu' },
  }),
])('editing %s keeps changes made by others', async (_, id, { change, read, theirs, mine }) => {
  const opened = await read();
  const save = (changes: object) => change.run({ id, opened, edited: { ...opened, ...changes } });
  await save(theirs);
  await save(mine);
  expect(await read()).toEqual({ ...opened, ...theirs, ...mine });
  const unseen = Object.fromEntries(Object.keys(theirs).map((field) => [field, null]));
  await expect(save(unseen)).rejects.toMatchObject({ code: 'changed_meanwhile' });
});

test('correcting an edit after a lost response doesn’t report a conflict with another user', async () => {
  const opened = only(await companies.getCompany(1), 'mobile', 'address');
  const change = companies.companyChanges.updateCompany as unknown as Case['change'];
  const edit = (mobile: string) => ({ id: 1, opened, edited: { ...opened, mobile } });
  const lastPress: LastPress = {};
  await pressWithoutResponse('lost', { change }, edit('01911000005'), lastPress);
  await press({ change }, edit('01911000006'), lastPress);
  expect((await companies.getCompany(1)).mobile).toBe('01911000006');
});

test('a name saved with a trailing space can be edited by a form that trims it', async () => {
  const { id, name, note, status, estimated_total_cost, contract_value } = await first(
    projects.listProjects(),
  );
  const rename = (from: string, to: string) => {
    const others = { note, status, estimated_total_cost, contract_value };
    const edit = { opened: { ...others, name: from }, edited: { ...others, name: to } };
    return projects.projectChanges.updateProject.run({ id, ...edit });
  };
  await rename(name, 'Roof ');
  await rename('Roof', 'Floor');
  expect((await projects.listProjects()).find((one) => one.id === id)?.name).toBe('Floor');
});
