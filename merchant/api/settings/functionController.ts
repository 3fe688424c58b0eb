import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { colorsOf } from '../../../common/office/values/colors';
import type { FunctionStatus } from '../../frame/session';
import { get, patch } from '../request';
import { settingsKeys } from './settingsKeys';

/** Feature releases, managed by the platform's staff. */

export interface FunctionCatalogItem {
  feature_key: string;
  name: string;
  name_bn: string | null;
  description: string | null;
  module_code: string;
  status: FunctionStatus;
  version: string;
  release_stage: string;
  /** Enabled for everyone, regardless of its status. */
  force_released: boolean;
  updated_at: string | null;
  updated_by: number | null;
}

export interface FunctionStatusChange {
  id: number;
  feature_name: string;
  before_status: FunctionStatus | null;
  after_status: FunctionStatus | null;
  actor_name: string;
  occurred_at: string;
}

export const FUNCTION_STATUSES = ['off', 'founder_only', 'on'] as const;
export const functionStatusColor = colorsOf({ on: 'teal', founder_only: 'violet' });

const FUNCTIONS = '/api/v1/function-controller/';
export const fetchFunctionCatalog = () =>
  get<{
    items: FunctionCatalogItem[];
    /** Whether changes are passed on to the platform account, which stores the statuses. */
    account_sync_enabled: boolean;
  }>(FUNCTIONS);
export const fetchFunctionHistory = (limit = 50) =>
  get<{ items: FunctionStatusChange[] }>(`${FUNCTIONS}history/?limit=${limit}`);

export const functionQueries = {
  catalog: () => queryOptions({ queryKey: settingsKeys.functionController(), queryFn: fetchFunctionCatalog }),
  history: () =>
    queryOptions({
      queryKey: settingsKeys.functionControllerHistory(),
      queryFn: () => fetchFunctionHistory(),
    }),
};

export const functionStatusChange = defineChange({
  send: ({ feature_key, status }: { feature_key: string; status: FunctionStatus }) =>
    patch<FunctionCatalogItem>(`${FUNCTIONS}${encodeURIComponent(feature_key)}/`, { status }),
  // The sidebar and the gates follow at once.
  invalidates: () => [
    settingsKeys.functionController(),
    settingsKeys.functionControllerHistory(),
    ['me', 'functions'],
  ],
  retry: 'idempotent',
});
