import { z } from 'zod';
import { outbox } from '../../core/outbox';
import { account } from '../../services';
import { parseEmail } from './verification';

/** Contact details of the platform's support, available without signing in. */

const SUPPORT = 'support@brimvale.example';

const words = z.string().trim().min(1);

export default [
  account.open.get('/public/support-config', {}, () => ({
    email: SUPPORT,
    phone_e164: '+8809600000000',
    phone_display: '09600 000 000',
    whatsapp_url: 'https://chat.brimvale.example/support',
    hours: { text_en: 'Every day, 9 am to 10 pm', text_bn: 'প্রতিদিন, সকাল ৯টা থেকে রাত ১০টা' },
    sla_note_en: 'Most messages are answered within two hours.',
    sla_note_bn: 'বেশির ভাগ মেসেজের উত্তর দুই ঘণ্টার মধ্যে দেওয়া হয়।',
    label_en: 'Brimvale support',
    label_bn: 'Brimvale সাপোর্ট',
  })),

  account.open.post(
    '/public/contact',
    { body: { name: words, email: z.string(), message: words } },
    ({ store, body: { name, email, message } }) => {
      const text = `From ${name} <${parseEmail(email)}>:\n${message}`;
      store.get(outbox).send({ channel: 'mail', to: SUPPORT, text });
      return {};
    },
  ),
];
