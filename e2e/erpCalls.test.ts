import { expect, test } from 'vitest';
import type { Change } from '../common/office/calls/defineChange';
import { addDays, monthEnd, monthStart, today } from '../common/values/days';
import { startErpApi } from './startErpApi';

/**
 * The services refuse paths, parameters and fields that their contract doesn't contain. This runs the ERP's API
 * functions against them, including those that no page uses yet.
 */

await startErpApi();

const range = { date_from: '2026-01-01', date_to: '2026-12-31' };
const [day, period] = [range.date_to, 20];

/** The queries of each area, with all their parameters. */
const read = {
  'cash book': async () => {
    const { entryQueries, ENTRY_LIST_SCREEN } = await import('../erp/api/books/entries');
    const { cashQueries } = await import('../erp/api/books/cash');
    return [
      entryQueries.list({}),
      entryQueries.list({
        ...range,
        limit: 25,
        etype: 'expense',
        include: 'splits',
        category_id: 1,
        amount_min: '1.5',
        amount_max: '900000',
        party_id: 1,
        on_behalf_kind: 'party',
        on_behalf_party_id: 1,
        q: 'মধু & more',
      }),
      entryQueries.detail(1),
      entryQueries.savedFilters(ENTRY_LIST_SCREEN),
      entryQueries.savedFilters(''),
      entryQueries.suggestedCategory(1, 'expense'),
      entryQueries.suggestedCategory(1, 'transfer'),
      cashQueries.openLoans(),
      cashQueries.notices(),
    ];
  },
  'chart, items and parties': async () => {
    const [{ chartQueries }, { itemQueries }, { partyQueries }] = await Promise.all([
      import('../erp/api/books/chart'),
      import('../erp/api/books/items'),
      import('../erp/api/parties'),
    ]);
    return [
      chartQueries.accounts(),
      chartQueries.categories(),
      itemQueries.list(),
      itemQueries.list({ category_id: 1, include_inactive: true }),
      partyQueries.list(),
      partyQueries.list({ q: 'ab', archived: true }),
      partyQueries.detail(1),
      partyQueries.bankAccounts(1),
      partyQueries.wallet(1),
      partyQueries.history(1, { view: 'entrant', ...range }),
    ];
  },
  reports: async () => {
    const { reportQueries: reports } = await import('../erp/api/books/reports');
    return [
      reports.trialBalance(range),
      reports.generalLedger(1, range),
      reports.profitAndLoss(range, 1),
      reports.projectPnl(1, range),
      reports.compareProjects(range, [1, 2]),
      reports.compareProjects(),
      reports.cashBook({ date_from: '2026-12-01' }),
      reports.balanceSheet(day),
      reports.partyStatement(1, range),
      reports.items({ item_id: 1, category_id: 1, month: 3, year: 2026, ...range }),
      reports.inventoryRecon(day),
      reports.layouts(),
      reports.cfoDashboard(day),
      reports.cfoDashboard(),
      reports.partyDashboard(1, { ...range, category_id: 1, etype: 'income' }),
    ];
  },
  'sales on account': async () => {
    const [
      { invoiceQueries },
      { quoteQueries },
      { receiptQueries },
      { agingQueries },
      { collectingQueries },
      { einvoiceQueries },
      { revenueQueries },
      { settlementQueries },
    ] = await Promise.all([
      import('../erp/api/sales/invoices'),
      import('../erp/api/sales/quotes'),
      import('../erp/api/sales/receipts'),
      import('../erp/api/sales/aging'),
      import('../erp/api/sales/collecting'),
      import('../erp/api/sales/einvoices'),
      import('../erp/api/sales/revenue'),
      import('../erp/api/sales/settlements'),
    ]);
    return [
      invoiceQueries.list(),
      invoiceQueries.detail(1),
      quoteQueries.list(),
      receiptQueries.list(),
      agingQueries.receivables(day),
      collectingQueries.statement(1, range),
      collectingQueries.dunning(day),
      collectingQueries.reminderRules(),
      einvoiceQueries.list(),
      revenueQueries.schedules({ invoice_id: 1, status: 'open' }),
      settlementQueries.list(),
      settlementQueries.list(1),
    ];
  },
  'purchases on account': async () => {
    const [
      { billQueries },
      { purchaseOrderQueries },
      { paymentRunQueries },
      { agingQueries },
      { expenseQueries },
      { attachmentQueries },
    ] = await Promise.all([
      import('../erp/api/purchases/bills'),
      import('../erp/api/purchases/purchaseOrders'),
      import('../erp/api/purchases/paymentRuns'),
      import('../erp/api/sales/aging'),
      import('../erp/api/purchases/expenses'),
      import('../erp/api/administration/attachments'),
    ]);
    return [
      billQueries.list(),
      billQueries.detail(1),
      purchaseOrderQueries.list(),
      agingQueries.payables(day),
      paymentRunQueries.proposals({ due_before: day, party_id: 1, include_held: true }),
      paymentRunQueries.proposals(),
      paymentRunQueries.list(),
      expenseQueries.reports('pending_approval'),
      expenseQueries.report(1),
      expenseQueries.advances(),
      attachmentQueries.list({ entity_type: 'vendor_bill', entity_id: 1 }),
    ];
  },
  'projects, periods and currencies': async () => {
    const [{ projectQueries }, { periodQueries }, { currencyQueries }] = await Promise.all([
      import('../erp/api/books/projects'),
      import('../erp/api/books/periods'),
      import('../erp/api/books/currencies'),
    ]);
    return [
      projectQueries.list('active'),
      projectQueries.progress(1, range),
      projectQueries.progress(1),
      projectQueries.allocationRules(false),
      periodQueries.years(),
      periodQueries.periods(1),
      periodQueries.periods(),
      periodQueries.closeTemplate(),
      currencyQueries.all(),
      currencyQueries.rates({ base_code: 'USD', quote_code: 'BDT', rate_type: 'spot', ...range }),
    ];
  },
  'companies and people': async () => {
    const [{ companyQueries }, { groupQueries }, { userQueries }, { gatewayQueries }] = await Promise.all([
      import('../erp/api/administration/companies'),
      import('../erp/api/books/group'),
      import('../erp/api/administration/users'),
      import('../erp/api/administration/gateway'),
    ]);
    return [
      companyQueries.active(),
      companyQueries.all(),
      companyQueries.detail(1),
      companyQueries.logo(2),
      companyQueries.branches(1, false),
      groupQueries.relations(false),
      groupQueries.net(1),
      groupQueries.nettingRuns(1),
      groupQueries.groups(),
      groupQueries.trialBalance(1, { ...range, period_id: 0 }),
      groupQueries.pnl(1, range),
      userQueries.list(),
      userQueries.search('an'),
      userQueries.roles(),
      userQueries.categoryLocks(2),
      userQueries.projectLocks(2),
      gatewayQueries.me(),
      gatewayQueries.sessions(),
      gatewayQueries.twoFactor(),
      gatewayQueries.myFunctions(),
    ];
  },
  'bank, loans and tax': async () => {
    const [{ bankQueries }, { treasuryQueries }, { taxQueries }] = await Promise.all([
      import('../erp/api/treasury/bank'),
      import('../erp/api/treasury/treasury'),
      import('../erp/api/treasury/tax'),
    ]);
    const account = 2;
    return [
      bankQueries.accounts(),
      bankQueries.statements(account),
      bankQueries.workspace(account, { status: 'unmatched', import_id: 1 }),
      bankQueries.unmatchedJournalLines(account),
      bankQueries.aging(account, { as_of: day, import_id: 1 }),
      bankQueries.rules(),
      treasuryQueries.loans('active'),
      treasuryQueries.loan(1),
      treasuryQueries.creditLines(true),
      treasuryQueries.creditLine(1),
      treasuryQueries.creditLineTransactions(1),
      taxQueries.codes(),
      taxQueries.fiscalPositions(),
      taxQueries.certificates(),
    ];
  },
  'assets and budgets': async () => {
    const [{ assetQueries, leaseQueries }, { budgetQueries }] = await Promise.all([
      import('../erp/api/treasury/assets'),
      import('../erp/api/treasury/budgets'),
    ]);
    return [
      assetQueries.total(day),
      assetQueries.list('active'),
      assetQueries.detail(1),
      leaseQueries.list('active'),
      leaseQueries.detail(1),
      budgetQueries.lines(period),
      budgetQueries.vsActual(period),
      budgetQueries.costCenters(),
    ];
  },
  administration: async () => {
    const [{ auditQueries }, { approvalQueries }, { integrationQueries }, { industryQueries }] =
      await Promise.all([
        import('../erp/api/administration/audit'),
        import('../erp/api/administration/approvals'),
        import('../erp/api/administration/integrations'),
        import('../erp/api/administration/industry'),
      ]);
    return [
      auditQueries.log({ table_name: 'entries', row_pk: 1, limit: 200, ...range }),
      auditQueries.voidedReversed(range),
      approvalQueries.rules(),
      approvalQueries.decisions({ doc_type: 'vendor_bill', doc_id: 1 }),
      integrationQueries.apiKeys(),
      integrationQueries.webhooks(),
      integrationQueries.deliveries({ endpoint_id: 1, status: 'failed', limit: 200 }),
      integrationQueries.deliveries(),
      industryQueries.packs(),
      industryQueries.closings(),
    ];
  },
};

