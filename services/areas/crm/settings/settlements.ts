import { dayFromNow } from '../../../core/days';
import { text } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { type Store, sampleTable } from '../../../core/store';
import { decimalText } from '../../../crm/amounts';
import { byId } from '../../../crm/byId';
import { nonEmptyText, id as oneId } from '../../../crm/fields';
import { COURIER_CHARGE, typedDay } from '../../../crm/figures/figures';
import { courierOf } from '../../../crm/orders/couriers';
import { deliveredOrders } from '../../../crm/orders/orders';
import { shipments } from '../../../crm/orders/shipments';
import { readCsv } from '../../../crm/sales/csv';
import { crm } from '../../../services';

/** Statements of couriers about the money they collected, compared with the shipments. */

interface Settlement {
  id: number;
  courier_id: number;
  batch_ref: string;
  statement_date: string;
  /** Amounts as the courier wrote them. */
  lines: { awb_no: string; cod_stated: string; charge_stated: string }[];
  matched: boolean;
}

/** Statements about a courier's latest parcels. The second one has every kind of mistake. */
const settlements = sampleTable((company): Settlement[] => {
  const parcels = deliveredOrders(company)
    .slice(-120)
    .flatMap(({ id }) => company.get(shipments).ofOrder(id).slice(0, 1))
    .filter(({ courier_id }) => courier_id === 1);
  const statementLines = (from: number, to: number) =>
    parcels.slice(from, to).map(({ awb_no, cod_amount }) => ({
      awb_no,
      cod_stated: decimalText(cod_amount),
      charge_stated: decimalText(COURIER_CHARGE),
    }));
  const faulty = statementLines(12, 26);
  const [first, second] = faulty;
  if (first && second) {
    first.cod_stated = decimalText(Number(first.cod_stated) - 50);
    faulty.push({ ...second }, { ...second, awb_no: 'SF-000001' });
  }
  return [
    settlement(1, 'SF-2311', -6, statementLines(0, 12), true),
    settlement(2, 'SF-2312', -2, faulty, true),
    settlement(3, 'SF-2313', 0, statementLines(26, 34), false),
  ];
});

function settlement(
  id: number,
  batch_ref: string,
  days: number,
  lines: Settlement['lines'],
  matched: boolean,
) {
  return { id, courier_id: 1, batch_ref, statement_date: dayFromNow(days), lines, matched };
}

function matchLines(company: Store, { lines, matched }: Settlement) {
  const seen = new Set<string>();
  return lines.map((line, index) => {
    const parcel = company.get(shipments).byAwb(line.awb_no);
    const again = seen.has(line.awb_no);
    seen.add(line.awb_no);
    // Some couriers write thousands separators.
    const statedAmount = Number(line.cod_stated.replaceAll(',', ''));
    const result = again
      ? 'duplicate'
      : !parcel
        ? 'not_found'
        : parcel.cod_amount === statedAmount
          ? 'matched'
          : 'amount_mismatch';
    return {
      id: index + 1,
      ...line,
      match_status: matched ? result : 'pending',
      shipment_id: matched ? (parcel?.id ?? null) : null,
    };
  });
}

function settlementJson(company: Store, batch: Settlement) {
  const lines = matchLines(company, batch);
  const count = (status: string) => lines.filter(({ match_status }) => match_status === status).length;
  const { lines: _, matched, ...known } = batch;
  return {
    ...known,
    status: !matched ? 'uploaded' : count('matched') === lines.length ? 'matched' : 'discrepancy',
    match: matched
      ? {
          match_rate_pct: Math.round((count('matched') / lines.length) * 100),
          matched: count('matched'),
          amount_mismatch: count('amount_mismatch'),
          not_found: count('not_found'),
          duplicate: count('duplicate'),
        }
      : null,
    lines,
  };
}

function parseStatement(csv: string): Settlement['lines'] {
  const [heads = [], ...rows] = readCsv(csv).map((row) => row.map((cell) => cell.trim()));
  if (heads.join().toLowerCase() !== 'awb_no,cod_stated,charge_stated' || rows.length === 0) {
    throw new Refusal(400, 'The first line has to be awb_no,cod_stated,charge_stated.', 'invalid_csv');
  }
  return rows.map(([awb_no = '', cod_stated = '', charge_stated = '']) => ({
    awb_no,
    cod_stated,
    charge_stated,
  }));
}

export default [
  crm.get('/api/v1/settlements/', {}, ({ company }) =>
    company
      .get(settlements)
      .map((batch) => settlementJson(company, batch))
      .map(({ lines: _, ...batch }) => batch)
      .reverse(),
  ),
  crm.get('/api/v1/settlements/:id/', {}, ({ company, id }) =>
    settlementJson(company, byId(company.get(settlements), id, 'Settlement')),
  ),
  crm.post(
    '/api/v1/settlements/',
    {
      body: { courier_id: oneId, batch_ref: nonEmptyText, statement_date: typedDay, csv_text: text },
    },
    ({ company, body: { csv_text, ...fields } }) => {
      courierOf(company, fields.courier_id);
      const all = company.get(settlements);
      const id = company.next('settlement', all.at(-1)?.id);
      all.push({ id, ...fields, lines: parseStatement(csv_text), matched: false });
      return settlementJson(company, byId(all, id, 'Settlement'));
    },
  ),
  crm.post('/api/v1/settlements/:id/match/', { body: {} }, ({ company, id }) =>
    settlementJson(
      company,
      Object.assign(byId(company.get(settlements), id, 'Settlement'), { matched: true }),
    ),
  ),
];
