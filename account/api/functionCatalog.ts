import { withRetry } from '../../common/calls/sendOnce';
import type { ReleaseStatus } from '../frame/accountRecord';
import { apiGet, apiPatch } from '../frame/client';

/** A feature with its own release status. */
export interface FunctionCatalogItem {
  feature_key: string;
  name: string;
  name_bn: string;
  description: string;
  module_code: string;
  status: ReleaseStatus;
  version: string;
  release_stage: string;
  updated_at?: string | null;
  /** Account id of the last editor. */
  updated_by?: number | null;
}

export const fetchFunctionCatalog = async () =>
  (await apiGet<{ items?: FunctionCatalogItem[] }>('/function-controller/')).items ?? [];
export const updateFunctionStatus = withRetry((key: string, status: ReleaseStatus) =>
  apiPatch<FunctionCatalogItem>(`/function-controller/${encodeURIComponent(key)}/`, { status }),
);
