import { z } from 'zod';
import { int, text } from '../../../core/fields';
import { type Store, table } from '../../../core/store';
import { deliveredOrders } from '../../../crm/orders/orders';
import { crm } from '../../../services';

/** Sales that are posted to the books. */

const SENT_AFTER = 2 * 86_400_000;
/** Orders whose sale was posted manually, before the nightly run. */
const posted = table(() => new Set<number>());
const syncsWithErp = ({ tenantId }: Store) => tenantId === 1;
const modeOf = (company: Store): 'erp' | 'local' => (syncsWithErp(company) ? 'erp' : 'local');

/** Postings of delivered orders, the latest first. Some are pending until the nightly run, some failed. */
const postings = (company: Store) =>
  deliveredOrders(company)
    .slice(-400)
    .reverse()
    .map((order) => {
      const refused = order.id % 97 === 0;
      const waits = order.id % 3 === 0 && Date.now() - order.status_updated_at < SENT_AFTER;
      const sent = !refused && (!waits || company.get(posted).has(order.id));
      return {
        delivery_id: order.id,
        order_id: order.id,
        status: refused ? 'failed' : sent ? 'delivered' : 'pending',
        posting_mode: modeOf(company),
        attempts: refused ? 3 : sent ? 1 : 0,
        last_error: refused ? 'The period is closed.' : '',
        journal_entry_id: sent ? 90_000 + order.id : null,
        doc_no: sent ? `JV-${90_000 + order.id}` : '',
      };
    });

export default [
  crm.get(
    '/api/v1/accounting/postings/',
    { permission: 'feature.expense', query: { status: text.optional(), limit: int.optional() } },
    ({ company, query: { status, limit } }) => ({
      items: postings(company)
        .filter((one) => !status || one.status === status)
        .slice(0, limit),
      erp_sync_enabled: syncsWithErp(company),
      mode: modeOf(company),
    }),
  ),
  crm.post(
    '/api/v1/accounting/postings/dispatch/',
    { permission: 'feature.expense', body: { limit: z.number().int().positive() } },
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
  crm.get('/api/v1/feature-flags/erp_sync_enabled/', { permission: 'feature.expense' }, ({ company }) => ({
    enabled: syncsWithErp(company),
  })),
];
