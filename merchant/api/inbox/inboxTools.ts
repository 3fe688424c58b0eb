import { formatLocalDate } from '../../../common/office/values/dates';
import { API_BASE } from '../../frame/addresses';
import type { Conversation } from './conversations';

/** What the inbox and staff chat screens share besides their calls. */

/** The live channel, which tells the inbox that something changed. */
export const inboxSocketUrl = () => `${API_BASE.replace(/^http/, 'ws')}/ws/inbox/`;

const CHANNEL_LABEL_KEYS = {
  fb_comment: 'inbox.channelFbComment',
  fb_messenger: 'inbox.channelFbMessenger',
  whatsapp: 'inbox.channelWhatsapp',
  customer_portal: 'inbox.channelCustomerPortal',
} as const;

export const channelLabelKey = (channel: string) =>
  CHANNEL_LABEL_KEYS[channel as keyof typeof CHANNEL_LABEL_KEYS] ?? 'inbox.channelOther';

type Thread = Pick<Conversation, 'id' | 'channel' | 'channel_thread_uid' | 'contact_id'>;

/** Who writes in a Facebook thread; comments and messages of one person have the same key. */
export function facebookPersonKey({ channel, channel_thread_uid: uid }: Thread): string | null {
  if (channel === 'fb_messenger') return uid || null;
  return channel === 'fb_comment' && uid.includes(':') ? uid.slice(uid.lastIndexOf(':') + 1) : null;
}

const PARTNERS: Readonly<Record<string, string>> = {
  fb_comment: 'fb_messenger',
  fb_messenger: 'fb_comment',
};

/** The messages of somebody who commented, or their comment; preferably under the same contact. */
export function findPairedThread<Listed extends Thread>(list: readonly Listed[], thread: Thread) {
  const person = facebookPersonKey(thread);
  if (person === null) return null;
  const candidates = list.filter(
    (one) =>
      one.id !== thread.id && one.channel === PARTNERS[thread.channel] && facebookPersonKey(one) === person,
  );
  const agrees = ({ contact_id }: Thread) =>
    !thread.contact_id || !contact_id || contact_id === thread.contact_id;
  return candidates.find(agrees) ?? candidates[0] ?? null;
}

const AVATAR_COLORS = ['#00a884', '#53bdeb', '#d67229', '#7f66ff', '#e0699c', '#bf9b30', '#6a7fdb'];

/** One name always has the same colour. */
export function avatarColor(name: string): string {
  let hash = 0;
  for (let index = 0; index < name.length; index += 1) hash = (hash * 31 + name.charCodeAt(index)) | 0;
  return AVATAR_COLORS[Math.abs(hash) % AVATAR_COLORS.length] as string;
}

type Time = string | null | undefined;

const inBritish = (options: Intl.DateTimeFormatOptions) => {
  const format = new Intl.DateTimeFormat('en-GB', options);
  return (date: Date) => format.format(date);
};
const clock = inBritish({ hour: '2-digit', minute: '2-digit' });
const shortDay = inBritish({ day: 'numeric', month: 'short' });
const longDay = inBritish({ day: 'numeric', month: 'short', year: 'numeric' });

interface Labels {
  today(date: Date): string;
  yesterday(date: Date): string;
  older(date: Date): string;
}

/** Writes a time by how far its day lies back on this machine's calendar. */
const labelled =
  ({ today, yesterday, older }: Labels) =>
  (time: Time, now = new Date()): string => {
    const date = new Date(time ?? '');
    if (Number.isNaN(date.getTime())) return '';
    const day = formatLocalDate(date);
    if (day === formatLocalDate(now)) return today(date);
    const dayBefore = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1);
    return day === formatLocalDate(dayBefore) ? yesterday(date) : older(date);
  };

const dayAndClock = (date: Date) => `${shortDay(date)}, ${clock(date)}`;

export const formatConversationTime = labelled({
  today: clock,
  yesterday: () => 'Yesterday',
  older: shortDay,
});
export const formatMessageTime = labelled({ today: clock, yesterday: dayAndClock, older: dayAndClock });
export const formatDayLabel = labelled({
  today: () => 'Today',
  yesterday: () => 'Yesterday',
  older: longDay,
});
