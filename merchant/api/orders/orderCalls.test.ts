import { expect, test, vi } from 'vitest';
import { ApiError } from '../../../common/office/calls/ApiError';
import { listFollowUps } from '../inbox/followUps';
import { listWfaRules } from '../inbox/wfa';
import { ensureContactId, listContacts, searchContactByPhone } from '../sales/contacts';
import { dataQueueChanges } from '../sales/dataQueues';
import { bucketChanges, listStatusDefinitions } from '../sales/statusDefinitions';
import { getTellysalesKpi, listTellysalesBuckets } from '../sales/telesales';
import { listOrderIds, listOrders, orderChanges } from './orders';
import { listColumnDuplicates, listWorkflowColumns } from './orderWorkflows';
import { listPayments, paymentChanges } from './payments';
import { listCouriers } from './shipments';

const apiRequest = vi.hoisted(() => vi.fn());
vi.mock('../../frame/client', async (original) => ({
  ...(await original<typeof import('../../frame/client')>()),
  apiRequest,
}));

const payment = { order_id: 7, gateway: 'bkash', amount: '500', kind: 'advance' } as const;

/** The expected requests, without the common prefix of their paths. */
test.each<[string, () => Promise<unknown>, string?]>([
  ['GET orders/', () => listOrders({})],
  ['GET orders/', () => listOrders({ page_size: 0, q: '', contact_id: '', recycled: false, ids: [] })],
  [
    'GET orders/?page_size=25&cursor=c&contact_id=0&created_by=0&ids=5%2C9',
    () => listOrders({ ids: [5, 9], created_by: 0, contact_id: 0, page_size: 25, cursor: 'c' }),
  ],
  ['GET orders/?unassigned=1', () => listOrders({ show_duplicates: '0', unassigned: true })],
  ['GET orders/ids/?limit=1&show_duplicates=1', () => listOrderIds({ show_duplicates: true, limit: 1 })],
  ['POST orders/3/recycle/', () => orderChanges.recycle.run({ id: 3 })],
  [
    'POST orders/3/items/4/remove/',
    () => orderChanges.removeItem.run({ id: 3, itemId: 4 }),
    '{"reason":"manual remove"}',
  ],
  ['GET order-workflows/raw/columns/', () => listWorkflowColumns('raw')],
  ['GET order-workflows/raw/columns/?recycled=1', () => listWorkflowColumns('raw', { recycled: true })],
  ['GET order-workflows/raw/columns/a%20b%2Fc/duplicates/', () => listColumnDuplicates('raw', 'a b/c')],
  [
    'GET order-workflows/raw/columns/hold/duplicates/?scope=workflow',
    () => listColumnDuplicates('raw', 'hold', 'workflow'),
  ],
  ['GET payments/', () => listPayments()],
  ['GET payments/?order_id=0', () => listPayments({ order_id: 0 })],
  ['GET couriers/', () => listCouriers()],
  ['GET contacts/?q=x&limit=50', () => listContacts({ limit: 50, offset: 0, q: 'x' })],
  ['GET contacts/search/?phone=%2B880+17-1', () => searchContactByPhone('+880 17-1')],
  ['GET contacts/status-definitions/?module=upselling', () => listStatusDefinitions('upselling')],
  [
    'DELETE contacts/status-definitions/a%2Fb/?module=tellysales&permanent=1',
    () => bucketChanges.remove.run({ module: 'tellysales', code: 'a/b', permanent: true }),
  ],
  ['GET contacts/tellysales-status/definitions/?active_only=0', () => listTellysalesBuckets(false)],
  [
    'GET contacts/tellysales-status/kpi/?employee_user_id=4',
    () => getTellysalesKpi({ from: '', employee_user_id: 4 }),
  ],
  [
    'DELETE contacts/data-queue-contact-assignments/',
    () => dataQueueChanges.takeOut.run({ contactIds: [1, 2], code: 'q' }),
    '{"contact_ids":[1,2],"data_queue_code":"q"}',
  ],
  [
    'DELETE contacts/data-queue-assignments/Data_queue-1/',
    () =>
      dataQueueChanges.assign.run({
        code: 'Data_queue-1',
        opened: { user_id: 3 },
        edited: { user_id: null },
      }),
  ],
  ['GET follow-ups/?assignee_user=0', () => listFollowUps({ due: '', assignee_user: 0 })],
  ['GET wfa/rules/?active=false', () => listWfaRules(false)],
])('%s', async (request, call, body) => {
  apiRequest.mockReset().mockResolvedValue([]);
  await call();
  const [path, init] = apiRequest.mock.lastCall as [string, RequestInit | undefined];
  expect(`${init?.method ?? 'GET'} ${path.replace('/api/v1/', '')}`).toBe(request);
  expect(init?.body).toBe(body);
});

test('uses the payment reference as idempotency key, in any script', async () => {
  const keyFor = async (txn_ref?: string) => {
    apiRequest.mockReset().mockResolvedValue([]);
    await paymentChanges.create.run({ ...payment, ...(txn_ref && { txn_ref }) });
    const [, { headers, body }] = apiRequest.mock.lastCall as [string, RequestInit];
    expect(JSON.parse(body as string).txn_ref).toBe(txn_ref);
    return new Headers(headers).get('Idempotency-Key');
  };
  expect(await keyFor()).toBeNull();
  expect(await keyFor('TX 1042')).toBe('TX 1042');
  expect(decodeURIComponent((await keyFor('বিকাশ–৭')) ?? '')).toBe('বিকাশ–৭');
});

test('uses the existing contact if the phone number is already taken', async () => {
  const contact = { full_name: 'Rina', customer_type: 'regular', tags: [], roles: ['customer'] };
  const refusal = (details: object) =>
    new ApiError(409, { error: { code: 'duplicate_contact', details } }, 'Conflict');
  apiRequest.mockReset();
  expect(await ensureContactId(contact, 9)).toBe(9);
  expect(apiRequest).not.toHaveBeenCalled();

  apiRequest.mockRejectedValueOnce(refusal({ existing_contact_id: '42' }));
  expect(await ensureContactId(contact)).toBe(42);
  apiRequest.mockRejectedValueOnce(refusal({}));
  await expect(ensureContactId(contact)).rejects.toThrow('Conflict');
});
