import { HUB_DEFAULT_ORDERING } from '../orders/orderHub';
import type { DuplicatesScope } from '../orders/orderWorkflows';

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

/** The same filters under the names that the service and the pages' addresses use. */
export interface QueueFilterView {
  source: string;
  placed_at_gte: string;
  placed_at_lte: string;
  status_updated_at_gte: string;
  status_updated_at_lte: string;
  ordering: string;
  unassigned: boolean;
  show_duplicates: boolean;
  duplicates_scope: string;
}

export const readQueueFilters = (view: QueueFilterView): QueueFilters => ({
  source: view.source,
  placedAtGte: view.placed_at_gte,
  placedAtLte: view.placed_at_lte,
  updatedAtGte: view.status_updated_at_gte,
  updatedAtLte: view.status_updated_at_lte,
  ordering: view.ordering,
  unassigned: view.unassigned,
  showDuplicates: view.show_duplicates,
  duplicatesScope: view.duplicates_scope === 'workflow' ? 'workflow' : 'column',
});

export const viewOfQueueFilters = (filters: QueueFilters): QueueFilterView => ({
  source: filters.source,
  placed_at_gte: filters.placedAtGte,
  placed_at_lte: filters.placedAtLte,
  status_updated_at_gte: filters.updatedAtGte,
  status_updated_at_lte: filters.updatedAtLte,
  ordering: filters.ordering,
  unassigned: filters.unassigned,
  show_duplicates: filters.showDuplicates,
  duplicates_scope: filters.duplicatesScope,
});
