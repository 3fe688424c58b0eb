import { z } from 'zod';
import { decimal, int } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { amount, id as oneId, required } from '../../../crm/fields';
import { orders } from '../../../crm/orders/orders';
import {
  GATEWAYS,
  linkPayment,
  paymentJson,
  paymentMatch,
  paymentOf,
  paymentsOf,
  recordPayment,
  refund,
} from '../../../crm/orders/payments';
import {
  ITEM_CONDITIONS,
  inspectReturnedItem,
  RETURN_REASONS,
  recentReturns,
  rejectReturn,
  returnJson,
  returnOf,
  returnsOfOrder,
  startReturn,
} from '../../../crm/orders/returns';
import { advancedSettings } from '../../../crm/settings/settings';
import { requirePermission } from '../../../crm/userPermissions';
import { crm } from '../../../services';

/** Checks that the Idempotency-Key header repeats the reference, percent-encoded if a header can't hold it. */
function idempotencyKey(request: Request, reference: string | undefined): string | null {
  const header = request.headers.get('Idempotency-Key');
  if (header === null ? reference : header !== reference && safeDecode(header) !== reference) {
    throw new Refusal(400, 'Idempotency-Key and txn_ref have to be the same.', 'invalid_request');
  }
  return reference ?? null;
}

function safeDecode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** Payments by customers, and returns. */
export default [
  crm.get('/api/v1/payments/', { query: { order_id: int.optional() } }, ({ company, query }) =>
    paymentsOf(company, query.order_id).map(paymentJson),
  ),

  crm.post(
    '/api/v1/payments/',
    {
      permission: ['feature.order_update', 'feature.new_order'],
      body: {
        order_id: oneId,
        gateway: z.enum(GATEWAYS),
        amount,
        kind: z.literal('advance'),
        txn_ref: z.string().min(1).optional(),
      },
    },
    ({ company, user, request, body: { txn_ref, ...body } }) => {
      // The user who created the order may also record its advance payment.
      const { created_by } = company.get(orders).get(body.order_id);
      if (created_by !== user.user_id) requirePermission(user, 'feature.order_update');
      const key = idempotencyKey(request, txn_ref);
      if (!txn_ref && company.get(advancedSettings).toggles.mandatory_advance_transaction_id) {
        throw new Refusal(400, 'A transaction reference is required.', 'missing_field');
      }
      const { order_id, gateway } = body;
      const payment = recordPayment(
        company,
        { order_id, gateway, amount: body.amount, txn_ref: txn_ref ?? '' },
        key,
      );
      return paymentJson(payment);
    },
  ),

  crm.post(
    '/api/v1/payments/:id/link/',
    { permission: 'feature.order_update', body: { order_id: oneId } },
    ({ company, id, body }) => {
      const payment = paymentOf(company, id);
      linkPayment(company, payment, company.get(orders).get(body.order_id));
      return paymentJson(payment);
    },
  ),

  crm.post(
    '/api/v1/payments/:id/refunds/',
    { permission: 'feature.order_update', body: { amount, reason: z.string() } },
    ({ company, id, body }) => {
      required(body.reason, 'A reason');
      const payment = paymentOf(company, id);
      refund(company, payment, body.amount);
      return paymentJson(payment);
    },
  ),

  crm.get('/api/v1/orders/:id/payment-match/', {}, ({ company, id }) =>
    paymentMatch(company.get(orders).get(id)),
  ),

  crm.get('/api/v1/returns/', { query: { limit: int } }, ({ company, query }) => ({
    results: recentReturns(company, query.limit).map((one) => returnJson(company, one)),
  })),

  crm.get('/api/v1/orders/:id/returns/', {}, ({ company, id }) =>
    returnsOfOrder(company, company.get(orders).get(id).id).map((one) => returnJson(company, one)),
  ),

  crm.post(
    '/api/v1/orders/:id/returns/',
    {
      permission: 'action.order.return',
      body: {
        reason_code: z.enum(RETURN_REASONS),
        courier_charge: decimal,
        shipment_id: oneId.optional(),
        reason_note: z.string().min(1).optional(),
      },
    },
    ({ company, user, id, body }) => {
      const created = startReturn(company, company.get(orders).get(id), user, body);
      return returnJson(company, created);
    },
  ),

  crm.post(
    '/api/v1/returns/:id/inspect/',
    {
      permission: 'action.order.return',
      body: {
        order_item_id: oneId,
        qty_received: decimal,
        condition: z.enum(ITEM_CONDITIONS),
        restock: z.boolean(),
      },
    },
    ({ company, user, id, body }) => inspectReturnedItem(company, returnOf(company, id), user, body),
  ),

  crm.post(
    '/api/v1/returns/:id/reject/',
    { permission: 'feature.return_order', body: {} },
    ({ company, user, id }) => {
      const one = returnOf(company, id);
      rejectReturn(company, one, user);
      return returnJson(company, one);
    },
  ),
];
