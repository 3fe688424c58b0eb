import { z } from 'zod';
import { minutesAgo } from '../../../core/days';
import { int, text } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { type Store, sampleTable, table } from '../../../core/store';
import { byId } from '../../../crm/byId';
import { mobile, nonEmptyText, id as oneId, typedId } from '../../../crm/fields';
import { setStatus } from '../../../crm/orders/changes';
import { latestOrder, type Order, orders } from '../../../crm/orders/orders';
import { isMobile, phoneKey } from '../../../crm/phones';
import { readPeople } from '../../../crm/sales/csv';
import { crm } from '../../../services';

/** Simulated phone calls, call lists, and blocked numbers. */

interface Call {
  id: number;
  status: string;
  phone: string;
  order_id: number | null;
  provider_call_uid: string | null;
  disposition_code_id: number | null;
  call_kind: 'agent' | 'ivr';
  ivr_flow_id: number | null;
}

/** Keypresses of voice calls that were already handled, so that a retried request has no effect. */
const presses = table(() => new Set<string>());

const calls = table((): Call[] => []);
const callOf = (company: Store, id: number) => byId(company.get(calls), id, 'Call');

const DISPOSITIONS = [
  { code: 'connected', label_bn: 'কথা হয়েছে' },
  { code: 'call_back', label_bn: 'পরে কল দিতে বলেছেন' },
  { code: 'no_answer', label_bn: 'ধরেননি' },
  { code: 'wrong_number', label_bn: 'ভুল নম্বর' },
].map((disposition, index) => ({ id: index + 1, ...disposition }));

const CAMPAIGNS = [
  { id: 1, name: 'Repeat customers', mode: 'progressive' },
  { id: 2, name: 'Winter offer', mode: 'preview' },
];

interface Blocked {
  phone: string;
  reason: string;
  added_at: string;
}

const blockList = (numbers: [phone: string, reason: string, minutes: number][]) =>
  sampleTable((): Blocked[] =>
    numbers.map(([phone, reason, minutes]) => ({ phone, reason, added_at: minutesAgo(minutes) })),
  );
const doNotCall = blockList([
  ['01711000014', 'user_request', 60_000],
  ['01819000222', 'court_order', 9000],
]);
const suppressed = blockList([['01711000013', 'manual', 3000]]);

const isOn = (list: readonly Blocked[], phone: string) =>
  list.some((one) => phoneKey(one.phone) === phoneKey(phone));

/** Adds a number, or replaces the reason if it is already listed. */
function addToBlockList(list: Blocked[], entry: { phone: string; reason: string }): Blocked {
  const known = list.find(({ phone }) => phoneKey(phone) === phoneKey(entry.phone));
  if (known) return Object.assign(known, entry);
  const added = { ...entry, added_at: minutesAgo(0) };
  list.push(added);
  return added;
}

interface Member {
  id: number;
  phone: string;
  full_name: string | null;
  order_id: number | null;
}

interface List {
  id: number;
  name: string;
  members: Member[];
}

const newMember = (company: Store, phone: string, full_name: string | null): Member => ({
  id: company.next('list-member'),
  phone,
  full_name,
  order_id: latestOrder(company.get(orders).byPhone(phone))?.id ?? null,
});

const lists = sampleTable((company): List[] => [
  {
    id: 1,
    name: 'Customers of last winter',
    members: [
      newMember(company, '01711000001', 'Nusrat Jahan'),
      newMember(company, '01711000012', 'Good Customer'),
      newMember(company, '01711000013', 'Doubtful Customer'),
      newMember(company, '01711000014', 'Bad Customer'),
      newMember(company, '01711000001', null),
    ],
  },
]);

function listJson(company: Store, { members, ...list }: List) {
  const seen = new Set<string>();
  const checked = members.map((member) => {
    const key = phoneKey(member.phone);
    const again = seen.has(key);
    seen.add(key);
    const validation_status = again
      ? 'duplicate'
      : isOn(company.get(doNotCall), member.phone)
        ? 'dnc'
        : isOn(company.get(suppressed), member.phone)
          ? 'suppressed'
          : isMobile(key)
            ? 'ok'
            : 'invalid';
    return { ...member, validation_status };
  });
  const good = checked.filter(({ validation_status }) => validation_status === 'ok').length;
  return {
    ...list,
    status: 'ready',
    row_count: good,
    bad_row_count: checked.length - good,
    members: checked,
  };
}

function startCall(company: Store, fields: Omit<Call, 'id' | 'disposition_code_id' | 'provider_call_uid'>) {
  if (isOn(company.get(doNotCall), fields.phone)) {
    throw new Refusal(409, `${fields.phone} asked not to be called.`, 'do_not_call');
  }
  const call: Call = {
    ...fields,
    id: company.next('call'),
    provider_call_uid: fields.status === 'created' ? null : crypto.randomUUID(),
    disposition_code_id: null,
  };
  company.get(calls).push(call);
  return call;
}

const phoneAndReason = { phone: mobile, reason: nonEmptyText };
/** Statuses in which orders are confirmed by an automated voice call. */
const RINGING = new Set(['pending', 'no_response']);
const DIGITS: Record<string, string> = { '1': 'confirmed', '2': 'cancelled' };

function checkRinging({ id, status_code }: Order): void {
  if (RINGING.has(status_code)) return;
  throw new Refusal(409, `Order ${id} is ${status_code}, neither pending nor no_response.`, 'wrong_status');
}

