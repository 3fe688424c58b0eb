import { defineChange } from '../../../common/office/calls/defineChange';
import { colorsOf } from '../../../common/office/values/colors';
import { post } from '../request';
import type { DialerCall } from './dialer';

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
    invalidates: () => [],
    retry: 'unsure',
  }),
  /** Presses a key on the simulated line, which moves the order. */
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