test.each(Object.entries(read))('the services accept all requests for %s', async (_, queries) => {
  const asked = await queries();
  const answers = await Promise.allSettled(
    asked.map(({ queryFn }) => (queryFn as unknown as () => Promise<unknown>)()),
  );
  const refused = answers.flatMap((answer, index) =>
    answer.status === 'rejected' ? [`${JSON.stringify(asked[index]?.queryKey)}: ${answer.reason}`] : [],
  );
  expect(refused).toEqual([]);
});

test('an owner has the permissions to close and reopen months and to recognize revenue', async () => {
  const { periodQueries } = await import('../erp/api/books/periods');
  const { revenueQueries } = await import('../erp/api/sales/revenue');
  const probes = [periodQueries.mayReopen(), periodQueries.mayManageClose(), revenueQueries.mayManage()];
  const answers = probes.map(({ queryFn }) => (queryFn as unknown as () => Promise<boolean>)());
  expect(await Promise.all(answers)).toEqual([true, true, true]);
});

/** Sends a change, which has to be accepted, and returns the response. */
const press = async <Input, Answer>(change: Pick<Change<Input, Answer>, 'run'>, input: Input) =>
  (await change.run(input)).answer;

/** Checked after each step: the books have to stay balanced and the aging lists have to match them. */
async function booksAgree() {
  const { getTrialBalance } = await import('../erp/api/books/reports');
  const { getArAging, getApAging } = await import('../erp/api/sales/aging');
  const [trial, ar, ap] = [await getTrialBalance(), await getArAging(), await getApAging()];
  expect(trial.balanced).toBe(true);
  return { ar: Number(ar.grand_total), ap: Number(ap.grand_total) };
}

