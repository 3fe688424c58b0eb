import {
  addDays,
  addMonths,
  type Day,
  daysBetween,
  monthEnd,
  monthStart,
  today,
} from '../../../common/values/days';
import { pastTimeAt } from '../../core/days';
import type { Store } from '../../core/store';
import { accountFor, addAccount } from '../accounts';
import { addBill, postBill } from '../bills';
import { addSampleBudgets } from '../budgets';
import { type CreditLine, creditLines, postCreditTransaction } from '../creditLines';
import { withTax } from '../documents';
import { type ExpenseReport, expenseReports, grossOf, issueAdvance } from '../expenses';
import { addInvoice, postInvoice } from '../invoices';
import { addLease, amortizeLeases, commenceLease } from '../leases';
import { taka } from '../money';
import { addParty, type Party } from '../parties';
import { periodsOf } from '../periods';
import { purchaseOrders } from '../purchaseOrders';
import { recognizeRevenue, scheduleRevenue } from '../revenue';
import { accrueInterest, repayLoan, startLoan, type TreasuryLoan } from '../treasury';

interface OfficeParties {
  bank: number;
  staff: Party[];
  shops: Party[];
  vendors: Party[];
}

/** Entries apart from trading: loans, a lease, budgets, and expenses of employees. */
export function fillOfficeBooks(books: Store, { bank, staff, shops, vendors }: OfficeParties) {
  const last = today();
  const lender = addParty(books, { name: 'Shapla Bank Ltd.', roles: ['lender'] });
  const credit = addAccount(books, {
    code: '2300',
    name: 'Shapla Bank Line of Credit',
    acct_type: 'liability',
  }).id;
  const lease = addLease(books, {
    name: 'Delivery van',
    monthly_payment: taka(24_500),
    term_months: 36,
    annual_discount_rate: '0.11000000',
    start_on: monthStart(addMonths(last, -15)),
    end_on: null,
    note: '',
  });
  addLease(books, {
    name: 'Cold room in Uttara',
    monthly_payment: taka(18_000),
    term_months: 24,
    annual_discount_rate: '0.11000000',
    start_on: monthStart(addMonths(last, 1)),
    end_on: null,
    note: 'Starts with the new shop',
  });
  let loan: TreasuryLoan | null = null;
  let line: CreditLine | null = null;

  /** Events by number of days before today. */
  const EVENTS: Record<number, (day: Day, at: number) => void> = {
    560: (day, at) => {
      const terms = {
        principal: taka(600_000),
        annual_rate: 12_000_000,
        start_on: day,
        maturity_on: addMonths(day, 36),
      };
      const fields = {
        name: 'Term loan',
        direction: 'taken' as const,
        counterparty_party_id: lender.id,
        note: null,
      };
      loan = startLoan(books, { ...fields, ...terms }, bank, { date: day, at });
    },
    200: (day, at) => {
      line = {
        id: books.next('credit-line'),
        name: 'Season credit',
        credit_limit: taka(500_000),
        annual_interest_rate: '0.13',
        currency_code: 'BDT',
        cash_account_id: bank,
        loc_liability_account_id: credit,
        interest_expense_account_id: accountFor(books, 'interest_expense').id,
        note: '',
        status: 'active',
        transactions: [],
      };
      books.get(creditLines).push(line);
      postCreditTransaction(books, line, 'draw', taka(300_000), { date: day, memo: 'Honey season', at });
    },
    110: (day, at) => {
      if (line) postCreditTransaction(books, line, 'interest', taka(9616.44), { date: day, memo: '', at });
      if (line) postCreditTransaction(books, line, 'repay', taka(180_000), { date: day, memo: '', at });
    },
    95: (day, at) => {
      const start = monthStart(addMonths(day, 1));
      const invoice = addInvoice(books, {
        party_id: shops[1]?.id as number,
        invoice_date: day,
        memo: 'Honey for a year, delivered monthly',
        recognition_method: 'straight_line',
        recognition_start: start,
        recognition_end: addDays(addMonths(start, 6), -1),
        lines: [
          { description: 'Half-year subscription', qty: 1000, unit_price: taka(90_000), tax_code_id: null },
        ],
      });
      postInvoice(books, invoice, null, at);
      scheduleRevenue(books, invoice);
    },
    38: (day, at) => {
      const party = staff[0] as Party;
      const report = addReport(books, party, day, 'posted', [
        ['Hanif Enterprise', 'Bus to Khulna', 1450],
        ['Hotel Castle Salam', 'One night', 2800],
      ]);
      const bill = addBill(books, {
        party_id: party.id,
        bill_date: day,
        expense_category_code: 'Other Expenses',
        memo: 'Visit to the honey collectors',
        is_reimbursement: true,
        lines: [{ description: 'Expense report', qty: 1000, unit_price: grossOf(report), tax_code_id: null }],
      });
      postBill(books, bill, null, at);
      report.vendor_bill_id = bill.id;
    },
    16: (day, at) => {
      const advance = (party: Party | undefined, amount: number) =>
        party &&
        issueAdvance(books, { party_id: party.id, issue_date: day, amount: taka(amount) }, bank, { at });
      advance(staff[1], 5000);
      advance(staff[3], 12_000);
    },
    6: (day) => {
      addReport(books, staff[1] as Party, day, 'pending_approval', [
        ['Star Kebab', 'Lunch with a buyer', 1860],
      ]);
      addReport(books, staff[2] as Party, day, 'draft', [['CNG', 'Deliveries in Uttara', 640]]);
      const order = (
        status: 'draft' | 'confirmed',
        party: Party | undefined,
        category: string,
        amount: number,
      ) => {
        const id = books.next('purchase-order');
        books.get(purchaseOrders).push({
          id,
          doc_no: `PO-${String(id).padStart(4, '0')}`,
          party_id: party?.id as number,
          po_date: day,
          expense_category_code: category,
          status,
          lines: withTax(books, [
            { description: category, qty: 1000, unit_price: taka(amount), tax_code_id: null },
          ]),
        });
      };
      order('confirmed', vendors[1], 'Packaging', 38_000);
      order('draft', vendors[5], 'Social Media Ads', 25_000);
    },
  };

  return (day: Day) => {
    const at = pastTimeAt(day, 17);
    EVENTS[daysBetween(day, last)]?.(day, at);
    if (day === lease.start_on) commenceLease(books, lease, null, at);
    if (loan && day.endsWith('-12') && day > loan.start_on)
      repayLoan(books, loan, taka(20_000), bank, { date: day, at });
    if (day !== monthEnd(day)) return;
    if (lease.status === 'active') amortizeLeases(books, [lease], day, bank, null, at);
    const periods = periodsOf(books);
    const index = periods.findIndex(({ ends_on }) => ends_on === day);
    const [period, next] = periods.slice(index, index + 2);
    if (!period) return;
    if (loan) accrueInterest(books, loan, period, { at });
    // The current month is left open, so that users can run it.
    if (day < last) recognizeRevenue(books, period.id, null, at);
    if (next && daysBetween(day, last) < 100) addSampleBudgets(books, next.id, period);
  };
}

function addReport(
  books: Store,
  { id: party_id }: Party,
  day: Day,
  status: ExpenseReport['status'],
  spent: [merchant: string, description: string, amount: number][],
): ExpenseReport {
  const id = books.next('expense-report');
  const report: ExpenseReport = {
    id,
    doc_no: status === 'draft' ? null : `EXP-${String(id).padStart(4, '0')}`,
    party_id,
    report_date: day,
    status,
    memo: null,
    vendor_bill_id: null,
    lines: spent.map(([merchant, description, amount], index) => ({
      id: books.next('expense-line'),
      line_no: index + 1,
      expense_date: addDays(day, -1),
      merchant,
      description,
      category_code: 'EMPLOYEE_EXPENSE',
      amount: taka(amount),
    })),
  };
  books.get(expenseReports).push(report);
  return report;
}
