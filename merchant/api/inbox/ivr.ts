import { defineChange } from '../../../common/office/calls/defineChange';
import { colorsOf } from '../../../common/office/values/colors';
import { post } from '../request';
import type { DialerCall } from './dialer';

/** The automated call that asks customers to confirm an order: the keys, and what each does to the order. */
export const IVR_ORDER_CONFIRM_FLOW = {
  code: 'order_confirm',
  keys: [
    { digit: '1', action: 'confirm_order', status: 'confirmed' },
    { digit: '2', action: 'cancel_order', status: 'cancelled' },
  ],
};

export const ivrChanges = {
  /** As with an agent's call, the call can't be found again if the response is lost. */
  start: defineChange({
    send: (orderId: number) =>
      post<DialerCall>('/api/v1/ivr/calls/', { order_id: orderId, flow_code: IVR_ORDER_CONFIRM_FLOW.code }),
    invalidates: () => [],
    retry: 'unsure',
  }),
  /** Simulates a key press of the customer, which changes the order's status. */
  pressKey: defineChange({
    send: ({ callId, digit }: { callId: number; digit: string }, _key, pressedAt) =>
      post<DialerCall>(`/api/v1/ivr/calls/${callId}/mock-dtmf/`, { digit, nonce: String(pressedAt) }),
    invalidates: () => [['orders']],
    retry: 'keyed',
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
