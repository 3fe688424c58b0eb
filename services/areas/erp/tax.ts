import { z } from 'zod';
import { download } from '../../core/downloads';
import { day } from '../../core/fields';
import { notFound } from '../../core/refusal';
import { forCompany, id, inCompany, nonEmptyText } from '../../erp/fields';
import { fiscalPositions } from '../../erp/fiscalPositions';
import { moneyField, moneyText, quantityField, share } from '../../erp/money';
import { partyOf } from '../../erp/parties';
import { badFields } from '../../erp/refusals';
import { rateText, taxCodes } from '../../erp/taxCodes';
import { draftTaxDocument, postTaxDocument, taxDocumentRecord, taxDocuments } from '../../erp/taxDocuments';
import { computeTaxReturn, taxReturnAsCsv, taxReturnOf, taxReturns } from '../../erp/taxReturns';
import { type WithholdingCertificate, withholdingCertificates } from '../../erp/withholding';
import { erp } from '../../services';

/** Tax codes, fiscal positions that replace them, and withholding certificates. */

const certificateRecord = (certificate: WithholdingCertificate) => ({
  ...certificate,
  base_amount: moneyText(certificate.base_amount),
  tax_amount: moneyText(certificate.tax_amount),
});

const permission = 'tax.manage';
/** A fraction, stored in millionths. */
const rate = z
  .string()
  .regex(/^\d(\.\d{1,6})?$/, 'must be a fraction, such as 0.15')
  .transform((text) => Math.round(Number(text) * 1_000_000));

const positionFields = {
  name: nonEmptyText,
  region_tag: z.string().nullable(),
  remaps: z.array(z.strictObject({ from_tax_code_id: id, to_tax_code_id: id })),
  account_remaps: z.array(z.strictObject({ from_account_id: id, to_account_id: id })),
};

const documentFields = {
  ...forCompany,
  doc_type: z.enum(['sale', 'purchase']),
  doc_date: day,
  party_id: id,
  fiscal_position_id: id.nullable(),
  memo: z.string(),
  mushak_challan_no: z.string().nullable(),
  post: z.literal(false),
  lines: z
    .array(
      z.strictObject({
        tax_code_id: id,
        qty: quantityField,
        unit_price: moneyField,
        description: z.string(),
        hs_code: z.string().nullable(),
        unit: nonEmptyText,
      }),
    )
    .min(1),
};

