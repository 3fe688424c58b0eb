import { buildQuery, whenNotNull } from '../../common/office/calls/query';
import { colorsOf } from '../../common/office/values/colors';
import { get, post } from './request';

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

interface NewCall {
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

export const setAgentLine = (callingEnabled: boolean) =>
  post<{ calling_enabled: boolean }>(`${DIALER}agent-line/`, { calling_enabled: callingEnabled });
/** The token lets this browser speak; it is kept nowhere. */
export const createSoftphoneSession = () =>
  post<{ adapter_code: string; client_token: string }>(`${DIALER}softphone/session/`, {});
export const listDialerCampaigns = () => get<DialerCampaign[]>(`${DIALER}campaigns/`);
export const listDispositions = () => get<CallDisposition[]>(`${DIALER}dispositions/`);

export const getDialerCall = (id: number) => get<DialerCall>(callPath(id));
export const startDialerCall = (call: NewCall) => post<DialerCall>(`${DIALER}calls/`, call);
export const confirmDial = (id: number) => post<DialerCall>(`${callPath(id)}confirm-dial/`, {});
export const setCallDisposition = (id: number, code: string) =>
  post<DialerCall>(`${callPath(id)}disposition/`, { disposition_code: code });
/** Takes a call of the simulated line into its next state. */
export const mockAdvanceCall = (id: number, state: { status?: string; billable_seconds?: number } = {}) =>
  post<DialerCall>(`${callPath(id)}mock-advance/`, state);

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
/** The text goes as it was entered: `phone,name` and a line for each person. */
export const importOdmList = (list: { name: string; csv: string }) =>
  post<OutboundList>(`${LISTS}import/`, list);
export const listSuppressions = () => get<BlockedNumber[]>(`${LISTS}suppressions/`);
export const addSuppression = (number: BlockedNumber) => post(`${LISTS}suppressions/`, number);
/** People who asked never to be called. */
export const listDnc = ({ limit }: { limit?: number } = {}) =>
  get<(BlockedNumber & { added_at: string | null })[]>(
    `/api/v1/dnc/${buildQuery({ limit: whenNotNull(limit) })}`,
  );
export const addDnc = (number: BlockedNumber) => post('/api/v1/dnc/', number);

export const odmResultColor = colorsOf({ ok: 'teal', dnc: 'red', suppressed: 'red', duplicate: 'orange' });

export const dialerKeys = {
  all: ['dialer'],
  softphone: () => ['dialer', 'softphone'],
  campaigns: () => ['dialer', 'campaigns'],
  dispositions: () => ['dialer', 'dispositions'],
  call: (id: number) => ['dialer', 'call', id],
  odmLists: () => ['dialer', 'odm', 'lists'],
  odmList: (id: number) => ['dialer', 'odm', 'list', id],
  suppressions: () => ['dialer', 'odm', 'suppressions'],
  dnc: () => ['dialer', 'dnc'],
};

/** The voice that has an order confirmed: the keys to press, and what each does to the order. */
export const IVR_ORDER_CONFIRM_FLOW = {
  code: 'order_confirm',
  keys: [
    { digit: '1', action: 'confirm_order', status: 'confirmed' },
    { digit: '2', action: 'cancel_order', status: 'cancelled' },
  ],
};

export const startIvrCall = (orderId: number) =>
  post<DialerCall>('/api/v1/ivr/calls/', { order_id: orderId, flow_code: IVR_ORDER_CONFIRM_FLOW.code });

/** Presses a key on the simulated line; the time tells two presses of one key apart. */
export const mockIvrDtmf = (callId: number, digit: string) =>
  post<DialerCall>(`/api/v1/ivr/calls/${callId}/mock-dtmf/`, { digit, nonce: String(Date.now()) });

export const ivrCallStatusColor = colorsOf({
  completed: 'teal',
  created: 'blue',
  ringing: 'blue',
  answered: 'green',
  no_answer: 'orange',
  failed: 'orange',
  busy: 'orange',
});
