/*
 * Serves the routes for open bills and payment runs: proposing bills, creating a run, deciding on
 * it, posting it and confirming its payouts. Each handler opens one company's books and works on
 * the records in them. A run awaiting approval becomes approved or goes back to draft, and a draft
 * is refused on posting. Runs are returned through runRecord, which turns amounts into text and
 * fills in wallet details, while bankFile writes a run as delimited rows.
 */
import { z } from 'zod';
import { today } from '../../../common/values/days';
import { download, toDelimitedText } from '../../core/downloads';
import { day, int, trueFalse } from '../../core/fields';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { recordDecision } from '../../erp/approvals';
import { billOf, type PaymentRun, payables, paymentRuns } from '../../erp/bills';
import { forCompany, id, inCompany } from '../../erp/fields';
import { moneyField, moneyText, sum } from '../../erp/money';
import { bankAccountOf, parties, partyName } from '../../erp/parties';
import { createPaymentRun, paymentRunOf, payRun, totalOfRun, walletNumber } from '../../erp/payments';
import { erp } from '../../services';

/** Open payables, and payment runs. */

function runRecord(books: Store, run: PaymentRun) {
  const { applications, payouts, ...rest } = run;
  // An application's amount is before withholding and includes its on-account part. With amount
  // 1000, withholding 50 and on_account 200, total_amount is 950, on_account_amount is 200 and the
  // application itself shows 800.
  const withheld = sum(applications.map(({ withholding }) => withholding));
  return {
    ...rest,
    total_amount: moneyText(sum(applications.map(({ amount }) => amount)) - withheld),
    on_account_amount: moneyText(sum(applications.map(({ on_account = 0 }) => on_account))),
    withholding_amount: moneyText(withheld),
    withholding_status: { state: withheld > 0 ? 'applied' : 'zero_amount', message: '' },
    applications: applications.map(({ withholding, amount, on_account = 0, ...one }) => ({
      ...one,
      amount: moneyText(amount - on_account),
      on_account_amount: moneyText(on_account),
      withholding_amount: moneyText(withholding),
    })),
    payout_instructions: payouts.map((payout) => {
      const { wallet, status, party_id } = payout;
      // Formatted once, because the record, the QR payload and the deep link have to carry the
      // same text.
      const amount = moneyText(payout.amount);
      // A pending payout uses the wallet number that was added since the run.
      const currentNumber = status === 'pending' ? walletNumber(books, party_id, wallet) : '';
      // The number stored on the payout wins. An empty one falls back to the current number, and
      // if that is empty too, the QR payload and the link stay empty.
      const beneficiary_number = payout.beneficiary_number || currentNumber;
      return {
        ...payout,
        amount,
        beneficiary_number,
        qr_payload: beneficiary_number ? `${wallet}:${beneficiary_number}:${amount}` : '',
        deep_link: beneficiary_number ? `${wallet}://pay?to=${beneficiary_number}&amount=${amount}` : '',
      };
    }),
  };
}

