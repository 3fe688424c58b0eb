import { z } from 'zod';
import { int } from '../../../core/fields';
import { type Store, sampleTable } from '../../../core/store';
import { members } from '../../../people';
import { crm } from '../../../services';

/** Notifications in the header of the CRM. Their texts are always Bengali. */

interface Notification {
  id: number;
  user_id: number;
  title_bn: string;
  body_bn: string;
  read: boolean;
  created_at: string;
}

export const notifications = sampleTable((company) =>
  company.get(members).flatMap(({ user_id, full_name }): Notification[] => {
    const sample = (hours: number, title_bn: string, body_bn: string): Notification => ({
      id: company.next('notification'),
      user_id,
      title_bn,
      body_bn,
      read: hours > 24,
      created_at: new Date(Date.now() - hours * 3_600_000).toISOString(),
    });
    return [
      sample(70, 'স্বাগতম', `${full_name}, আপনার সিআরএম প্রস্তুত।`),
      sample(30, 'কুরিয়ার হিসাব এসেছে', 'গতকালের সিওডি হিসাব মিলিয়ে দেখুন।'),
      sample(3, 'স্টক কমে আসছে', 'কয়েকটি পণ্যের স্টক সতর্কসীমার নিচে।'),
      sample(1, 'নতুন কল রেকর্ড', 'আজকের কল রেকর্ড শোনার জন্য প্রস্তুত।'),
    ];
  }),
);

/** Notifies these users. Their clients load it with the next poll. */
export function notify(company: Store, userIds: readonly number[], title_bn: string, body_bn = ''): void {
  const created_at = new Date().toISOString();
  for (const user_id of userIds) {
    const id = company.next('notification');
    company.get(notifications).push({ id, user_id, title_bn, body_bn, read: false, created_at });
  }
}

const ofUser = (company: Store, userId: number) =>
  company.get(notifications).filter(({ user_id }) => user_id === userId);

export default [
  crm.get('/api/v1/me/notifications/', { query: { limit: int } }, ({ company, user, query }) => {
    const own = ofUser(company, user.user_id);
    return {
      items: own
        .toReversed()
        .slice(0, query.limit)
        .map(({ user_id: _, ...notification }) => notification),
      unread_count: own.filter(({ read }) => !read).length,
    };
  }),

  crm.post('/api/v1/me/notifications/read/', { body: { all: z.literal(true) } }, ({ company, user }) => {
    for (const notification of ofUser(company, user.user_id)) notification.read = true;
    return {};
  }),
];
