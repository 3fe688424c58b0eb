import { isIP } from 'node:net';
import { z } from 'zod';
import { Refusal } from '../../../core/refusal';
import { hasSamples, type Store, sampleTable, table } from '../../../core/store';
import { members } from '../../../people';
import { crm } from '../../../services';
import { notify } from './notifications';

/** Suspicious IP addresses, and users' requests about their own data. */

interface Visit {
  ip: string;
  kind: 'order' | 'order_burst' | 'blocked_attempt';
  at: number;
}

const DAY = 86_400_000;
/** Number of orders within a day from which an IP address is suspicious. */
const SUSPICIOUS_ORDERS = 3;

const hoursAgo = (hours: number) => Date.now() - hours * 3_600_000;

/** Visits logged by the checkout, oldest first. */
export const checkoutVisits = sampleTable((): Visit[] => {
  const orders = (ip: string, count: number) =>
    Array.from({ length: count }, (_, index): Visit => ({ ip, kind: 'order', at: hoursAgo(20 - index) }));
  return [
    { ip: '203.0.113.80', kind: 'order_burst', at: hoursAgo(70) },
    ...orders('103.48.16.9', 1),
    ...orders('203.0.113.42', 7),
    { ip: '203.0.113.42', kind: 'order_burst', at: hoursAgo(13) },
    ...orders('2001:db8:41::7', 3),
    { ip: '198.51.100.23', kind: 'blocked_attempt', at: hoursAgo(4) },
    { ip: '192.0.2.66', kind: 'blocked_attempt', at: hoursAgo(2) },
  ];
});

/** Reasons by blocked IP address. */
const blocked = table(
  (company) => new Map<string, string>(hasSamples(company) ? [['198.51.100.23', 'Fake orders']] : []),
);
const blockedByPlatform = table(() => new Set(['192.0.2.66']));

function activity(store: Store, company: Store) {
  const all = company.get(checkoutVisits);
  const blocks = company.get(blocked);
  const addresses = new Set([...all.toReversed().map(({ ip }) => ip), ...blocks.keys()]);
  return [...addresses]
    .map((ip) => {
      const own = all.filter((visit) => visit.ip === ip);
      return {
        ip,
        order_count_24h: own.filter(({ kind, at }) => kind === 'order' && at > Date.now() - DAY).length,
        last_event_kind: own.findLast(({ kind }) => kind !== 'order')?.kind ?? '',
        blocked: blocks.has(ip),
        blocked_reason: blocks.get(ip) ?? '',
        platform_blocked: store.get(blockedByPlatform).has(ip),
      };
    })
    .filter(
      (one) =>
        one.order_count_24h >= SUSPICIOUS_ORDERS ||
        one.last_event_kind ||
        one.blocked ||
        one.platform_blocked,
    );
}

export default [
  crm.get('/api/v1/security/ips/', { permission: 'feature.fraud_review' }, ({ store, company }) => ({
    ips: activity(store, company),
  })),

  crm.post(
    '/api/v1/security/ips/block/',
    { permission: 'feature.fraud_review', body: { ip: z.string(), reason: z.string().min(1).optional() } },
    ({ company, body }) => {
      if (!isIP(body.ip)) throw new Refusal(400, `${body.ip} is not an IP address.`, 'invalid_ip');
      company.get(blocked).set(body.ip, body.reason ?? '');
      return {};
    },
  ),

  crm.post(
    '/api/v1/security/ips/unblock/',
    { permission: 'feature.fraud_review', body: { ip: z.string() } },
    ({ company, body }) => {
      company.get(blocked).delete(body.ip);
      return {};
    },
  ),

  crm.post(
    '/api/v1/auth/me/data-requests/',
    { body: { request_type: z.literal('export') } },
    ({ company, user }) => {
      const admins = company.get(members).filter(({ role }) => role === 'owner' || role === 'admin');
      const ids = admins.map(({ user_id }) => user_id);
      notify(company, ids, 'ডেটা এক্সপোর্টের অনুরোধ', `${user.full_name} নিজের ডেটা চেয়েছেন।`);
      return {};
    },
  ),
];