const now = today();
const line = (unit_price: string) => ({ description: 'Honey', qty: '2', unit_price, tax_code_id: null });

test('an invoice can be created, paid, voided and sent, and the books stay balanced', async () => {
  const { invoiceChanges: sales, getInvoice } = await import('../erp/api/sales/invoices');
  const { receiptChanges, listReceipts } = await import('../erp/api/sales/receipts');
  const { listParties } = await import('../erp/api/parties');
  const customer = (await listParties()).results.find(({ roles }) => roles.includes('customer'));
  const party_id = customer?.id as number;
  const before = await booksAgree();

  const invoice = {
    party_id,
    invoice_date: now,
    due_date: null,
    doc_type: 'standard',
    memo: '',
    lines: [line('100.0000')],
  } as const;
  const { id } = await press(sales.createInvoice, { ...invoice, lines: [...invoice.lines], post: true });
  expect((await booksAgree()).ar).toBe(before.ar + 200);

  const receipt = { party_id, receipt_date: now, cash_account_id: null, reference: null, memo: '' };
  const applications = [{ invoice_id: id, amount: '199.5000' }];
  const paid = await press(receiptChanges.createReceipt, {
    ...receipt,
    total_amount: '199.5000',
    applications,
  });
  expect(paid.write_off_amount).toBe('0.5000');
  expect(await getInvoice(id)).toMatchObject({ amount_due: '0.0000', status: 'posted' });
  await expect(press(sales.voidInvoice, id)).rejects.toThrow('Void its receipts first');

  await press(receiptChanges.voidReceipt, paid.id);
  expect((await listReceipts()).find((one) => one.id === paid.id)?.status).toBe('void');
  await press(sales.voidInvoice, id);
  expect((await getInvoice(id)).reversal_invoices).toHaveLength(1);
  expect(await booksAgree()).toEqual(before);

  const announced = await press(sales.createInvoice, {
    ...invoice,
    doc_type: 'pro_forma',
    lines: [...invoice.lines],
    post: true,
  });
  await press(sales.issueInvoice, announced.id);
  const due = await press(sales.convertProforma, { id: announced.id, post: true });
  expect(await getInvoice(due.id)).toMatchObject({ doc_type: 'standard', status: 'posted' });
  await press(sales.createPaymentLink, {
    id: due.id,
    wallet: 'bkash',
    merchant_number: null,
    amount: null,
  });
  const sent = { id: due.id, channel: 'email', to_email: 'shop@example.com', phone: null } as const;
  expect(await press(sales.sendInvoice, sent)).toMatchObject({ status: 'sent' });
});

