import { repeatable } from '../../common/calls/sendOnce';
import type { ReleaseStatus } from '../frame/accountRecord';
import { apiGet, apiPatch } from '../frame/client';

/** A part of the products that is released on its own. */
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
  /** Account of who changed it last. */
  updated_by?: number | null;
}

export const fetchFunctionCatalog = async () =>
  (await apiGet<{ items?: FunctionCatalogItem[] }>('/function-controller/')).items ?? [];
export const updateFunctionStatus = repeatable((key: string, status: ReleaseStatus) =>
  apiPatch<FunctionCatalogItem>(`/function-controller/${encodeURIComponent(key)}/`, { status }),
);
