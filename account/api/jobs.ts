import { newIn } from '../../common/calls/retry';
import { sendOnce, withRetry } from '../../common/calls/sendOnce';
import { containsValues } from '../../common/values/containsValues';
import { apiDelete, apiGet, apiPost } from '../frame/client';

/** The job portal's open postings, as job seekers see them. */

export const WORK_MODES = ['physical', 'remote', 'hybrid'] as const;
export const JOB_SHIFTS = ['day', 'night', 'flexible'] as const;
export const JOB_REPORT_REASONS = ['duplicate_name', 'fraud', 'claim_ownership', 'other'] as const;
export type WorkMode = (typeof WORK_MODES)[number];
export type JobShift = (typeof JOB_SHIFTS)[number];
export type ReportReason = (typeof JOB_REPORT_REASONS)[number];

export interface JobCategory {
  id: number;
  slug: string;
  name: string;
  is_active: boolean;
}

export interface NewPosting {
  title: string;
  description: string;
  requirements: string;
  location: string;
  work_mode: WorkMode;
  shift: JobShift;
  salary_min: number | null;
  salary_max: number | null;
  deadline: string | null;
  category: number | null;
}

export interface JobPosting extends NewPosting {
  id: number;
  status: 'open' | 'closed';
  featured: boolean;
  applicant_count: number;
}

export interface ListedJob extends JobPosting {
  company_name: string;
  company_verified: boolean;
  category_name: string;
}

export interface Applicant {
  application_id: number;
  account_id: number;
  full_name: string;
  photo: string;
  headline: string;
}

export interface JobDetail extends ListedJob {
  company_slug: string;
  applicants: Applicant[];
  has_applied: boolean;
  my_status: string;
}

export interface JobAlert {
  id: number;
  keyword: string;
  category: number | null;
  category_name: string;
}

const ME = '/jobs/profile/me';

export const listJobCategories = () => apiGet<JobCategory[]>('/jobs/categories');
export function browseJobs({ category, q }: { category: string | null; q: string }) {
  const filter = { ...(category && { category }), ...(q.trim() && { q: q.trim() }) };
  const query = new URLSearchParams(filter).toString();
  return apiGet<ListedJob[]>(`/jobs/browse${query && `?${query}`}`);
}
export const getJob = (id: number) => apiGet<JobDetail>(`/jobs/browse/${id}`);
export const applyToJob = sendOnce(
  ({ id, cover_note }: { id: number; cover_note: string }) =>
    apiPost(`/jobs/browse/${id}/apply`, { cover_note }),
  async ({ id }) => (await getJob(id)).has_applied || undefined,
);
export const saveJob = withRetry((id: number, save: boolean) =>
  apiPost<{ saved: boolean }>(`/jobs/browse/${id}/save`, { save }),
);
export const listSavedJobs = () => apiGet<ListedJob[]>(`${ME}/saved`);
export const listJobAlerts = () => apiGet<JobAlert[]>(`${ME}/alerts`);
export const createJobAlert = sendOnce(
  (alert: { keyword?: string; category?: number }) => apiPost<JobAlert>(`${ME}/alerts`, alert),
  newIn(listJobAlerts, containsValues),
);
export const deleteJobAlert = withRetry((id: number) => apiDelete(`${ME}/alerts?id=${id}`));

export const reportCompany = (slug: string, report: { reason: string; detail: string }) =>
  apiPost(`/jobs/companies/${encodeURIComponent(slug)}/report`, report);