test('a purchase order can be billed and paid, and the books stay balanced', async () => {
  const { billChanges: purchases, getBill } = await import('../erp/api/purchases/bills');
  const { paymentRunChanges, listPaymentRuns } = await import('../erp/api/purchases/paymentRuns');
  const { listParties } = await import('../erp/api/parties');
  const { listReconcilableAccounts } = await import('../erp/api/treasury/bank');
  const { listWithholdingCertificates } = await import('../erp/api/treasury/tax');
  const vendors = (await listParties()).results.filter(({ roles }) => roles.includes('vendor'));
  const party_id = vendors.find(({ wht_tax_code }) => wht_tax_code)?.id as number;
  const [bank] = await listReconcilableAccounts();
  const before = await booksAgree();
  const certificates = (await listWithholdingCertificates()).length;

  const bill = {
    party_id,
    bill_date: now,
    vendor_invoice_no: 'V-1',
    doc_type: 'standard',
    origin_bill_id: null,
    payment_terms_days: 0,
    fiscal_position_id: null,
  } as const;
  const { id } = await press(purchases.createBill, { ...bill, lines: [line('20000.0000')] });
  await expect(press(purchases.postBill, { id })).rejects.toThrow('approved first');
  await press(purchases.submitBill, { id });
  await press(purchases.approveBill, { id });
  await press(purchases.postBill, { id });
  expect((await booksAgree()).ap).toBe(before.ap + 40_000);
  const twin = await press(purchases.createBill, { ...bill, lines: [line('1.0000')] });
  expect(twin.duplicate_warnings).toHaveLength(1);

  const run = await press(paymentRunChanges.createPaymentRun, {
    run_date: now,
    cash_account_id: bank?.account_id as number,
    payment_method: 'beftn',
    apply_withholding: true,
    applications: [{ bill_id: id, amount: '40000.0000' }],
  });
  expect(run.status).toBe('posted');
  expect(Number(run.withholding_amount)).toBeGreaterThan(0);
  expect(await listWithholdingCertificates()).toHaveLength(certificates + 1);
  expect(await getBill(id)).toMatchObject({ amount_due: '0.0000' });
  expect((await booksAgree()).ap).toBe(before.ap);
  expect((await listPaymentRuns())[0]?.id).toBe(run.id);
});