export default [
  crm.post('/api/v1/dialer/agent-line/', { body: { calling_enabled: z.boolean() } }, ({ body }) => body),
  crm.post('/api/v1/dialer/softphone/session/', { body: {} }, () => ({
    adapter_code: 'mock_voice',
    client_token: crypto.randomUUID(),
  })),
  crm.get('/api/v1/dialer/campaigns/', {}, () => CAMPAIGNS),
  crm.get('/api/v1/dialer/dispositions/', {}, () => DISPOSITIONS),

  crm.post(
    '/api/v1/dialer/calls/',
    {
      body: {
        mode: z.enum(['progressive', 'preview']),
        phone: mobile.optional(),
        order_id: typedId.optional(),
        list_member_id: typedId.optional(),
        campaign_id: oneId.optional(),
        auto_dial: z.literal(false).optional(),
      },
    },
    ({ company, body }) => {
      const member = company
        .get(lists)
        .flatMap(({ members }) => members)
        .find(({ id }) => id === body.list_member_id);
      const order_id = body.order_id ?? member?.order_id ?? null;
      const phone =
        body.phone ?? member?.phone ?? (order_id && company.get(orders).get(order_id).receiver.phone);
      if (!phone) throw new Refusal(400, 'There is nobody to call.', 'missing_field');
      const status = body.mode === 'preview' ? 'created' : 'ringing';
      return startCall(company, { status, phone, order_id, call_kind: 'agent', ivr_flow_id: null });
    },
  ),
  crm.get('/api/v1/dialer/calls/:id/', {}, ({ company, id }) => callOf(company, id)),
  crm.post('/api/v1/dialer/calls/:id/confirm-dial/', { body: {} }, ({ company, id }) => {
    const call = callOf(company, id);
    if (call.status !== 'created') throw new Refusal(409, 'This call was made already.', 'already_dialled');
    return Object.assign(call, { status: 'ringing', provider_call_uid: crypto.randomUUID() });
  }),
  crm.post(
    '/api/v1/dialer/calls/:id/disposition/',
    { body: { disposition_code: text } },
    ({ company, id, body }) => {
      const disposition = DISPOSITIONS.find(({ code }) => code === body.disposition_code);
      if (!disposition) throw new Refusal(400, `There is no disposition ${body.disposition_code}.`);
      return Object.assign(callOf(company, id), { disposition_code_id: disposition.id });
    },
  ),
  crm.post(
    '/api/v1/dialer/calls/:id/mock-advance/',
    {
      body: {
        status: z.enum(['ringing', 'answered', 'completed', 'no_answer', 'busy', 'failed']).optional(),
        billable_seconds: z.number().int().nonnegative().optional(),
      },
    },
    ({ company, id, body: { status = 'answered' } }) => Object.assign(callOf(company, id), { status }),
  ),

  crm.get('/api/v1/odm/lists/', {}, ({ company }) =>
    company
      .get(lists)
      .map((list) => listJson(company, list))
      .map(({ members: _, ...list }) => list),
  ),
  crm.get('/api/v1/odm/lists/:id/', {}, ({ company, id }) =>
    listJson(company, byId(company.get(lists), id, 'List')),
  ),
  crm.post(
    '/api/v1/odm/import/',
    { permission: 'action.tellysales.upload_raw_leads', body: { name: nonEmptyText, csv: z.string() } },
    ({ company, body }) => {
      const people = readPeople('phone,name', body.csv);
      const all = company.get(lists);
      const list = {
        id: company.next('call-list', all.at(-1)?.id),
        name: body.name,
        members: people.map(({ phone, name }) => newMember(company, phone, name || null)),
      };
      all.push(list);
      return listJson(company, list);
    },
  ),

  crm.get('/api/v1/odm/suppressions/', {}, ({ company }) => company.get(suppressed)),
  crm.post('/api/v1/odm/suppressions/', { body: phoneAndReason }, ({ company, body }) =>
    addToBlockList(company.get(suppressed), body),
  ),
  crm.get('/api/v1/dnc/', { query: { limit: int.optional() } }, ({ company, query }) =>
    company.get(doNotCall).toReversed().slice(0, query.limit),
  ),
  crm.post('/api/v1/dnc/', { body: phoneAndReason }, ({ company, body }) =>
    addToBlockList(company.get(doNotCall), body),
  ),

  crm.post(
    '/api/v1/ivr/calls/',
    { body: { order_id: oneId, flow_code: z.literal('order_confirm') } },
    ({ company, body: { order_id } }) => {
      const order = company.get(orders).get(order_id);
      checkRinging(order);
      const { phone } = order.receiver;
      return startCall(company, { status: 'ringing', phone, order_id, call_kind: 'ivr', ivr_flow_id: 1 });
    },
  ),
  crm.post(
    '/api/v1/ivr/calls/:id/mock-dtmf/',
    { body: { digit: z.string().length(1), nonce: text } },
    ({ company, id, body }) => {
      const call = callOf(company, id);
      const press = `${id} ${body.nonce}`;
      if (company.get(presses).has(press)) return call;
      company.get(presses).add(press);
      const status = DIGITS[body.digit];
      if (!status) return Object.assign(call, { status: 'answered' });
      if (call.status === 'completed') throw new Refusal(409, 'This call has ended.', 'call_ended');
      const order = company.get(orders).get(call.order_id ?? 0);
      // Checked again, because staff may have changed the status during the call.
      checkRinging(order);
      setStatus(company, order, status, { user: null, via: 'ivr', reason: `Pressed ${body.digit}` });
      return Object.assign(call, { status: 'completed' });
    },
  ),
];
