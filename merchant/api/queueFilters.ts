import { HUB_DEFAULT_ORDERING } from './orderHub';
import type { DuplicatesScope } from './orderWorkflows';

/** What narrows the lists of the sales queues. Dates are days; what is empty does not filter. */
export interface QueueFilters {
  source: string;
  placedAtGte: string;
  placedAtLte: string;
  updatedAtGte: string;
  updatedAtLte: string;
  ordering: string;
  unassigned: boolean;
  showDuplicates: boolean;
  duplicatesScope: DuplicatesScope;
}

export const DEFAULT_QUEUE_FILTERS: QueueFilters = {
  source: '',
  placedAtGte: '',
  placedAtLte: '',
  updatedAtGte: '',
  updatedAtLte: '',
  ordering: HUB_DEFAULT_ORDERING,
  unassigned: false,
  showDuplicates: false,
  duplicatesScope: 'column',
};

/** The list's parameters. Pages with an own choice of assignee leave out the unassigned one. */
export const buildQueueFilterParams = (filters: QueueFilters, { includeUnassigned = true } = {}) => ({
  source: filters.source || undefined,
  placed_at_gte: filters.placedAtGte || undefined,
  placed_at_lte: filters.placedAtLte || undefined,
  status_updated_at_gte: filters.updatedAtGte || undefined,
  status_updated_at_lte: filters.updatedAtLte || undefined,
  // The service sorts this way by itself.
  ordering: filters.ordering === HUB_DEFAULT_ORDERING ? undefined : filters.ordering || undefined,
  unassigned: (includeUnassigned && filters.unassigned) || undefined,
  show_duplicates: filters.showDuplicates || undefined,
  duplicates_scope: filters.showDuplicates ? filters.duplicatesScope : undefined,
});
