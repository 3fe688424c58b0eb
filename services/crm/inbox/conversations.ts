import { minutesAgo } from '../../core/days';
import { liveSockets } from '../../core/live';
import { hasSamples, type Store, table } from '../../core/store';

/** Conversations with customers on all channels. */

export interface Message {
  id: number;
  direction: 'in' | 'out';
  body: string;
  occurred_at: string;
  delivery_status: 'sent' | 'delivered' | 'read' | 'failed';
  sent_by_name: string;
  is_internal_note: boolean;
  is_mock: boolean;
  attachments: object[];
}

export interface Conversation {
  id: number;
  channel: string;
  channel_thread_uid: string;
  channel_account_name: string;
  /** The Facebook page that received it. */
  page_id: string | null;
  state: 'open' | 'resolved' | 'archived';
  contact_id: number | null;
  assigned_user: number | null;
  /** The last message that staff have seen. */
  read_to: number;
  messages: Message[];
}

const PAGE = { page_id: '104482910037', channel_account_name: 'Sundarban Honey House' };

/** A sample message: minutes ago, direction, and text. */
type Line = [minutes: number, direction: 'in' | 'out', body: string, more?: Partial<Message>];

type Thread = Partial<Conversation> &
  Pick<Conversation, 'channel' | 'channel_thread_uid'> & { lines: Line[] };

const SAMPLES: Thread[] = [
  {
    channel: 'whatsapp',
    channel_thread_uid: '8801711000001',
    channel_account_name: 'Honey House WhatsApp',
    contact_id: 1,
    assigned_user: 3,
    lines: [
      [180, 'in', 'Assalamu alaikum, is the 1 kg mustard honey in stock?'],
      [176, 'out', 'Wa alaikum assalam! Yes, ৳ 850 with delivery in Dhaka.', { delivery_status: 'read' }],
      [
        12,
        'in',
        'Please send two jars to this address.',
        {
          attachments: [
            { location: { latitude: 23.7461, longitude: 90.3742, name: 'House 14, Road 27, Dhanmondi' } },
          ],
        },
      ],
    ],
  },
  {
    ...PAGE,
    channel: 'fb_comment',
    channel_thread_uid: '104482910037_5521:7001',
    contact_id: 2,
    lines: [[40, 'in', 'Price of the sidr honey?']],
  },
  {
    ...PAGE,
    channel: 'fb_messenger',
    channel_thread_uid: '7001',
    contact_id: 2,
    read_to: Number.POSITIVE_INFINITY,
    lines: [
      [2900, 'in', 'Do you deliver to Sylhet?'],
      [2880, 'out', 'We do, it takes two to three days.', { delivery_status: 'delivered' }],
      [2879, 'out', 'Regular customer, offer the 5 % discount.', { is_internal_note: true }],
    ],
  },
  {
    channel: 'customer_portal',
    channel_thread_uid: 'consumer-3',
    contact_id: 3,
    lines: [[65, 'in', 'My parcel shows "hold". When will it arrive?']],
  },
  {
    ...PAGE,
    channel: 'fb_messenger',
    channel_thread_uid: '7044',
    read_to: Number.POSITIVE_INFINITY,
    lines: [
      [1500, 'in', 'One jar was broken.'],
      [
        1499,
        'in',
        '',
        {
          attachments: [
            { type: 'image', payload: { url: '/media/products/hny-com.svg', mime_type: 'image/svg+xml' } },
          ],
        },
      ],
      [1440, 'out', 'Sorry for that! We send a new one tomorrow.', { delivery_status: 'failed' }],
    ],
  },
  {
    channel: 'whatsapp',
    channel_thread_uid: '8801711000012',
    channel_account_name: 'Honey House WhatsApp',
    contact_id: 4,
    state: 'resolved',
    read_to: Number.POSITIVE_INFINITY,
    lines: [
      [7300, 'in', 'Payment sent by bKash.', { attachments: [{ document: { filename: 'receipt.pdf' } }] }],
      [7290, 'out', 'Received, thank you.', { delivery_status: 'read' }],
    ],
  },
  {
    channel: 'whatsapp',
    channel_thread_uid: '8801912000009',
    channel_account_name: 'Honey House WhatsApp',
    state: 'archived',
    read_to: Number.POSITIVE_INFINITY,
    lines: [[60_000, 'in', 'Wrong number, sorry.']],
  },
];

/** Older conversations that are resolved and read, as in the inbox of a busy shop. */
const OLD_THREADS: Thread[] = Array.from({ length: 60 }, (_, index) => {
  const isWhatsapp = index % 3 === 0;
  const minutes = 8000 + index * 700;
  const lines: Line[] = [
    [minutes + 9, 'in', 'Is it possible to change the delivery address?'],
    [minutes, 'out', 'Yes, until the courier has taken the parcel.', { delivery_status: 'read' }],
  ];
  return {
    ...(isWhatsapp ? { channel_account_name: 'Honey House WhatsApp' } : PAGE),
    channel: isWhatsapp ? 'whatsapp' : 'fb_messenger',
    channel_thread_uid: isWhatsapp ? `88017110001${String(index).padStart(2, '0')}` : String(7100 + index),
    contact_id: index + 20,
    state: 'resolved',
    read_to: Number.POSITIVE_INFINITY,
    // One conversation is long.
    lines: index > 0 ? lines : Array.from({ length: 40 }, () => lines).flat(),
  };
});

export function createMessage(
  company: Store,
  direction: Message['direction'],
  body: string,
  more: Partial<Message> = {},
) {
  return {
    id: company.next('inbox-message'),
    direction,
    body,
    occurred_at: new Date().toISOString(),
    delivery_status: 'sent',
    sent_by_name: '',
    is_internal_note: false,
    is_mock: false,
    attachments: [],
    ...more,
  } satisfies Message;
}

export const conversations = table((company) =>
  (hasSamples(company) ? [...SAMPLES, ...OLD_THREADS] : []).map(
    ({ lines, ...thread }): Conversation => ({
      id: company.next('conversation'),
      channel_account_name: '',
      page_id: null,
      state: 'open',
      contact_id: null,
      assigned_user: null,
      read_to: 0,
      ...thread,
      messages: lines.map(([minutes, direction, body, more]) =>
        createMessage(company, direction, body, {
          occurred_at: minutesAgo(minutes),
          ...(direction === 'out' && { sent_by_name: 'Arif Hossain' }),
          ...more,
        }),
      ),
    }),
  ),
);

/** Notifies the company's open inboxes of a change. */
export function notifyInboxes(store: Store, company: Store, kind: string): void {
  store
    .get(liveSockets)
    .send('crm', { event: 'inbox', kind }, ({ tenant_id }) => tenant_id === company.tenantId);
}
