import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { get, post } from '../request';
import { settingsKeys } from './settingsKeys';

/** The founders' list of updates, which are pending until they are published. */

export const NEW_UPDATE_CATEGORIES = ['feature', 'bugfix', 'design', 'other'] as const;

export interface NewUpdateNote {
  id: number;
  title: string;
  category: (typeof NEW_UPDATE_CATEGORIES)[number];
  /** The commit that holds the work. */
  build_ref: string;
  description: string | null;
  /** The function that the work belongs to. */
  feature_key: string | null;
  created_at: string;
}

export type NewUpdateState = 'pending' | 'finished';

interface NewNote extends Pick<NewUpdateNote, 'title' | 'category' | 'build_ref'> {
  description?: string;
  feature_key?: string;
}

export interface PublishedUpdates {
  items: NewUpdateNote[];
  bundle?: { git_sha_to?: string | null } | null;
  /** The build isn't deployed automatically: it has to be done manually. */
  manual_runbook: boolean;
  /** The response was lost, so it is unknown whether the build is deployed automatically. */
  isFound?: boolean;
}

const UPDATES = '/api/v1/new-updates/';
export const listNewUpdates = (status: NewUpdateState = 'pending', search = '') =>
  get<{
    items: NewUpdateNote[];
    staging_url?: string | null;
    preview_url?: string | null;
    promote_configured: boolean;
  }>(UPDATES + buildQuery({ status: whenSet(status), search: whenSet(search.trim()) }));
export const newUpdatesQuery = (status: NewUpdateState) =>
  queryOptions({ queryKey: settingsKeys.newUpdates(status), queryFn: () => listNewUpdates(status) });

const invalidates = () => [settingsKeys.newUpdatesRoot()];
export const newUpdateChanges = {
  create: defineChange({
    send: (note: NewNote) => post<NewUpdateNote>(UPDATES, note),
    invalidates,
    retry: newIn(async () => (await listNewUpdates()).items, containsValues),
  }),
  publish: defineChange({
    send: (ids: readonly number[]) => post<PublishedUpdates>(`${UPDATES}publish/`, { ids }),
    invalidates,
    async retry(ids) {
      const items = (await listNewUpdates('finished')).items.filter(({ id }) => ids.includes(id));
      return items.length === ids.length ? { items, manual_runbook: false, isFound: true } : undefined;
    },
  }),
};
