import { HUB_DEFAULT_ORDERING } from '../orders/orderHub';

/**
 * Filters for the lists of orders and the sales queues, named like the parameters of the service and of the pages'
 * URLs. Dates have no time. Empty values don't filter.
 */
export interface QueueFilters {
  source: string;
  placed_at_gte: string;
  placed_at_lte: string;
  status_updated_at_gte: string;
  status_updated_at_lte: string;
  ordering: string;
  unassigned: boolean;
  show_duplicates: boolean;
  /** `column` or `workflow`. */
  duplicates_scope: string;
}

export const DEFAULT_QUEUE_FILTERS: QueueFilters = {
  source: '',
  placed_at_gte: '',
  placed_at_lte: '',
  status_updated_at_gte: '',
  status_updated_at_lte: '',
  ordering: HUB_DEFAULT_ORDERING,
  unassigned: false,
  show_duplicates: false,
  duplicates_scope: 'column',
};

/** The request parameters. Pages with a separate assignee filter leave out `unassigned`. */
export const buildQueueFilterParams = (filters: QueueFilters, { includeUnassigned = true } = {}) => ({
  source: filters.source || undefined,
  placed_at_gte: filters.placed_at_gte || undefined,
  placed_at_lte: filters.placed_at_lte || undefined,
  status_updated_at_gte: filters.status_updated_at_gte || undefined,
  status_updated_at_lte: filters.status_updated_at_lte || undefined,
  // The service's default.
  ordering: filters.ordering === HUB_DEFAULT_ORDERING ? undefined : filters.ordering || undefined,
  unassigned: (includeUnassigned && filters.unassigned) || undefined,
  show_duplicates: filters.show_duplicates || undefined,
  duplicates_scope: filters.show_duplicates ? filters.duplicates_scope : undefined,
});
