import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { colorsOf } from '../../../common/office/values/colors';
import { get, post } from '../request';

/** Calls that agents make to customers. */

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

/** An outcome that agents can record for a call. */
export interface CallDisposition {
  id: number;
  code: string;
  label_bn: string;
}

export interface NewCall {
  /** `preview` waits for the agent's confirmation before dialing. */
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

const noQueryKeys = () => [];
export const dialerChanges = {
  enableLine: defineChange({
    send: () => post<{ calling_enabled: boolean }>(`${DIALER}agent-line/`, { calling_enabled: true }),
    invalidates: noQueryKeys,
    retry: 'idempotent',
  }),
  /** The response also has a token for calls from the browser, which this program doesn't make, so it is dropped. */
  openSession: defineChange({
    send: async () => {
      const session = await post<{ adapter_code: string }>(`${DIALER}softphone/session/`, {});
      return { adapter_code: session.adapter_code };
    },
    invalidates: noQueryKeys,
    retry: 'idempotent',
  }),
  /** If the response is lost, the call can't be found again: the agent has to start a new one. */
  start: defineChange({
    send: (call: NewCall) => post<DialerCall>(`${DIALER}calls/`, call),
    invalidates: noQueryKeys,
    retry: 'unsure',
  }),
  confirm: defineChange({
    send: (id: number) => post<DialerCall>(`${callPath(id)}confirm-dial/`, {}),
    invalidates: noQueryKeys,
    async retry(id) {
      const call = await getDialerCall(id);
      return call.status === 'created' ? undefined : call;
    },
  }),
  /** Moves a simulated call to its next state. */
  advance: defineChange({
    send: ({ id, ...state }: { id: number; status: string; billable_seconds?: number }) =>
      post<DialerCall>(`${callPath(id)}mock-advance/`, state),
    invalidates: () => [['dialer']],
    retry: 'idempotent',
  }),
  setDisposition: defineChange({
    send: ({ id, code }: { id: number; code: string }) =>
      post<DialerCall>(`${callPath(id)}disposition/`, { disposition_code: code }),
    invalidates: noQueryKeys,
    retry: 'idempotent',
  }),
  refresh: defineChange({ send: getDialerCall, invalidates: noQueryKeys, retry: 'idempotent' }),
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
