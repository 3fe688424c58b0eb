import { inCompany } from '../erp/fields';
import { fiscalPositions } from '../erp/fiscalPositions';
import { moneyText } from '../erp/money';
import { rateText, taxCodes } from '../erp/taxCodes';
import { withholdingCertificates } from '../erp/withholding';
import { erp } from '../services';

/** Tax codes, what replaces them in special cases, and certificates for what was kept back. */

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
    books(query.company_id)
      .get(withholdingCertificates)
      .map(({ base_amount, tax_amount, ...certificate }) => ({
        ...certificate,
        base_amount: moneyText(base_amount),
        tax_amount: moneyText(tax_amount),
      }))
      .reverse(),
  ),
];
