import { z } from 'zod';
import { callJson, claimNextCall, releaseCall, waitingCalls } from '../../../crm/orders/confirmQueue';
import { decideFraudCheck, fraudCheckJson, fraudChecks, runFraudCheck } from '../../../crm/orders/fraud';
import { customerIntelligence, refreshCourierReport } from '../../../crm/orders/intelligence';
import { orders } from '../../../crm/orders/orders';
import { crm } from '../../../services';

const DECISIONS = ['needs_review', 'approved', 'rejected', 'auto_ok', 'pending'] as const;

/** Steps before an order is shipped: the confirmation call and the review of suspicious customers. */
export default [
  crm.get('/api/v1/queues/order_confirm/items/', {}, ({ company }) => waitingCalls(company).map(callJson)),

  crm.post(
    '/api/v1/queues/order_confirm/claim-next/',
    { permission: 'feature.confirm_order', body: {} },
    ({ company, user }) => ({ item: claimNextCall(company, user) }),
  ),

  crm.post(
    '/api/v1/queues/items/:id/release/',
    {
      permission: 'feature.confirm_order',
      body: { complete: z.boolean(), outcome: z.literal('call_completed').optional() },
    },
    ({ company, user, id, body }) => {
      releaseCall(company, user, id, body.complete);
      return {};
    },
  ),

  crm.get('/api/v1/orders/:id/fraud-check/', {}, ({ company, id }) => {
    const order = company.get(orders).get(id);
    return fraudChecks(company, ({ order_id }) => order_id === order.id).map(fraudCheckJson);
  }),

  crm.post(
    '/api/v1/orders/:id/fraud-check/',
    { permission: 'feature.fraud_review', body: { adapter_code: z.literal('mock_fraud') } },
    ({ company, id, body }) => {
      const check = runFraudCheck(company, company.get(orders).get(id), body.adapter_code);
      return fraudCheckJson(check);
    },
  ),

  crm.get('/api/v1/fraud-checks/', { query: { decision: z.enum(DECISIONS) } }, ({ company, query }) =>
    fraudChecks(company, ({ decision }) => decision === query.decision).map(fraudCheckJson),
  ),

  crm.post(
    '/api/v1/fraud-checks/:id/decide/',
    {
      permission: 'feature.fraud_review',
      body: { decision: z.enum(['approved', 'rejected']), reason: z.string().min(1).optional() },
    },
    ({ company, user, id, body }) => fraudCheckJson(decideFraudCheck(company, user, id, body)),
  ),

  crm.get('/api/v1/customer-intelligence/', { query: { phone: z.string().min(1) } }, ({ company, query }) =>
    customerIntelligence(company, query.phone),
  ),

  crm.post(
    '/api/v1/customer-intelligence/refresh/',
    { body: { phone: z.string().min(1) } },
    ({ company, body }) => refreshCourierReport(company, body.phone),
  ),
];