test('an expense report uses the advance first, and the rest is owed like a bill', async () => {
  const {
    expenseChanges: expenses,
    getExpenseReport,
    listCashAdvances,
  } = await import('../erp/api/purchases/expenses');
  const { listParties } = await import('../erp/api/parties');
  const employee = (await listParties()).results.find(({ roles }) => roles.includes('employee'));
  const party_id = employee?.id as number;
  await press(expenses.createCashAdvance, {
    party_id,
    issue_date: now,
    amount: '300.0000',
    cash_account_code: '1100',
  });
  const [advance] = await listCashAdvances();
  const before = await booksAgree();
  const file = new File(['Lunch 450.00'], 'star_kebab.txt', { type: 'text/plain' });
  const read = await press(expenses.uploadExpenseReceiptOcr, { party_id, file });
  const id = read.report_id as number;
  const [opened] = (await getExpenseReport(id)).lines.map(({ amount, merchant, description }) => ({
    amount,
    merchant,
    description,
  }));
  if (!opened) throw new Error('The receipt made no line.');
  await press(expenses.updateExpenseLine, {
    id: read.line_id,
    reportId: id,
    opened,
    edited: { ...opened, amount: '500.0000', merchant: 'Star' },
  });
  await press(expenses.applyAdvancesToReport, { id, advance_ids: [advance?.id as number] });
  await press(expenses.submitExpenseReport, { id });
  if ((await getExpenseReport(id)).status === 'pending_approval') {
    await press(expenses.approveExpenseReport, { id });
  }
  await press(expenses.postExpenseReport, { id });
  expect(await getExpenseReport(id)).toMatchObject({ status: 'posted', amount_due: '200.0000' });
  expect((await booksAgree()).ap).toBe(before.ap + 200);
  await press(expenses.voidExpenseReport, { id });
  expect(await booksAgree()).toEqual(before);
});

test('a bank statement can be imported, matched and completed', async () => {
  const bank = await import('../erp/api/treasury/bank');
  const { listBankStatements, listReconcilableAccounts, getReconcileWorkspace, bankChanges: changes } = bank;
  const account_id = (await listReconcilableAccounts())[0]?.account_id as number;
  const csv = `Date,Narration,Amount\n${now},"Fee, yearly",115.00\n${now},Interest,-20\nsoon,?,x\n`;
  const file = new File([csv], 'bank.csv', { type: 'text/csv' });
  const preview = await press(changes.previewStatementImport, { account_id, file });
  expect(preview).toMatchObject({ valid_count: 2, bad_count: 1, column_map: { date: 0, amount: 2 } });
  const column_map = { Date: 'date', Amount: 'amount' } as const;
  const mapped = await press(changes.previewStatementImport, { account_id, file, column_map });
  expect(mapped.sample[0]?.description).toBeNull();
  const { preview_id } = preview;
  await press(changes.commitStatementImport, {
    preview_id,
    account_id,
    file_name: 'bank.csv',
    line_count: 2,
  });
  const import_id = (await listBankStatements(account_id))[0]?.id as number;

  const { lines } = await getReconcileWorkspace(account_id, { import_id });
  const [fee, interest] = lines.map(({ id }) => ({ accountId: account_id, statement_line_id: id }));
  if (!fee || !interest) throw new Error('Two lines were imported.');
  await press(changes.createAndMatchStatementLine, fee);
  await press(changes.ignoreStatementLine, interest);
  const settled = await getReconcileWorkspace(account_id, { import_id });
  expect(settled.lines.map(({ match_status }) => match_status)).toEqual(['matched', 'ignored']);
  await press(changes.voidStatementMatch, fee);
  const found = await press(changes.autoMatchStatement, { account_id, import_id });
  expect(found).toMatchObject({ auto_matched: 1, unmatched: 0 });
  await press(changes.updateBankDateTolerance, { account_id, date_tolerance_days: 5 });
  await press(changes.createBankRule, { name: 'SMS', pattern: 'sms', suggest_account_id: 1 });
  await booksAgree();
});

