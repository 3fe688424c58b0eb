/*
 * Serves the list of industry packs, which is one constant whatever company the query names, and a
 * company's till closings. Each closing keeps its fields, with the sales total and the four tender
 * amounts replaced by text. Both routes demand the same right.
 */
import { inCompany } from '../erp/fields';
import { INDUSTRY_PACKS, posClosings } from '../erp/industry';
import { moneyText } from '../erp/money';
import { erp } from '../services';

/** Industry packs and the daily closings of a till. */

const right = 'industry.manage';

export default [
  erp.get('/industry/packs', { right, query: inCompany }, () => ({ results: INDUSTRY_PACKS })),

  erp.get('/industry/pos-closings', { right, query: inCompany }, ({ books, query }) => ({
    results: books(query.company_id)
      .get(posClosings)
      .map((closing) => ({
        ...closing,
        sales_total: moneyText(closing.sales_total),
        tender_cash: moneyText(closing.tender_cash),
        tender_card: moneyText(closing.tender_card),
        tender_mobile: moneyText(closing.tender_mobile),
        tender_other: moneyText(closing.tender_other),
      })),
  })),
];
