import { table } from '../core/store';
import { account } from '../services';

/** What the platform's staff tell everybody. */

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
];
