import { queryOptions } from '@tanstack/react-query';
import { goneFrom, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { containsValues } from '../../../common/values/containsValues';
import { del, get, post } from '../request';

/** Monitoring of the company's websites. */

export interface MonitoredWebsite {
  id: number;
  name: string;
  url: string;
  /** Null until the first check. */
  is_live: boolean | null;
  last_checked_at: string | null;
  last_error?: string | null;
  /** True if it is monitored because its store is connected. */
  connected?: boolean;
}

export const listWebsites = () =>
  get<{ results: MonitoredWebsite[]; can_manage: boolean }>('/api/v1/websites/');
export const websitesQuery = () => queryOptions({ queryKey: ['websites'], queryFn: listWebsites });

const touchedByWebsite = () => [['websites']];
export const websiteChanges = {
  create: defineChange({
    send: (site: { name: string; url: string }) => post('/api/v1/websites/', site),
    invalidates: touchedByWebsite,
    retry: newIn(async () => (await listWebsites()).results, containsValues),
  }),
  remove: defineChange({
    send: (id: number) => del(`/api/v1/websites/${id}/`),
    invalidates: touchedByWebsite,
    retry: goneFrom(
      async () => (await listWebsites()).results,
      (site, id) => site.id === id,
    ),
  }),
};

export const WEBSITE_STATUS_COLORS = {
  live: 'var(--mantine-color-teal-6)',
  down: 'var(--mantine-color-red-6)',
  unknown: 'var(--mantine-color-gray-5)',
};

export function websiteStatus({ is_live }: MonitoredWebsite): keyof typeof WEBSITE_STATUS_COLORS {
  if (is_live === null) return 'unknown';
  return is_live ? 'live' : 'down';
}
