import { z } from 'zod';
import { day } from '../../core/fields';
import { notFound } from '../../core/refusal';
import { companyOf } from '../../erp/companies';
import { forCompany, inCompany, nonEmptyText } from '../../erp/fields';
import {
  INDUSTRY_PACKS,
  type PosClosing,
  posClosings,
  postClosing,
  refuseSecondClosing,
  totalOfTenders,
} from '../../erp/industry';
import { moneyField, moneyText } from '../../erp/money';
import { badFields } from '../../erp/refusals';
import { erp } from '../../services';

/** Industry packs, and daily closings of the point of sale. */

const permission = 'industry.manage';

const record = (closing: PosClosing) => ({
  ...closing,
  sales_total: moneyText(closing.sales_total),
  tender_cash: moneyText(closing.tender_cash),
  tender_card: moneyText(closing.tender_card),
  tender_mobile: moneyText(closing.tender_mobile),
  tender_other: moneyText(closing.tender_other),
});

export default [
  erp.get('/industry/packs', { permission, query: inCompany }, () => ({ results: INDUSTRY_PACKS })),

  erp.get('/industry/pos-closings', { permission, query: inCompany }, ({ booksOf, query }) => ({
    results: booksOf(query.company_id).get(posClosings).map(record),
  })),

  erp.post(
    '/industry/packs/apply',
    { permission, body: { ...forCompany, pack: nonEmptyText } },
    ({ tenant, body }) => {
      const pack = INDUSTRY_PACKS.find(({ code }) => code === body.pack);
      if (!pack) throw notFound('Industry pack');
      companyOf(tenant.store, body.company_id).settings.industry_pack = pack.code;
      return { pack: pack.code, message: `${pack.label} is applied.` };
    },
  ),

  erp.post(
    '/industry/pos-closings',
    {
      permission,
      body: {
        ...forCompany,
        business_date: day,
        currency_code: nonEmptyText,
        sales_total: moneyField,
        tender_cash: moneyField,
        tender_card: moneyField,
        tender_mobile: moneyField,
        tender_other: moneyField,
        memo: z.string().nullable(),
      },
    },
    ({ booksOf, body: { company_id, ...fields } }) => {
      if (fields.sales_total <= 0) throw badFields({ sales_total: 'Amount must be greater than zero.' });
      if (totalOfTenders(fields) !== fields.sales_total) {
        throw badFields({ sales_total: 'The tenders do not add up to the sales.' });
      }
      const books = booksOf(company_id);
      refuseSecondClosing(books, fields.business_date);
      const closing: PosClosing = {
        id: books.next('pos-closing'),
        ...fields,
        status: 'draft',
        journal_entry_id: null,
      };
      books.get(posClosings).unshift(closing);
      return record(closing);
    },
  ),

  erp.post(
    '/industry/pos-closings/:id/post',
    { permission, body: forCompany },
    ({ booksOf, user, id: closingId, body }) => {
      const books = booksOf(body.company_id);
      const closing = books.get(posClosings).find((one) => one.id === closingId);
      if (!closing) throw notFound('Closing');
      postClosing(books, closing, user.person.id);
      return record(closing);
    },
  ),
];
