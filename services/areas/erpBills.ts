import { z } from 'zod';
import { day, int, trueFalse } from '../core/fields';
import { notFound } from '../core/refusal';
import type { Store } from '../core/store';
import { accountFor } from '../erp/accounts';
import { type Bill, billOf, bills, type PaymentRun, payables, paymentRuns } from '../erp/bills';
import { today } from '../erp/days';
import { agingOf, lineRecord, totalsOf } from '../erp/documents';
import { inCompany } from '../erp/fields';
import { balanceOn, journal } from '../erp/journal';
import { type Money, moneyText, sum } from '../erp/money';
import { parties, partyBankAccounts, partyName } from '../erp/parties';
import { cellsAsText, download } from '../erp/pdf';
import { purchaseOrders } from '../erp/purchaseOrders';
import { withholdingCertificates } from '../erp/withholding';
import { erp } from '../services';

/** Vendor bills, purchase orders, and paying what is due. */

const record = ({ lines, ...bill }: Bill, due: Money) => {
  const { net, gross } = totalsOf(lines);
  return {
    ...bill,
    lines: lines.map(lineRecord),
    net_total: moneyText(net),
    grand_total: moneyText(gross),
    amount_due: moneyText(due),
  };
};

/** What is owed on each bill; a draft is not owed yet. */
const dueOf = (books: Store) => {
  const due = new Map(payables(books, '9999-12-31').map(({ id, amount }) => [id, amount]));
  return (id: number): Money => Math.abs(due.get(id) ?? 0);
};

function runRecord(books: Store, run: PaymentRun) {
  const { applications, payouts, ...rest } = run;
  const withheld = sum(applications.map(({ withholding }) => withholding));
  const certificates = books.get(withholdingCertificates);
  return {
    ...rest,
    total_amount: moneyText(sum(applications.map(({ amount }) => amount)) - withheld),
    on_account_amount: moneyText(0),
    withholding_amount: moneyText(withheld),
    withholding_status: { state: withheld > 0 ? 'applied' : 'zero_amount', message: '' },
    applications: applications.map(({ withholding, amount, ...one }) => {
      const certificate = certificates.find(({ source_id }) => source_id === one.bill_id);
      return {
        ...one,
        amount: moneyText(amount),
        withholding_amount: moneyText(withholding),
        withholding_tax_code_id: certificate?.tax_code_id ?? null,
        withholding_certificate_id: certificate?.id ?? null,
      };
    }),
    payout_instructions: payouts.map(({ amount, ...payout }) => ({
      ...payout,
      amount: moneyText(amount),
      qr_payload: `${payout.wallet}:${payout.beneficiary_number}:${moneyText(amount)}`,
      deep_link: '',
    })),
  };
}

/** A line for each vendor: the bank pays nobody whose account it does not know. */
function bankFile(
  books: Store,
  { id, applications, run_date }: PaymentRun,
  format: 'beftn' | 'rtgs',
): string {
  const rows = applications.map(({ party_id, amount, withholding }) => {
    const account = books
      .get(partyBankAccounts)
      .find((one) => one.party_id === party_id && one.is_default && one.active);
    return [
      ...(format === 'rtgs' ? ['RTGS'] : []),
      account?.beneficiary_name ?? partyName(books, party_id),
      account?.account_number ?? '',
      account?.routing_number ?? '',
      moneyText(amount - withholding).slice(0, -2),
      `RUN-${id}`,
      run_date,
    ];
  });
  const head = ['beneficiary', 'account', 'routing', 'amount', 'reference', 'date'];
  return cellsAsText([format === 'rtgs' ? ['type', ...head] : head, ...rows], ',');
}

export default [
  erp.get('/ap/bills', { query: inCompany }, ({ books, query }) => {
    const own = books(query.company_id);
    const due = dueOf(own);
    return own
      .get(bills)
      .map((bill) => record(bill, due(bill.id)))
      .reverse();
  }),

  erp.get('/ap/bills/:id', { query: inCompany }, ({ books, id, query }) => {
    const own = books(query.company_id);
    return record(billOf(own, id), dueOf(own)(id));
  }),

  erp.get('/ap/purchase-orders', { query: inCompany }, ({ books, query }) =>
    books(query.company_id)
      .get(purchaseOrders)
      .map(({ lines, ...order }) => ({
        ...order,
        lines: lines.map(lineRecord),
        grand_total: moneyText(totalsOf(lines).gross),
      }))
      .reverse(),
  ),

  erp.get('/ap/aging', { query: { ...inCompany, as_of: day.optional() } }, ({ books, query }) => {
    const own = books(query.company_id);
    const date = query.as_of ?? today();
    const dues = payables(own, date);
    const control = () => -balanceOn(own.get(journal).ofAccount(accountFor(own, 'payable').id), date);
    return {
      as_of: date,
      ...agingOf(own, dues, date),
      ap_control_balance: dues.length > 0 ? moneyText(control()) : null,
    };
  }),

  erp.get(
    '/pay/proposals',
    {
      query: {
        ...inCompany,
        due_before: day.optional(),
        party_id: int.optional(),
        include_held: trueFalse.optional(),
      },
    },
    ({ books, query }) => {
      const own = books(query.company_id);
      const open = payables(own, today()).filter(
        ({ id, party_id, due_date, amount }) =>
          amount > 0 &&
          (!query.due_before || due_date <= query.due_before) &&
          (query.party_id === undefined || party_id === query.party_id) &&
          (query.include_held || !billOf(own, id).payment_hold),
      );
      return {
        bills: open.map((due) => {
          const vendor = own.get(parties).get(due.party_id);
          return {
            bill_id: due.id,
            doc_no: due.doc_no,
            party_id: due.party_id,
            party_name: vendor?.name ?? '',
            due_date: due.due_date,
            amount_due: moneyText(due.amount),
            wht_tax_code: vendor?.wht_tax_code ?? null,
            bkash_number: vendor?.bkash_number ?? null,
            nagad_number: vendor?.nagad_number ?? null,
            rocket_number: vendor?.rocket_number ?? null,
          };
        }),
        total_due: moneyText(sum(open.map(({ amount }) => amount))),
        count: open.length,
      };
    },
  ),

  erp.get('/pay/runs', { query: inCompany }, ({ books, query }) => {
    const own = books(query.company_id);
    return own
      .get(paymentRuns)
      .map((run) => runRecord(own, run))
      .reverse();
  }),

  erp.get(
    '/pay/runs/:id/bank-file',
    { query: { ...inCompany, format: z.enum(['beftn', 'rtgs']).optional() } },
    ({ books, id, query }) => {
      const own = books(query.company_id);
      const run = own.get(paymentRuns).find((one) => one.id === id);
      if (!run) throw notFound('Payment run');
      const format = query.format ?? 'beftn';
      return download(bankFile(own, run, format), 'text/csv', `${format}-run-${id}.csv`);
    },
  ),
];
