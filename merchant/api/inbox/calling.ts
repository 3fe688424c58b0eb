import { queryOptions } from '@tanstack/react-query';
import { holds } from '../../../common/holds';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { newIn } from '../../../common/sendOnce';
import { get, post } from '../request';

/** Calls to customers: by an agent, from lists, and by the voice that asks for a key. */

export interface DialerCall {
  id: number;
  status: string;
  phone: string;
  order_id: number | null;
  provider_call_uid: string | null;
  disposition_code_id: number | null;
  call_kind?: string | null;
  ivr_flow_id?: number | null;
}

export interface DialerCampaign {
  id: number;
  name: string;
  mode: string;
}

/** What an agent can record of a call. */
export interface CallDisposition {
  id: number;
  code: string;
  label_bn: string;
}

export interface NewCall {
  /** `preview` waits for the agent's word before it dials. */
  mode: 'progressive' | 'preview';
  phone?: string;
  order_id?: number;
  list_member_id?: number;
  campaign_id?: number;
  auto_dial?: false;
}

const DIALER = '/api/v1/dialer/';
const callPath = (id: number) => `${DIALER}calls/${id}/`;

export const listDialerCampaigns = () => get<DialerCampaign[]>(`${DIALER}campaigns/`);
export const listDispositions = () => get<CallDisposition[]>(`${DIALER}dispositions/`);
export const getDialerCall = (id: number) => get<DialerCall>(callPath(id));

export const dialerQueries = {
  campaigns: () => queryOptions({ queryKey: ['dialer', 'campaigns'], queryFn: listDialerCampaigns }),
  dispositions: () => queryOptions({ queryKey: ['dialer', 'dispositions'], queryFn: listDispositions }),
};

const nothing = () => [];
export const dialerChanges = {
  enableLine: defineChange({
    send: () => post<{ calling_enabled: boolean }>(`${DIALER}agent-line/`, { calling_enabled: true }),
    touches: nothing,
    again: 'harmless',
  }),
  /** The token that comes with it would let this browser speak. Nothing here does, so it is not kept. */
  openSession: defineChange({
    send: async () => {
      const session = await post<{ adapter_code: string }>(`${DIALER}softphone/session/`, {});
      return { adapter_code: session.adapter_code };
    },
    touches: nothing,
    again: 'harmless',
  }),
  /** A call whose answer was lost can neither be found nor held: the agent has to dial anew. */
  start: defineChange({
    send: (call: NewCall) => post<DialerCall>(`${DIALER}calls/`, call),
    touches: nothing,
    again: 'unsure',
  }),
  confirm: defineChange({
    send: (id: number) => post<DialerCall>(`${callPath(id)}confirm-dial/`, {}),
    touches: nothing,
    async again(id) {
      const call = await getDialerCall(id);
      return call.status === 'created' ? undefined : call;
    },
  }),
  /** Takes a call of the simulated line into its next state. */
  advance: defineChange({
    send: ({ id, ...state }: { id: number; status: string; billable_seconds?: number }) =>
      post<DialerCall>(`${callPath(id)}mock-advance/`, state),
    touches: () => [['dialer']],
    again: 'harmless',
  }),
  setDisposition: defineChange({
    send: ({ id, code }: { id: number; code: string }) =>
      post<DialerCall>(`${callPath(id)}disposition/`, { disposition_code: code }),
    touches: nothing,
    again: 'harmless',
  }),
  refresh: defineChange({ send: getDialerCall, touches: nothing, again: 'harmless' }),
};

export const callStatusColor = colorsOf({
  completed: 'teal',
  ringing: 'blue',
  queued: 'blue',
  answered: 'green',
  no_answer: 'orange',
  failed: 'orange',
  busy: 'orange',
});

export interface OutboundListMember {
  id: number;
  phone: string;
  full_name: string | null;
  order_id: number | null;
  /** Only `ok` may be called. */
  validation_status: string;
}

