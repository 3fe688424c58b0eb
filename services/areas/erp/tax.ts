import { z } from 'zod';
import { download } from '../../core/downloads';
import { day } from '../../core/fields';
import { notFound } from '../../core/refusal';
import { forCompany, id, inCompany, words } from '../../erp/fields';
import { fiscalPositions } from '../../erp/fiscalPositions';
import { moneyField, moneyText, quantityField, share } from '../../erp/money';
import { partyOf } from '../../erp/parties';
import { badFields } from '../../erp/refusals';
import { rateText, taxCodes } from '../../erp/taxCodes';
import { draftTaxDocument, postTaxDocument, taxDocumentRecord, taxDocuments } from '../../erp/taxDocuments';
import { computeReturn, returnAsCsv, taxReturnOf, taxReturns } from '../../erp/taxReturns';
import { type WithholdingCertificate, withholdingCertificates } from '../../erp/withholding';
import { erp } from '../../services';

/** Tax codes, fiscal positions that replace them, and withholding certificates. */

const certificateRecord = (certificate: WithholdingCertificate) => ({
  ...certificate,
  base_amount: moneyText(certificate.base_amount),
  tax_amount: moneyText(certificate.tax_amount),
});

const right = 'tax.manage';
/** A fraction, stored in millionths. */
const rate = z
  .string()
  .regex(/^\d(\.\d{1,6})?$/, 'must be a fraction, such as 0.15')
  .transform((text) => Math.round(Number(text) * 1_000_000));

const position = {
  name: words,
  region_tag: z.string().nullable(),
  remaps: z.array(z.strictObject({ from_tax_code_id: id, to_tax_code_id: id })),
  account_remaps: z.array(z.strictObject({ from_account_id: id, to_account_id: id })),
};

const document = {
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
        unit: words,
      }),
    )
    .min(1),
};

export default [
  erp.get('/tax/codes', { query: inCompany }, ({ books, query }) =>
    books(query.company_id)
      .get(taxCodes)
      .map((code) => ({ ...code, rate: rateText(code.rate) })),
  ),

  erp.get('/tax/fiscal-positions', { query: inCompany }, ({ books, query }) =>
    books(query.company_id).get(fiscalPositions),
  ),

  erp.get('/tax/withholding-certificates', { query: inCompany }, ({ books, query }) =>
    books(query.company_id).get(withholdingCertificates).map(certificateRecord).reverse(),
  ),

  erp.post(
    '/tax/codes',
    {
      right,
      body: {
        ...forCompany,
        code: words,
        name: words,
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
    ({ books, body: { company_id, ...given } }) => {
      const own = books(company_id);
      const all = own.get(taxCodes);
      if (all.some(({ code }) => code === given.code)) {
        throw badFields({ code: `There is a code ${given.code} already.` });
      }
      const code = { id: own.next('tax-code'), ...given };
      all.push(code);
      return { ...code, rate: rateText(code.rate) };
    },
  ),

  erp.post(
    '/tax/fiscal-positions',
    { right, body: { ...forCompany, code: words, ...position } },
    ({ books, body: { company_id, remaps: tax_maps, account_remaps: account_maps, ...given } }) => {
      const own = books(company_id);
      const all = own.get(fiscalPositions);
      if (all.some(({ code }) => code === given.code)) {
        throw badFields({ code: `There is a position ${given.code} already.` });
      }
      const added = { id: own.next('fiscal-position'), ...given, tax_maps, account_maps };
      all.push(added);
      return added;
    },
  ),

  erp.patch(
    '/tax/fiscal-positions/:id',
    { right, body: { ...forCompany, ...position } },
    ({
      books,
      id: positionId,
      body: { company_id, remaps: tax_maps, account_remaps: account_maps, ...given },
    }) => {
      const known = books(company_id)
        .get(fiscalPositions)
        .find((one) => one.id === positionId);
      if (!known) throw notFound('Fiscal position');
      return Object.assign(known, given, { tax_maps, account_maps });
    },
  ),

  erp.post(
    '/tax/documents/simulate',
    { right, body: document },
    ({ books, body: { company_id, post: _, ...given } }) => {
      const own = books(company_id);
      return taxDocumentRecord(own, draftTaxDocument(own, given));
    },
  ),

  erp.post(
    '/tax/documents',
    { right, body: document },
    ({ books, body: { company_id, post: _, ...given } }) => {
      const own = books(company_id);
      const draft = { id: own.next('tax-document'), ...draftTaxDocument(own, given) };
      own.get(taxDocuments).push(draft);
      return { id: draft.id, ...taxDocumentRecord(own, draft) };
    },
  ),

  erp.post(
    '/tax/documents/:id/post',
    { right, body: forCompany },
    ({ books, user, id: documentId, body }) => {
      const own = books(body.company_id);
      const posted = postTaxDocument(own, documentId, user.person.id);
      return { id: documentId, ...taxDocumentRecord(own, posted) };
    },
  ),

  erp.post(
    '/tax/returns/compute',
    {
      right,
      body: {
        ...forCompany,
        period_start: day,
        period_end: day,
        label: words.optional(),
        treasury_challan_no: z.string().nullable(),
        treasury_amount: moneyField.nullable(),
        treasury_deposit_date: day.nullable(),
        treasury_bank_or_code: z.string().nullable(),
      },
    },
    ({ books, body: { company_id, ...request } }) => {
      const own = books(company_id);
      if (request.period_end < request.period_start) {
        throw badFields({ period_end: 'The period ends before it begins.' });
      }
      const computed = computeReturn(own, request);
      own.get(taxReturns).push(computed);
      return computed;
    },
  ),

  erp.get(
    '/tax/returns/:id/export',
    { right, query: { ...inCompany, format: z.enum(['json', 'csv']) } },
    ({ books, id: returnId, query }) => {
      const computed = taxReturnOf(books(query.company_id), returnId);
      if (query.format === 'json') return computed;
      return download(`\uFEFF${returnAsCsv(computed)}`, 'text/csv', `mushak-${computed.period_start}.csv`);
    },
  ),

  erp.post(
    '/tax/withholding-certificates',
    {
      right,
      body: {
        ...forCompany,
        cert_type: z.enum(['vds', 'tds']),
        cert_no: words,
        cert_date: day,
        party_id: id,
        tax_code_id: id.nullable(),
        base_amount: moneyField,
        rate: rate.nullable(),
        source_type: words,
        source_id: id,
        memo: z.string(),
      },
    },
    ({ books, body: { company_id, rate: ownRate, memo: _, ...given } }) => {
      const own = books(company_id);
      partyOf(own, given.party_id);
      const code = own.get(taxCodes).find((one) => one.id === given.tax_code_id);
      const used = code?.rate ?? ownRate;
      if (used === null) throw badFields({ rate: 'Choose a tax code or enter a rate.' });
      const certificate = {
        id: own.next('withholding-certificate'),
        ...given,
        tax_amount: share(given.base_amount, used, 1_000_000),
      };
      own.get(withholdingCertificates).push(certificate);
      return certificateRecord(certificate);
    },
  ),
];