export default [
  erp.get('/tax/codes', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id)
      .get(taxCodes)
      .map((code) => ({ ...code, rate: rateText(code.rate) })),
  ),

  erp.get('/tax/fiscal-positions', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(fiscalPositions),
  ),

  erp.get('/tax/withholding-certificates', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(withholdingCertificates).map(certificateRecord).reverse(),
  ),

  erp.post(
    '/tax/codes',
    {
      permission,
      body: {
        ...forCompany,
        code: nonEmptyText,
        name: nonEmptyText,
        tax_type: z.enum(['vat', 'gst', 'sales', 'excise', 'withholding']),
        rate,
        price_includes_tax: z.boolean(),
        classification: z.enum(['standard', 'zero_rated', 'exempt', 'out_of_scope']),
        valid_from: day.nullable(),
        valid_to: day.nullable(),
        output_account_id: id.nullable(),
        input_account_id: id.nullable(),
      },
    },
    ({ booksOf, body: { company_id, ...fields } }) => {
      const books = booksOf(company_id);
      const all = books.get(taxCodes);
      if (all.some(({ code }) => code === fields.code)) {
        throw badFields({ code: `There is a code ${fields.code} already.` });
      }
      const code = { id: books.next('tax-code'), ...fields };
      all.push(code);
      return { ...code, rate: rateText(code.rate) };
    },
  ),

  erp.post(
    '/tax/fiscal-positions',
    { permission, body: { ...forCompany, code: nonEmptyText, ...positionFields } },
    ({ booksOf, body: { company_id, remaps: tax_maps, account_remaps: account_maps, ...fields } }) => {
      const books = booksOf(company_id);
      const all = books.get(fiscalPositions);
      if (all.some(({ code }) => code === fields.code)) {
        throw badFields({ code: `There is a position ${fields.code} already.` });
      }
      const added = { id: books.next('fiscal-position'), ...fields, tax_maps, account_maps };
      all.push(added);
      return added;
    },
  ),

  erp.patch(
    '/tax/fiscal-positions/:id',
    { permission, body: { ...forCompany, ...positionFields } },
    ({
      booksOf,
      id: positionId,
      body: { company_id, remaps: tax_maps, account_remaps: account_maps, ...fields },
    }) => {
      const existing = booksOf(company_id)
        .get(fiscalPositions)
        .find((one) => one.id === positionId);
      if (!existing) throw notFound('Fiscal position');
      return Object.assign(existing, fields, { tax_maps, account_maps });
    },
  ),

  erp.post(
    '/tax/documents/simulate',
    { permission, body: documentFields },
    ({ booksOf, body: { company_id, post: _, ...fields } }) => {
      const books = booksOf(company_id);
      return taxDocumentRecord(books, draftTaxDocument(books, fields));
    },
  ),

  erp.post(
    '/tax/documents',
    { permission, body: documentFields },
    ({ booksOf, body: { company_id, post: _, ...fields } }) => {
      const books = booksOf(company_id);
      const draft = { id: books.next('tax-document'), ...draftTaxDocument(books, fields) };
      books.get(taxDocuments).push(draft);
      return { id: draft.id, ...taxDocumentRecord(books, draft) };
    },
  ),

  erp.post(
    '/tax/documents/:id/post',
    { permission, body: forCompany },
    ({ booksOf, user, id: documentId, body }) => {
      const books = booksOf(body.company_id);
      const posted = postTaxDocument(books, documentId, user.person.id);
      return { id: documentId, ...taxDocumentRecord(books, posted) };
    },
  ),

  erp.post(
    '/tax/returns/compute',
    {
      permission,
      body: {
        ...forCompany,
        period_start: day,
        period_end: day,
        label: nonEmptyText.optional(),
        treasury_challan_no: z.string().nullable(),
        treasury_amount: moneyField.nullable(),
        treasury_deposit_date: day.nullable(),
        treasury_bank_or_code: z.string().nullable(),
      },
    },
    ({ booksOf, body: { company_id, ...request } }) => {
      const books = booksOf(company_id);
      if (request.period_end < request.period_start) {
        throw badFields({ period_end: 'The period ends before it begins.' });
      }
      const computed = computeTaxReturn(books, request);
      books.get(taxReturns).push(computed);
      return computed;
    },
  ),

  erp.get(
    '/tax/returns/:id/export',
    { permission, query: { ...inCompany, format: z.enum(['json', 'csv']) } },
    ({ booksOf, id: returnId, query }) => {
      const computed = taxReturnOf(booksOf(query.company_id), returnId);
      if (query.format === 'json') return computed;
      return download(`\uFEFF${taxReturnAsCsv(computed)}`, 'text/csv', `mushak-${computed.period_start}.csv`);
    },
  ),

  erp.post(
    '/tax/withholding-certificates',
    {
      permission,
      body: {
        ...forCompany,
        cert_type: z.enum(['vds', 'tds']),
        cert_no: nonEmptyText,
        cert_date: day,
        party_id: id,
        tax_code_id: id.nullable(),
        base_amount: moneyField,
        rate: rate.nullable(),
        source_type: nonEmptyText,
        source_id: id,
        memo: z.string(),
      },
    },
    ({ booksOf, body: { company_id, rate: enteredRate, memo: _, ...fields } }) => {
      const books = booksOf(company_id);
      partyOf(books, fields.party_id);
      const code = books.get(taxCodes).find((one) => one.id === fields.tax_code_id);
      const appliedRate = code?.rate ?? enteredRate;
      if (appliedRate === null) throw badFields({ rate: 'Choose a tax code or enter a rate.' });
      const certificate = {
        id: books.next('withholding-certificate'),
        ...fields,
        tax_amount: share(fields.base_amount, appliedRate, 1_000_000),
      };
      books.get(withholdingCertificates).push(certificate);
      return certificateRecord(certificate);
    },
  ),
];
