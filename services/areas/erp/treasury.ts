import { z } from 'zod';
import { today } from '../../../common/values/days';
import { day, flag, int } from '../../core/fields';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { accountOf, moneyAccountOf } from '../../erp/accounts';
import { findInTenant } from '../../erp/books';
import {
  type CreditLine,
  creditLines,
  interestUntil,
  owedOnCreditLine,
  postCreditTransaction,
  transactionTotal,
} from '../../erp/creditLines';
import { forCompany, id, inCompany, nonEmptyText } from '../../erp/fields';
import { moneyField, moneyText } from '../../erp/money';
import { partyOf } from '../../erp/parties';
import { periodOf, periodsOf } from '../../erp/periods';
import { badFields } from '../../erp/refusals';
import {
  accrueInterest,
  outstandingPrincipal,
  registerLoan,
  repayLoan,
  type TreasuryLoan,
  treasuryLoans,
} from '../../erp/treasury';
import { erp } from '../../services';

/** Loans and lines of credit. */

function loanRecord(loan: TreasuryLoan) {
  const { principal, annual_rate, repayments: _, accruals: __, ...record } = loan;
  return {
    ...record,
    principal: moneyText(principal),
    outstanding_principal: moneyText(outstandingPrincipal(loan, today())),
    annual_interest_rate: (annual_rate / 100_000_000).toFixed(8),
    currency_code: 'BDT',
  };
}

const lineRecord = (line: CreditLine) => {
  const { transactions: _, ...remaining } = line;
  return {
    ...remaining,
    credit_limit: moneyText(line.credit_limit),
    drawn: moneyText(transactionTotal(line, 'draw')),
    repaid: moneyText(transactionTotal(line, 'repay')),
    accrued_interest: moneyText(transactionTotal(line, 'interest')),
  };
};

function creditLineOf(books: Store, lineId: number): CreditLine {
  const line = books.get(creditLines).find((one) => one.id === lineId);
  if (!line) throw notFound('Line of credit');
  return line;
}

function loanOf(books: Store, loanId: number): TreasuryLoan {
  const loan = books.get(treasuryLoans).find((one) => one.id === loanId);
  if (!loan) throw notFound('Loan');
  return loan;
}

const permission = 'tre.manage';
/** A fraction: 0.12 is 12 %. */
const rate = z.string().regex(/^\d(\.\d{1,8})?$/, 'must be a fraction, such as 0.12');