test('loans, credit lines, assets and leases can be created and closed', async () => {
  const treasury = await import('../erp/api/treasury/treasury');
  const { treasuryChanges: money, listTreasuryLoans, listCreditLines, getCreditLine } = treasury;
  const { assetChanges, leaseChanges, getAsset, listLeases, getLease } = await import(
    '../erp/api/treasury/assets'
  );
  const { listAccounts } = await import('../erp/api/books/chart');
  const { listReconcilableAccounts } = await import('../erp/api/treasury/bank');
  const accounts = await listAccounts();
  const accountId = (name: string) => accounts.find((one) => one.name === name)?.id as number;
  const bank = (await listReconcilableAccounts())[0]?.account_id as number;

  await press(money.createTreasuryLoan, {
    name: 'From a friend',
    direction: 'taken',
    counterparty_party_id: 1,
    principal: '1000.0000',
    annual_interest_rate: '0.12500000',
    start_on: now,
    maturity_on: null,
  });
  const loan = (await listTreasuryLoans()).find(({ name }) => name === 'From a friend');
  const id = loan?.id as number;
  expect(loan?.annual_interest_rate).toBe('0.12500000');
  await expect(press(money.closeTreasuryLoan, id)).rejects.toThrow('outstanding');
  const repayment = { payment_account_id: bank, transaction_date: now };
  await press(money.repayTreasuryLoan, { id, amount: '1000.0000', ...repayment });
  await press(money.closeTreasuryLoan, id);
  await press(money.runTreasuryAccrual, {});

  await press(money.createCreditLine, {
    name: 'Overdraft',
    credit_limit: '5000',
    annual_interest_rate: '0.10',
    currency_code: 'BDT',
    cash_account_id: bank,
    loc_liability_account_id: accountId('Bank Loans'),
    interest_expense_account_id: accountId('Interest Expense'),
    note: '',
  });
  const credit = (await listCreditLines()).find(({ name }) => name === 'Overdraft')?.id as number;
  await press(money.activateCreditLine, credit);
  const draw = { id: credit, amount: '3650', transaction_date: addDays(now, -10), memo: '' };
  await press(money.drawCreditLine, draw);
  await expect(press(money.drawCreditLine, { ...draw, amount: '2000' })).rejects.toThrow('At most');
  await press(money.runCreditLineInterest, { id: credit, as_of: now });
  expect(await getCreditLine(credit)).toMatchObject({ drawn: '3650.0000', accrued_interest: '10.0000' });
  await press(money.repayCreditLine, { ...draw, amount: '3660', transaction_date: now });
  await press(money.closeCreditLine, credit);

  const asset = await press(assetChanges.createAsset, {
    description: 'Scale',
    cost: '1200.0000',
    useful_life: 12,
    start_date: now,
    offset_account_id: bank,
    category_id: null,
  });
  await press(assetChanges.runDepreciation, null);
  const sale = { disposed_at: now, proceeds: '100.0000', proceeds_account_id: bank };
  await press(assetChanges.disposeAsset, { id: asset.id, ...sale });
  expect(await getAsset(asset.id)).toMatchObject({ status: 'disposed', nbv: '0.0000' });

  await press(leaseChanges.createLease, {
    name: 'Freezer',
    monthly_payment: '500.0000',
    term_months: 12,
    annual_discount_rate: '0.10000000',
    start_on: monthStart(now),
    end_on: null,
    note: '',
  });
  const lease = (await listLeases()).find(({ name }) => name === 'Freezer')?.id as number;
  await press(leaseChanges.commenceLease, lease);
  await press(leaseChanges.runLeaseAmortization, { through: monthEnd(now) });
  expect((await getLease(lease)).schedule[0]?.status).toBe('posted');
  await press(leaseChanges.terminateLease, lease);
  await booksAgree();
});

