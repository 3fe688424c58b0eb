import { queryOptions } from '@tanstack/react-query';
import { withRetry } from '../../common/calls/sendOnce';
import { get, patch } from './request';

/** Feature gates: which functions of the portal are released, and to whom. */

export type FunctionStatus = 'on' | 'founder_only' | 'off';

export interface FunctionGateState {
  status?: FunctionStatus;
  allowed?: boolean;
}

/** The consumer's gates by code, such as `menu.CONSUMER.ORDERS`. */
export const fetchMyFunctions = () =>
  get<{ functions?: Record<string, FunctionGateState> }>('/api/v1/me/functions');

export interface FunctionCatalogItem {
  feature_key: string;
  name: string;
  name_bn: string | null;
  status: FunctionStatus;
  updated_at: string | null;
}

export interface FunctionChange {
  feature_key: string;
  before_status: FunctionStatus | null;
  after_status: FunctionStatus | null;
  actor_label: string;
  created_at: string;
}

/** For the platform's staff. */
export const fetchFunctionCatalog = () =>
  get<{ items: FunctionCatalogItem[]; account_sync_enabled?: boolean }>('/api/v1/function-controller/');
export const fetchFunctionHistory = () =>
  get<{ items: FunctionChange[] }>('/api/v1/function-controller/audits/');
export const updateFunctionStatus = withRetry((featureKey: string, status: FunctionStatus) =>
  patch(`/api/v1/function-controller/${encodeURIComponent(featureKey)}/`, { status }),
);

export const functionKeys = {
  all: ['function-controller'],
  list: ['function-controller', 'list'],
  audits: ['function-controller', 'audits'],
};

export const functionQueries = {
  list: () => queryOptions({ queryKey: functionKeys.list, queryFn: fetchFunctionCatalog, retry: false }),
  audits: () => queryOptions({ queryKey: functionKeys.audits, queryFn: fetchFunctionHistory, retry: false }),
};