export interface OutboundList {
  id: number;
  name: string;
  status: string;
  row_count: number;
  bad_row_count: number;
  members?: OutboundListMember[];
}

/** A number that is not to be called. */
export interface BlockedNumber {
  phone: string;
  reason: string;
}

const LISTS = '/api/v1/odm/';

export const listOdmLists = () => get<OutboundList[]>(`${LISTS}lists/`);
export const getOdmList = (id: number) => get<OutboundList>(`${LISTS}lists/${id}/`);
export const listSuppressions = () => get<BlockedNumber[]>(`${LISTS}suppressions/`);
/** People who asked never to be called. */
export const listDnc = ({ limit }: { limit?: number } = {}) =>
  get<(BlockedNumber & { added_at: string | null })[]>(
    `/api/v1/dnc/${buildQuery({ limit: whenNotNull(limit) })}`,
  );

/** As many as are shown. */
const DNC_ENTRIES = 500;
export const outboundQueries = {
  lists: () => queryOptions({ queryKey: ['dialer', 'odm', 'lists'], queryFn: listOdmLists }),
  list: (id: number) =>
    queryOptions({ queryKey: ['dialer', 'odm', 'list', id], queryFn: () => getOdmList(id) }),
  suppressions: () =>
    queryOptions({ queryKey: ['dialer', 'odm', 'suppressions'], queryFn: listSuppressions }),
  dnc: () => queryOptions({ queryKey: ['dialer', 'dnc'], queryFn: () => listDnc({ limit: DNC_ENTRIES }) }),
};

export const outboundChanges = {
  /** The text goes as it was entered: `phone,name` and a line for each person. */
  importList: defineChange({
    send: (list: { name: string; csv: string }) => post<Pick<OutboundList, 'id'>>(`${LISTS}import/`, list),
    touches: () => [['dialer', 'odm', 'lists']],
    again: newIn(
      listOdmLists,
      ({ name, row_count, bad_row_count }, { csv, ...sent }) =>
        holds({ name }, sent) && row_count + bad_row_count === csv.trim().split('\n').length - 1,
    ),
  }),
  /** A number stands in each of the two lists once. */
  suppress: defineChange({
    send: (number: BlockedNumber) => post(`${LISTS}suppressions/`, number),
    touches: () => [['dialer', 'odm', 'suppressions']],
    again: 'harmless',
  }),
  addDnc: defineChange({
    send: (number: BlockedNumber) => post('/api/v1/dnc/', number),
    touches: () => [['dialer', 'dnc']],
    again: 'harmless',
  }),
};

export const odmResultColor = colorsOf({ ok: 'teal', dnc: 'red', suppressed: 'red', duplicate: 'orange' });

/** The voice that has an order confirmed: the keys to press, and what each does to the order. */
export const IVR_ORDER_CONFIRM_FLOW = {
  code: 'order_confirm',
  keys: [
    { digit: '1', action: 'confirm_order', status: 'confirmed' },
    { digit: '2', action: 'cancel_order', status: 'cancelled' },
  ],
};

export const ivrChanges = {
  /** As with an agent's call, one whose answer was lost cannot be found again. */
  start: defineChange({
    send: (orderId: number) =>
      post<DialerCall>('/api/v1/ivr/calls/', { order_id: orderId, flow_code: IVR_ORDER_CONFIRM_FLOW.code }),
    touches: nothing,
    again: 'unsure',
  }),
  /** Presses a key on the simulated line, which moves the order. */
  pressKey: defineChange({
    send: ({ callId, digit }: { callId: number; digit: string }, _key, pressedAt) =>
      post<DialerCall>(`/api/v1/ivr/calls/${callId}/mock-dtmf/`, { digit, nonce: String(pressedAt) }),
    touches: () => [['orders']],
    again: 'keyed',
  }),
};

export const ivrCallStatusColor = colorsOf({
  completed: 'teal',
  created: 'blue',
  ringing: 'blue',
  answered: 'green',
  no_answer: 'orange',
  failed: 'orange',
  busy: 'orange',
});
