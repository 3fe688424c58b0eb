import { z } from 'zod';
import { day, int, text } from '../core/fields';
import { Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { decimalText } from '../crm/amounts';
import { byId } from '../crm/byId';
import { courierOf } from '../crm/couriers';
import { filled, id as oneId } from '../crm/fields';
import { COURIER_CHARGE } from '../crm/figures';
import { orders } from '../crm/orders';
import { holds, need } from '../crm/rights';
import { shipments } from '../crm/shipments';
import { colleague } from '../crm/staff';
import { dayFromNow, minutesAgo } from '../crm/times';
import type { Member } from '../people';
import { crm } from '../services';
import { connections } from './crmStores';

/** The couriers' statements, what goes to the books, problem reports and the watch over web sites. */

interface Settlement {
  id: number;
  courier_id: number;
  batch_ref: string;
  statement_date: string;
  /** As the courier wrote them. */
  lines: { awb_no: string; cod_stated: string; charge_stated: string }[];
  matched: boolean;
}

const delivered = (company: Store) =>
  company.get(orders).all.filter(({ status_code }) => status_code === 'delivered');

/** What a courier states of its last parcels; the second statement has every kind of mistake. */
const settlements = table((company): Settlement[] => {
  if (company.tenantId !== 1) return [];
  const parcels = delivered(company)
    .slice(-120)
    .flatMap(({ id }) => company.get(shipments).ofOrder(id).slice(0, 1))
    .filter(({ courier_id }) => courier_id === 1);
  const stated = (from: number, to: number) =>
    parcels.slice(from, to).map(({ awb_no, cod_amount }) => ({
      awb_no,
      cod_stated: decimalText(cod_amount),
      charge_stated: decimalText(COURIER_CHARGE),
    }));
  const faulty = stated(12, 26);
  const [first, second] = faulty;
  if (first && second) {
    first.cod_stated = decimalText(Number(first.cod_stated) - 50);
    faulty.push({ ...second }, { ...second, awb_no: 'SF-000001' });
  }
  return [
    settlement(1, 'SF-2311', -6, stated(0, 12), true),
    settlement(2, 'SF-2312', -2, faulty, true),
    settlement(3, 'SF-2313', 0, stated(26, 34), false),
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
    const result = again
      ? 'duplicate'
      : !parcel
        ? 'not_found'
        : parcel.cod_amount === Number(line.cod_stated)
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
  const [head = '', ...rows] = csv.trim().split(/\r?\n/);
  if (head.replaceAll(' ', '') !== 'awb_no,cod_stated,charge_stated' || rows.length === 0) {
    throw new Refusal(400, 'The first line has to be awb_no,cod_stated,charge_stated.', 'invalid_csv');
  }
  return rows.map((row) => {
    const [awb_no = '', cod_stated = '', charge_stated = ''] = row.split(',').map((cell) => cell.trim());
    return { awb_no, cod_stated, charge_stated };
  });
}

const SENT_AFTER = 2 * 86_400_000;
/** Orders whose sale has been posted by hand, before the nightly run. */
const posted = table(() => new Set<number>());
const syncsWithErp = ({ tenantId }: Store) => tenantId === 1;

/** The sale of each delivered order, the latest first. Some orders the books refuse. */
const postings = (company: Store) =>
  delivered(company)
    .slice(-400)
    .reverse()
    .map((order) => {
      const refused = order.id % 97 === 0;
      const sent =
        !refused && (company.get(posted).has(order.id) || Date.now() - order.status_updated_at > SENT_AFTER);
      return {
        delivery_id: order.id,
        order_id: order.id,
        status: refused ? 'failed' : sent ? 'delivered' : 'pending',
        posting_mode: syncsWithErp(company) ? 'erp' : 'local',
        attempts: refused ? 3 : sent ? 1 : 0,
        last_error: refused ? 'The period is closed.' : '',
        journal_entry_id: sent ? 90_000 + order.id : null,
        doc_no: sent ? `JV-${90_000 + order.id}` : '',
      };
    });

const REPORT_STATUSES = ['open', 'in_progress', 'solved', 'wontfix'] as const;

interface Report {
  id: number;
  title: string;
  description: string;
  page_url: string;
  status: (typeof REPORT_STATUSES)[number];
  resolution_note: string;
  reporter_user_id: number;
  created_at: string;
}

const reports = table((company): Report[] =>
  company.tenantId === 1
    ? [
        report(1, 3, 'Phone numbers copied with a blank', '/orders', 'solved', 9000),
        report(2, 4, 'Label does not fit the sticker', '/orders/20950', 'in_progress', 1700),
        report(3, 3, 'Search finds no Bengali names', '/contacts', 'open', 90),
      ]
    : [],
);

function report(
  id: number,
  reporter_user_id: number,
  title: string,
  page_url: string,
  status: Report['status'],
  minutes: number,
): Report {
  const resolution_note = status === 'solved' ? 'Mended this morning.' : '';
  const created_at = minutesAgo(minutes);
  return { id, title, description: title, page_url, status, resolution_note, reporter_user_id, created_at };
}

const resolves = (user: Member) =>
  holds(user, 'feature.bug_reports.manage') || ['founder', 'admin'].includes(user.role);
const reportJson = (company: Store) => (one: Report) => ({
  ...one,
  reporter_name: colleague(company, one.reporter_user_id)?.full_name ?? '',
});

const ownWebsites = table((company) =>
  company.tenantId === 1 ? [{ id: 101, name: 'Company page', url: 'https://honey.example' }] : [],
);

/** Connected stores are watched too. A site is looked at for the first time some minutes after it was added. */
function websites(company: Store) {
  const stores = company.get(connections).map(({ id, display_name, store_url, active }) => ({
    id,
    name: display_name,
    url: store_url,
    is_live: active,
    last_checked_at: minutesAgo(3),
    last_error: active ? '' : 'No answer within 10 seconds',
    connected: true,
  }));
  const own = company.get(ownWebsites).map((site) => ({
    ...site,
    is_live: site.id === 101 ? true : null,
    last_checked_at: site.id === 101 ? minutesAgo(3) : null,
    last_error: '',
    connected: false,
  }));
  return [...stores, ...own];
}

const managesWebsites = (user: Member) => holds(user, 'feature.websites.manage');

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
    { body: { courier_id: oneId, batch_ref: filled, statement_date: day, csv_text: text } },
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

  crm.get(
    '/api/v1/accounting/postings/',
    { query: { status: text.optional(), limit: int.optional() } },
    ({ company, query: { status, limit } }) => ({
      items: postings(company)
        .filter((one) => !status || one.status === status)
        .slice(0, limit),
      erp_sync_enabled: syncsWithErp(company),
      mode: syncsWithErp(company) ? 'erp' : 'local',
    }),
  ),
  crm.post(
    '/api/v1/accounting/postings/dispatch/',
    { body: { limit: z.number().int().positive() } },
    ({ company, body }) => {
      const waiting = postings(company).filter(({ status }) => status === 'pending' || status === 'failed');
      const tried = waiting.slice(0, body.limit);
      const sent = tried.filter(({ status }) => status === 'pending');
      for (const { order_id } of sent) company.get(posted).add(order_id);
      return {
        candidates: waiting.length,
        posted: sent.length,
        failed: tried.length - sent.length,
        skipped: waiting.length - tried.length,
      };
    },
  ),
  crm.get('/api/v1/feature-flags/erp_sync_enabled/', {}, ({ company }) => ({
    enabled: syncsWithErp(company),
  })),

  crm.get(
    '/api/v1/bug-reports/',
    { query: { status: z.enum(REPORT_STATUSES).optional() } },
    ({ company, user, query }) => ({
      scope: resolves(user) ? 'all' : 'mine',
      results: company
        .get(reports)
        .filter(
          (one) =>
            (resolves(user) || one.reporter_user_id === user.user_id) &&
            (!query.status || one.status === query.status),
        )
        .map(reportJson(company))
        .reverse(),
    }),
  ),
  crm.post(
    '/api/v1/bug-reports/',
    { body: { title: filled, description: filled, page_url: text } },
    ({ company, user, body }) => {
      const created: Report = {
        ...body,
        id: company.next('bug-report', company.get(reports).at(-1)?.id),
        status: 'open',
        resolution_note: '',
        reporter_user_id: user.user_id,
        created_at: minutesAgo(0),
      };
      company.get(reports).push(created);
      return reportJson(company)(created);
    },
  ),
  crm.patch(
    '/api/v1/bug-reports/:id/',
    { body: { status: z.enum(REPORT_STATUSES), resolution_note: z.string().optional() } },
    ({ company, user, id, body }) => {
      if (!resolves(user)) throw new Refusal(403, 'You cannot settle reports.', 'permission_denied');
      return reportJson(company)(Object.assign(byId(company.get(reports), id, 'Report'), body));
    },
  ),

  crm.get('/api/v1/websites/', {}, ({ company, user }) => ({
    results: websites(company),
    can_manage: managesWebsites(user),
  })),
  crm.post(
    '/api/v1/websites/',
    { body: { name: filled, url: z.url({ protocol: /^https?$/ }) } },
    ({ company, user, body }) => {
      need(user, 'feature.websites.manage');
      const id = company.next('website', 101);
      company.get(ownWebsites).push({ id, ...body });
      return websites(company).find((site) => site.id === id);
    },
  ),
  crm.delete('/api/v1/websites/:id/', {}, ({ company, user, id }) => {
    need(user, 'feature.websites.manage');
    const all = company.get(ownWebsites);
    all.splice(all.indexOf(byId(all, id, 'Website')), 1);
  }),
];
