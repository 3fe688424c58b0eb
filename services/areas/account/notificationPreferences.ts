import { z } from 'zod';
import { notFound } from '../../core/refusal';
import { table } from '../../core/store';
import { account } from '../../services';

/** Which events an account is notified of, and through which channels. */

const EVENTS = [
  {
    code: 'account.new_sign_in',
    display_name: 'New sign-in',
    description: 'Somebody signed in to your account on another device.',
    channels: ['email'],
  },
  {
    code: 'billing.invoice_due',
    display_name: 'Invoice due',
    description: 'An invoice of yours has to be paid within three days.',
    channels: ['push', 'email'],
  },
  {
    code: 'crm.order_assigned',
    display_name: 'Order assigned to you',
    description: '',
    channels: ['push', 'email'],
  },
];

/** The channels that each account switched off, as `event:channel`. */
const disabledChannels = table(() => new Map<number, Set<string>>());

export default [
  account.get('/notification-preferences', {}, ({ store, account: person }) => ({
    events: EVENTS.map((event) => ({
      ...event,
      channels: event.channels.map((channel) => ({
        channel,
        enabled: !store.get(disabledChannels).get(person.id)?.has(`${event.code}:${channel}`),
      })),
    })),
  })),

  account.post(
    '/notification-preferences',
    { body: { event_code: z.string(), channel: z.string(), enabled: z.boolean() } },
    ({ store, account: person, body: { event_code, channel, enabled } }) => {
      const event = EVENTS.find(({ code }) => code === event_code);
      if (!event?.channels.includes(channel)) throw notFound('Notification');
      const off = store.get(disabledChannels).get(person.id) ?? new Set();
      if (enabled) off.delete(`${event_code}:${channel}`);
      else off.add(`${event_code}:${channel}`);
      store.get(disabledChannels).set(person.id, off);
      return {};
    },
  ),
];