test('tax returns, budgets and cost centers can be created and read', async () => {
  const { taxChanges: tax, listTaxCodes, exportTaxReturnJson } = await import('../erp/api/treasury/tax');
  const { budgetChanges, costCenterChanges, getBudgetVsActual, listCostCenters } = await import(
    '../erp/api/treasury/budgets'
  );
  const { listEntries } = await import('../erp/api/books/entries');
  const { listFiscalPeriods } = await import('../erp/api/books/periods');
  const { listCategories } = await import('../erp/api/books/chart');
  const document = {
    doc_type: 'sale',
    doc_date: now,
    party_id: 1,
    fiscal_position_id: null,
    memo: '',
    mushak_challan_no: null,
    lines: [
      {
        tax_code_id: (await listTaxCodes())[0]?.id as number,
        qty: '2',
        unit_price: '100.0000',
        description: 'Honey',
        hs_code: null,
        unit: 'jar',
      },
    ],
  } as const;
  const sent = { ...document, lines: [...document.lines] };
  expect(await press(tax.simulateTaxDocument, sent)).toMatchObject({ tax_total: '30.0000' });
  const { id } = await press(tax.createTaxDocument, sent);
  await press(tax.postTaxDocument, id);
  const worksheet = await press(tax.computeTaxReturn, {
    period_start: now,
    period_end: now,
    treasury_challan_no: null,
    treasury_amount: null,
    treasury_deposit_date: null,
    treasury_bank_or_code: null,
  });
  expect(worksheet.worksheet?.sources.tax_documents).toBe(1);
  expect(await exportTaxReturnJson(worksheet.id)).toMatchObject({ id: worksheet.id });
  await press(tax.saveFiscalPosition, {
    code: 'EPZ',
    name: 'Export zone',
    region_tag: null,
    remaps: [],
    account_remaps: [],
  });

  const period_id = (await listFiscalPeriods()).find(({ ends_on }) => ends_on >= now)?.id as number;
  const rent = (await listCategories()).find(({ name }) => name === 'Shop Rent');
  const table = 'category,amount\nShop Rent,"৫০,০০০"\nPackaging,"9,5"\nNobody,1\nshop rent,7000\n';
  const file = new File([table], 'budget.csv');
  const preview = await press(budgetChanges.previewBudgetImport, { period_id, file });
  expect(preview).toMatchObject({ valid_count: 1, invalid_count: 3 });
  await press(budgetChanges.commitBudgetImport, { period_id, preview_id: preview.preview_id });
  const rows = await getBudgetVsActual(period_id);
  expect(rows.find(({ category_id }) => category_id === rent?.id)?.budgeted).toBe('50000.0000');

  await press(costCenterChanges.createCostCenter, { code: 'KHL', name: 'Khulna', active: true });
  const expense = (await listEntries({ etype: 'expense' })).results.find(({ status }) => status === 'posted');
  const spread = {
    source_entry_id: expense?.id as number,
    method: 'equal',
    cost_center_ids: (await listCostCenters()).map((center) => center.id),
  } as const;
  const allocation = { ...spread, cost_center_ids: [...spread.cost_center_ids] };
  await press(costCenterChanges.allocateToCostCenters, allocation);
  await expect(press(costCenterChanges.allocateToCostCenters, allocation)).rejects.toThrow('already');
  await booksAgree();
});

test('a tax return with mixed rates adds up to its invoices and bills', async () => {
  const { taxChanges: tax, listTaxCodes } = await import('../erp/api/treasury/tax');
  const { invoiceChanges: sales } = await import('../erp/api/sales/invoices');
  const { billChanges: purchases } = await import('../erp/api/purchases/bills');
  const { listParties } = await import('../erp/api/parties');
  const parties = (await listParties()).results;
  const partyOf = (role: 'customer' | 'vendor') =>
    parties.find(({ roles }) => roles.includes(role))?.id as number;
  const codes = await listTaxCodes();
  const taxed = (code: string) => ({
    ...line('500.0000'),
    tax_code_id: codes.find((one) => one.code === code)?.id as number,
  });
  const readReturn = async () => {
    const { worksheet } = await press(tax.computeTaxReturn, {
      period_start: monthStart(now),
      period_end: monthEnd(now),
      treasury_challan_no: null,
      treasury_amount: null,
      treasury_deposit_date: null,
      treasury_bank_or_code: null,
    });
    const { output_vat, input_vat, net_payable } = worksheet?.boxes ?? {};
    const { invoices, vendor_bills } = worksheet?.sources ?? {};
    return [output_vat, input_vat, net_payable, invoices, vendor_bills].map(Number);
  };
  const before = await readReturn();

  await press(sales.createInvoice, {
    party_id: partyOf('customer'),
    invoice_date: now,
    due_date: null,
    doc_type: 'standard',
    memo: '',
    lines: [taxed('VAT15'), taxed('VAT5'), taxed('VAT0')],
    post: true,
  });
  const { id } = await press(purchases.createBill, {
    party_id: partyOf('vendor'),
    bill_date: now,
    vendor_invoice_no: 'V-15',
    doc_type: 'standard',
    origin_bill_id: null,
    payment_terms_days: 0,
    fiscal_position_id: null,
    lines: [taxed('VAT15')],
  });
  await press(purchases.postBill, { id });

  const after = await readReturn();
  const more = after.map((figure, place) => Math.round((figure - (before[place] ?? 0)) * 10_000) / 10_000);
  expect(more).toEqual([200, 150, 50, 1, 1]);
  await booksAgree();
});