/** Bank transfer file of a payment run, with one row per bill. */
function bankFile(
  books: Store,
  { id, applications, run_date }: PaymentRun,
  format: 'beftn' | 'rtgs',
): string {
  const rows = applications.map(({ party_id, amount, withholding }) => {
    // A party without a bank account still gets a row, with its party name and empty account and
    // routing cells, so there are as many rows as applications.
    const account = bankAccountOf(books, party_id);
    // The cells follow the order of the headers below. For rtgs both gain a first column, and
    // changing one without the other would shift the data.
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
  const headers = ['beneficiary', 'account', 'routing', 'amount', 'reference', 'date'];
  return toDelimitedText([format === 'rtgs' ? ['type', ...headers] : headers, ...rows], ',');
}

const permission = 'ap.manage';

export default [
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
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      // Keeps bills with something left to pay. The day in due_before is itself included, and
      // bills on payment hold appear only when include_held is true.
      const open = payables(books, today()).filter(
        ({ id: billId, party_id, due_date, amount }) =>
          amount > 0 &&
          (!query.due_before || due_date <= query.due_before) &&
          (query.party_id === undefined || party_id === query.party_id) &&
          (query.include_held || !billOf(books, billId).payment_hold),
      );
      return {
        bills: open.map((due) => {
          // The party may be absent; the name is then empty, and the tax code and wallet numbers
          // are null.
          const vendor = books.get(parties).get(due.party_id);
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

  erp.get('/pay/runs', { query: inCompany }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    // The newest entry comes first in the response only: reverse works on the list that map built,
    // so the stored order stays.
    return books
      .get(paymentRuns)
      .map((run) => runRecord(books, run))
      .reverse();
  }),

  erp.get(
    '/pay/runs/:id/bank-file',
    { query: { ...inCompany, format: z.enum(['beftn', 'rtgs']).optional() } },
    ({ booksOf, id: runId, query }) => {
      const books = booksOf(query.company_id);
      const run = paymentRunOf(books, runId);
      const format = query.format ?? 'beftn';
      return download(bankFile(books, run, format), 'text/csv', `${format}-run-${runId}.csv`);
    },
  ),

  erp.post(
    '/pay/runs',
    {
      permission,
      body: {
        ...forCompany,
        run_date: day,
        cash_account_id: id,
        payment_method: z.enum(['beftn', 'rtgs', 'bkash', 'nagad', 'rocket']),
        apply_withholding: z.boolean(),
        allow_on_account: z.boolean(),
        memo: z.string().optional(),
        applications: z.array(z.strictObject({ bill_id: id, amount: moneyField })),
        post: z.literal(true),
      },
    },
    ({ booksOf, user, body: { company_id, post: _, memo = '', ...fields } }) => {
      const books = booksOf(company_id);
      return runRecord(books, createPaymentRun(books, { ...fields, memo }, user.person.id));
    },
  ),

  ...(['approve', 'reject'] as const).map((action) =>
    erp.post(
      `/pay/runs/:id/${action}`,
      {
        permission: 'pay.approve',
        query: inCompany,
        body: { ...forCompany, comment: z.string().optional() },
      },
      ({ booksOf, user, id: runId, query, body }) => {
        const books = booksOf(query.company_id);
        const run = paymentRunOf(books, runId);
        // Only a run waiting for approval can be decided, so a second decision on the same run
        // ends in a 409.
        if (run.status !== 'pending_approval') throw new Refusal(409, 'Nobody has to decide on this run.');
        // A rejected run becomes a draft, which the post route below refuses.
        run.status = action === 'approve' ? 'approved' : 'draft';
        // The snapshot keeps the run's total as it was at the moment of the decision.
        recordDecision(books, {
          doc_type: 'payment_run',
          doc_id: runId,
          action,
          amount_snapshot: totalOfRun(run),
          comment: body.comment,
          by: user.person.id,
        });
        return runRecord(books, run);
      },
    ),
  ),

  erp.post(
    '/pay/runs/:id/post',
    { permission, query: inCompany, body: forCompany },
    ({ booksOf, user, id: runId, query }) => {
      const books = booksOf(query.company_id);
      const run = paymentRunOf(books, runId);
      // Has to come before payRun, so that a rejected run is not paid.
      if (run.status === 'draft') throw new Refusal(409, 'This payment run was rejected.');
      payRun(books, run, user.person.id);
      return runRecord(books, run);
    },
  ),

  erp.post(
    '/pay/payouts/:id/confirm',
    { permission, query: inCompany, body: forCompany },
    ({ booksOf, id: payoutId, query }) => {
      const runs = booksOf(query.company_id).get(paymentRuns);
      // Payouts live inside their runs, so the search goes through all runs of this company.
      const payout = runs.flatMap(({ payouts }) => payouts).find((one) => one.id === payoutId);
      if (!payout) throw notFound('Payout');
      // From here on runRecord no longer looks up the party's current wallet number for this
      // payout and shows only the one stored on it.
      payout.status = 'confirmed';
      return { status: payout.status };
    },
  ),
];
