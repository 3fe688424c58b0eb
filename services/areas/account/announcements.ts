import { z } from 'zod';
import { notFound, Refusal } from '../../core/refusal';
import { table } from '../../core/store';
import { account } from '../../services';
import { requireStaff } from './functionController';
import { pushDevices } from './push';

/** Announcements by the platform's staff to all accounts. */

export interface Announcement {
  id: number;
  title: string;
  body: string;
  link_url?: string;
  created_at: string;
  active: boolean;
  pushed_at?: string;
}

const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString();

/** Newest first. */
export const announcements = table((store): Announcement[] => [
  {
    id: store.next('announcement', 2),
    title: 'New: print parcel labels in bulk',
    body: 'Select the orders on the board and choose Print.\nLabels come four to a page.',
    link_url: 'https://docs.brimvale.example/parcel-labels',
    created_at: daysAgo(1),
    active: true,
  },
  {
    id: 2,
    title: 'Couriers are closed on Friday',
    body: 'Parcels booked on Thursday evening leave on Saturday morning.',
    created_at: daysAgo(3),
    active: true,
  },
  {
    id: 1,
    title: 'Maintenance last night',
    body: 'Everything runs again.',
    created_at: daysAgo(20),
    active: false,
  },
]);

export default [
  account.open.get('/announcements/', {}, ({ store }) => ({
    items: store.get(announcements).filter(({ active }) => active),
  })),

  account.get('/founder/announcements/', {}, ({ store, account: person }) => {
    requireStaff(person);
    return { items: store.get(announcements) };
  }),

  account.post(
    '/founder/announcements/',
    {
      body: {
        title: z.string().trim().min(1).max(120),
        body: z.string().trim().min(1).max(1000),
        link_url: z.string().optional(),
        push: z.boolean(),
      },
    },
    ({ store, account: person, body: { push, ...words } }) => {
      requireStaff(person);
      if (words.link_url && !/^https?:\/\/\S+$/.test(words.link_url)) {
        throw new Refusal(400, 'Enter a link that begins with https://.');
      }
      const now = new Date().toISOString();
      const item: Announcement = {
        id: store.next('announcement', 3),
        ...words,
        created_at: now,
        active: true,
        ...(push && { pushed_at: now }),
      };
      store.get(announcements).unshift(item);
      if (!push) return { item };
      const devices = [...store.get(pushDevices).values()];
      const accounts = new Set(devices.map(({ accountId }) => accountId)).size;
      return { item, push: { sent: devices.length, failed: 0, accounts } };
    },
  ),

  account.patch(
    '/founder/announcements/:id/',
    { body: { active: z.boolean() } },
    ({ store, account: person, id, body: { active } }) => {
      requireStaff(person);
      const item = store.get(announcements).find((one) => one.id === id);
      if (!item) throw notFound('Announcement');
      item.active = active;
      return { item };
    },
  ),
];