test('API keys, approval rules and tills can be managed, and the business paused', async () => {
  const { integrationChanges: keys, listApiKeys } = await import('../erp/api/administration/integrations');
  const { approvalChanges } = await import('../erp/api/administration/approvals');
  const { industryChanges, listPosClosings } = await import('../erp/api/administration/industry');
  const { settlementChanges, listSettlements } = await import('../erp/api/sales/settlements');
  const { tenantChanges } = await import('../erp/api/administration/tenant');
  const { attachmentChanges, listAttachments } = await import('../erp/api/administration/attachments');

  expect((await press(keys.createApiKey, { label: 'Till' })).api_key).toBeTruthy();
  const key = (await listApiKeys()).find(({ label }) => label === 'Till');
  await press(keys.revokeApiKey, key?.id as number);
  const events = ['invoice.posted'];
  await press(keys.createWebhookEndpoint, { url: 'https://hooks.example/erp', events });
  await press(keys.disableWebhookEndpoint, 1);
  await press(keys.retryWebhookDelivery, 4);
  await press(approvalChanges.createApprovalRule, {
    doc_type: 'payment_run',
    amount_threshold: '70000.0000',
    active: true,
  });
  await press(industryChanges.applyIndustryPack, 'retail');
  const till = {
    business_date: now,
    currency_code: 'BDT',
    sales_total: '300.0000',
    tender_cash: '200.0000',
    tender_card: '0.0000',
    tender_mobile: '100.0000',
    tender_other: '0.0000',
    memo: null,
  };
  await press(industryChanges.createPosClosing, till);
  await press(industryChanges.createPosClosing, till);
  const [closing, twin] = (await listPosClosings()).map(({ id }) => id) as [number, number];
  expect(await press(industryChanges.postPosClosing, closing)).toMatchObject({ status: 'posted' });
  await expect(press(industryChanges.postPosClosing, twin)).rejects.toThrow('posted already');
  await expect(press(industryChanges.createPosClosing, till)).rejects.toThrow('posted already');

  await press(settlementChanges.createSettlement, { party_id: 1, month_of: `${now.slice(0, 7)}-01` });
  const run = (await listSettlements(1))[0];
  await press(settlementChanges.postSettlement, { id: run?.id as number, salary_amount: '10.0000' });
  await press(settlementChanges.stornoSettlement, run?.id as number);

  const file = new File(['x'], 'contract.pdf', { type: 'application/pdf' });
  await press(attachmentChanges.uploadAttachment, { entity_type: 'manual', entity_id: 1, file });
  const lost = { entity_type: 'vendor_bill', entity_id: 999_999, file };
  await expect(press(attachmentChanges.uploadAttachment, lost)).rejects.toThrow('Bill not found');
  const kept = (await listAttachments({ entity_type: 'manual' }))[0];
  await press(attachmentChanges.deactivateAttachment, kept?.id as number);
  await booksAgree();

  const wrong = { password: 'not this one', confirmation: 'PAUSE' };
  await expect(press(tenantChanges.verifyPausePassword, wrong)).rejects.toThrow('incorrect');
});
