import { goneFrom, newIn } from '../../common/calls/retry';
import { sendOnce, withRetry } from '../../common/calls/sendOnce';
import { accountOrigin } from '../../common/session/accountOrigin';
import { containsValues } from '../../common/values/containsValues';
import { apiDelete, apiGet, apiPatch, apiPost } from '../frame/client';
import type { JobCategory, ReportReason } from './jobs';

/** Moderation of the job portal by the platform's staff. */

export interface CompanyReport {
  id: number;
  company_name: string;
  reason: ReportReason;
  reporter_name: string;
  reporter_email: string;
  detail: string;
}

export interface PendingNid {
  profile_id: number;
  full_name: string;
  nid_number: string;
}

const STAFF = '/jobs/staff';
export const listCompanyReports = () => apiGet<CompanyReport[]>(`${STAFF}/reports?status=pending`);

interface Resolution {
  action: 'verify' | 'transfer' | 'dismiss' | 'merge';
  target_slug?: string;
  staff_note?: string;
}

/** Resolved reports leave the list, which shows whether the request succeeded. */
export const resolveCompanyReport = sendOnce(
  ({ id, ...resolution }: Resolution & { id: number }) => apiPatch(`${STAFF}/reports/${id}`, resolution),
  goneFrom(listCompanyReports, (report, { id }) => report.id === id),
);
export const listStaffJobCategories = () => apiGet<JobCategory[]>(`${STAFF}/categories`);
export const createJobCategory = sendOnce(
  (name: string) => apiPost(`${STAFF}/categories`, { name, sort_order: 0 }),
  newIn(listStaffJobCategories, (category, name) => containsValues(category.name, name)),
);
export const activateJobCategory = withRetry((id: number) =>
  apiPatch(`${STAFF}/categories/${id}`, { is_active: true }),
);
export const deleteJobCategory = withRetry((id: number) => apiDelete(`${STAFF}/categories/${id}`));
export const listPendingNids = () => apiGet<PendingNid[]>(`${STAFF}/nid-pending`);
/** Verified profiles leave the list, which shows whether the request succeeded. */
export const verifyNid = sendOnce(
  (profileId: number) => apiPost(`${STAFF}/nid/${profileId}/verify`, { verified: true }),
  goneFrom(listPendingNids, ({ profile_id }, profileId) => profile_id === profileId),
);
export const nidDocumentUrl = (profileId: number) =>
  `${accountOrigin()}/api${STAFF}/nid/${profileId}/document`;
export const setJobFeatured = withRetry((id: number, featured: boolean) =>
  apiPost<{ featured: boolean }>(`${STAFF}/jobs/${id}/feature`, { featured }),
);
