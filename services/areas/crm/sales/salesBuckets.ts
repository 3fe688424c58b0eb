import { z } from 'zod';
import { flag, offFlag, text } from '../../../core/fields';
import type { Store } from '../../../core/store';
import {
  bucketsOf,
  changeBucket,
  createBucket,
  removeBucket,
  reorderBuckets,
  setRuleActive,
  transferBucket,
  transferRules,
} from '../../../crm/sales/salesBuckets';
import { salesBoard } from '../../../crm/sales/salesRows';
import { requirePermission } from '../../../crm/userPermissions';
import { crm } from '../../../services';

const module = z.enum(['upselling', 'tellysales']);

const MANAGE = { upselling: 'feature.upsell_session', tellysales: 'feature.tellysales_session' } as const;
const VIEW = ['action.contact.view_upsell_status', 'action.contact.view_tellysales_status'] as const;

/** Number of contacts in each bucket and data queue. */
const countsOf = (company: Store) =>
  Object.fromEntries([...salesBoard(company)].map(([code, rows]) => [code, rows.length]));

/** The buckets of the upselling and telesales boards. */
export default [
  crm.get(
    '/api/v1/contacts/status-definitions/',
    { permission: VIEW, query: { module, active_only: offFlag.optional() } },
    ({ company, query }) =>
      bucketsOf(company, query.module).filter(({ active }) => active || query.active_only === false),
  ),

  crm.get(
    '/api/v1/contacts/status-definitions/counts/',
    { permission: VIEW, query: { module } },
    ({ company }) => countsOf(company),
  ),

  crm.post(
    '/api/v1/contacts/status-definitions/',
    { body: { module, label_bn: z.string() } },
    ({ company, user, body }) => {
      requirePermission(user, MANAGE[body.module]);
      return createBucket(company, body.module, body.label_bn);
    },
  ),

  crm.post(
    '/api/v1/contacts/status-definitions/reorder/',
    { query: { module }, body: { ordered_codes: z.array(z.string()).min(1) } },
    ({ company, user, query, body }) => {
      requirePermission(user, MANAGE[query.module]);
      return reorderBuckets(company, query.module, body.ordered_codes);
    },
  ),

  crm.post(
    '/api/v1/contacts/status-definitions/transfer/',
    { query: { module }, body: { from_code: z.string(), to_code: z.string() } },
    ({ company, user, query, body }) => {
      requirePermission(user, MANAGE[query.module]);
      return { moved: transferBucket(company, query.module, body.from_code, body.to_code) };
    },
  ),

  crm.patch(
    '/api/v1/contacts/status-definitions/:code/',
    {
      query: { module },
      body: {
        label_bn: z.string().optional(),
        code: z.string().optional(),
        active: z.literal(true).optional(),
      },
    },
    ({ company, user, params, query, body }) => {
      requirePermission(user, MANAGE[query.module]);
      return changeBucket(company, query.module, params.code ?? '', body);
    },
  ),

  crm.delete(
    '/api/v1/contacts/status-definitions/:code/',
    { query: { module, transfer_to_code: text.optional(), permanent: flag.optional() } },
    ({ company, user, params, query }) => {
      requirePermission(user, MANAGE[query.module]);
      removeBucket(company, query.module, params.code ?? '', {
        transferTo: query.transfer_to_code,
        permanent: query.permanent,
      });
    },
  ),

  crm.get(
    '/api/v1/contacts/upsell-status-transitions/',
    { permission: VIEW, query: { from_code: text.optional() } },
    ({ company, query }) =>
      company
        .get(transferRules)
        .filter(({ from }) => !query.from_code || from === query.from_code)
        .map(({ from, to, active }) => ({ from_code: from, to_status_code: to, active })),
  ),

  crm.post(
    '/api/v1/contacts/upsell-status-transitions/toggle/',
    {
      permission: MANAGE.upselling,
      body: { from_code: z.string(), to_code: z.string(), enabled: z.boolean() },
    },
    ({ company, body }) => {
      const { from, to, active } = setRuleActive(company, body.from_code, body.to_code, body.enabled);
      return { from_code: from, to_status_code: to, active };
    },
  ),
];