export default [
  erp.get(
    '/tre/loans/',
    { query: { ...inCompany, status: z.enum(['active', 'closed']).optional() } },
    ({ booksOf, query }) =>
      booksOf(query.company_id)
        .get(treasuryLoans)
        .filter(({ status }) => !query.status || status === query.status)
        .map(loanRecord),
  ),

  erp.get('/tre/loans/:id/', {}, ({ id: loanId, ...caller }) => {
    const { record: loan } = findInTenant(caller, treasuryLoans, loanId);
    return {
      ...loanRecord(loan),
      accruals: loan.accruals.map((one) => ({ ...one, amount: moneyText(one.amount) })),
    };
  }),

  erp.get('/loc/lines/', { query: { ...inCompany, active_only: flag.optional() } }, ({ booksOf, query }) => ({
    results: booksOf(query.company_id)
      .get(creditLines)
      .filter(({ status }) => !query.active_only || status === 'active')
      .map(lineRecord),
  })),

  erp.get('/loc/lines/:id/', { query: inCompany }, ({ booksOf, id: lineId, query }) =>
    lineRecord(creditLineOf(booksOf(query.company_id), lineId)),
  ),

  erp.get('/loc/transactions/', { query: { loc_id: int, ...inCompany } }, ({ booksOf, query }) => ({
    results: creditLineOf(booksOf(query.company_id), query.loc_id)
      .transactions.map((one) => ({ ...one, amount: moneyText(one.amount) }))
      .reverse(),
  })),

  erp.post(
    '/tre/loans/',
    {
      permission,
      body: {
        ...forCompany,
        name: nonEmptyText,
        direction: z.enum(['taken', 'given']),
        counterparty_party_id: id,
        principal: moneyField,
        annual_interest_rate: rate,
        start_on: day,
        maturity_on: day.nullable(),
        note: nonEmptyText.optional(),
      },
    },
    ({ booksOf, body: { company_id, note = null, annual_interest_rate, ...fields } }) => {
      const books = booksOf(company_id);
      partyOf(books, fields.counterparty_party_id);
      if (fields.principal <= 0) throw badFields({ principal: 'Enter a valid principal' });
      // Only records the terms of the loan. The money is booked separately, with the bank entries.
      return loanRecord(
        registerLoan(books, {
          ...fields,
          note,
          annual_rate: Math.round(Number(annual_interest_rate) * 100_000_000),
        }),
      );
    },
  ),

  erp.post(
    '/tre/run-accrual/',
    { permission, body: { ...forCompany, period_id: id.optional(), loan_id: id.optional() } },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      const periods = body.period_id
        ? [periodOf(books, body.period_id)]
        : periodsOf(books).filter(({ ends_on, status }) => ends_on <= today() && status === 'open');
      const loans = books.get(treasuryLoans).filter((loan) => !body.loan_id || loan.id === body.loan_id);
      const posted = periods.flatMap((period) =>
        loans.filter((loan) => accrueInterest(books, loan, period, { by: user.person.id })),
      );
      return { posted_count: posted.length };
    },
  ),

  erp.post(
    '/tre/loans/:id/repay/',
    {
      permission,
      body: {
        ...forCompany,
        amount: moneyField,
        payment_account_id: id,
        transaction_date: day,
        memo: nonEmptyText.optional(),
      },
    },
    ({ booksOf, user, id: loanId, body }) => {
      const books = booksOf(body.company_id);
      const loan = loanOf(books, loanId);
      const remaining = outstandingPrincipal(loan);
      if (loan.status === 'closed') throw new Refusal(409, 'This loan is closed.');
      if (body.amount <= 0 || body.amount > remaining) {
        throw badFields({ amount: `At most ${moneyText(remaining)} is outstanding.` });
      }
      const { id: account } = moneyAccountOf(books, body.payment_account_id, 'payment_account_id');
      const { transaction_date: date, memo } = body;
      repayLoan(books, loan, body.amount, account, { date, by: user.person.id, ...(memo && { memo }) });
      return loanRecord(loan);
    },
  ),

  erp.post('/tre/loans/:id/close/', { permission, body: forCompany }, ({ booksOf, id: loanId, body }) => {
    const loan = loanOf(booksOf(body.company_id), loanId);
    if (outstandingPrincipal(loan) !== 0)
      throw new Refusal(409, 'Something of this loan is still outstanding.');
    loan.status = 'closed';
    return loanRecord(loan);
  }),

  erp.post(
    '/loc/lines/',
    {
      permission,
      body: {
        ...forCompany,
        name: nonEmptyText,
        credit_limit: moneyField,
        annual_interest_rate: z.string(),
        currency_code: nonEmptyText,
        cash_account_id: id,
        loc_liability_account_id: id,
        interest_expense_account_id: id,
        note: z.string(),
      },
    },
    ({ booksOf, body: { company_id, annual_interest_rate, ...fields } }) => {
      const books = booksOf(company_id);
      if (annual_interest_rate && !rate.safeParse(annual_interest_rate).success) {
        throw badFields({ annual_interest_rate: 'Enter 12 % as 0.12.' });
      }
      moneyAccountOf(books, fields.cash_account_id, 'cash_account_id');
      const requiredTypes = [
        ['loc_liability_account_id', 'liability'],
        ['interest_expense_account_id', 'expense'],
      ] as const;
      for (const [field, type] of requiredTypes) {
        if (accountOf(books, fields[field], field).acct_type !== type) {
          throw badFields({ [field]: `Choose an account of the type ${type}.` });
        }
      }
      const line: CreditLine = {
        id: books.next('credit-line'),
        annual_interest_rate: annual_interest_rate || '0',
        status: 'draft',
        transactions: [],
        ...fields,
      };
      books.get(creditLines).push(line);
      return lineRecord(line);
    },
  ),

  erp.post('/loc/lines/:id/activate/', { permission, body: forCompany }, ({ booksOf, id: lineId, body }) => {
    const line = creditLineOf(booksOf(body.company_id), lineId);
    if (line.status !== 'draft') throw new Refusal(409, 'Only a draft can be activated.');
    line.status = 'active';
    return lineRecord(line);
  }),

  erp.post('/loc/lines/:id/close/', { permission, body: forCompany }, ({ booksOf, id: lineId, body }) => {
    const line = creditLineOf(booksOf(body.company_id), lineId);
    if (owedOnCreditLine(line) !== 0) throw new Refusal(409, 'Something of this credit is still owed.');
    line.status = 'closed';
    return lineRecord(line);
  }),

  ...(['draw', 'repay'] as const).map((type) =>
    erp.post(
      `/loc/lines/:id/${type}/`,
      { permission, body: { ...forCompany, amount: moneyField, transaction_date: day, memo: z.string() } },
      ({ booksOf, user, id: lineId, body: { company_id, amount, transaction_date: date, memo } }) => {
        const books = booksOf(company_id);
        const line = creditLineOf(books, lineId);
        const maximum = type === 'draw' ? line.credit_limit - owedOnCreditLine(line) : owedOnCreditLine(line);
        if (line.status !== 'active') throw new Refusal(409, 'This line of credit is not active.');
        if (amount <= 0 || amount > maximum)
          throw badFields({ amount: `At most ${moneyText(maximum)} is possible.` });
        postCreditTransaction(books, line, type, amount, { date, memo, by: user.person.id });
        return lineRecord(line);
      },
    ),
  ),

  erp.post(
    '/loc/lines/:id/run-interest/',
    { permission, body: { ...forCompany, as_of: day } },
    ({ booksOf, user, id: lineId, body }) => {
      const books = booksOf(body.company_id);
      const line = creditLineOf(books, lineId);
      const amount = interestUntil(line, body.as_of);
      if (line.status !== 'active') throw new Refusal(409, 'This line of credit is not active.');
      if (amount > 0) {
        const memo = `Interest until ${body.as_of}`;
        postCreditTransaction(books, line, 'interest', amount, {
          date: body.as_of,
          memo,
          by: user.person.id,
        });
      }
      return lineRecord(line);
    },
  ),
];
