interface Thread {
  id: number;
  channel: string;
  channel_thread_uid: string;
  contact_id: number | null;
}

/** Identifies the customer in a Facebook thread. It is the same in their comments and messages. */
export function facebookPersonKey({ channel, channel_thread_uid: uid }: Thread): string | null {
  if (channel === 'fb_messenger') return uid || null;
  return channel === 'fb_comment' && uid.includes(':') ? uid.slice(uid.lastIndexOf(':') + 1) : null;
}

const PAIRED_CHANNELS: Readonly<Record<string, string>> = {
  fb_comment: 'fb_messenger',
  fb_messenger: 'fb_comment',
};

/** The Messenger thread that belongs to a comment, or the other way round. Prefers one with the same contact. */
export function findPairedThread<Listed extends Thread>(list: readonly Listed[], thread: Thread) {
  const person = facebookPersonKey(thread);
  if (person === null) return null;
  const candidates = list.filter(
    (one) =>
      one.id !== thread.id &&
      one.channel === PAIRED_CHANNELS[thread.channel] &&
      facebookPersonKey(one) === person,
  );
  const mayHaveSameContact = ({ contact_id }: Thread) =>
    !thread.contact_id || !contact_id || contact_id === thread.contact_id;
  return candidates.find(mayHaveSameContact) ?? candidates[0] ?? null;
}
