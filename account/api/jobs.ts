import { accountOrigin } from '../../common/accountOrigin';
import { holds } from '../../common/holds';
import { nameOf, newIn, sendOnce } from '../../common/sendOnce';
import { apiDelete, apiGet, apiPatch, apiPost } from '../frame/client';

/** The job portal: people with their profiles and documents, companies with their postings. */

export const WORK_MODES = ['physical', 'remote', 'hybrid'] as const;
export const JOB_SHIFTS = ['day', 'night', 'flexible'] as const;
export const APPLICATION_STATUSES = [
  'submitted',
  'reviewing',
  'shortlisted',
  'rejected',
  'accepted',
] as const;
export const JOB_REPORT_REASONS = ['duplicate_name', 'fraud', 'claim_ownership', 'other'] as const;
export type WorkMode = (typeof WORK_MODES)[number];
export type JobShift = (typeof JOB_SHIFTS)[number];
export type ApplicationStatus = (typeof APPLICATION_STATUSES)[number];
type ReportReason = (typeof JOB_REPORT_REASONS)[number];
export type DocumentKind = 'cv' | 'nid' | 'docs';

export interface JobCategory {
  id: number;
  slug: string;
  name: string;
  is_active: boolean;
}

export interface JobProfile {
  headline: string;
  summary: string;
  skills: string[];
  years_experience: number | null;
  location: string;
  education: string;
  phone: string;
  open_to_work: boolean;
  /** Set by the platform's staff. */
  nid_verified: boolean;
  /** What every employer may see without asking. */
  preauth_cv: boolean;
  preauth_nid: boolean;
  preauth_docs: boolean;
}

export interface PublicJobProfile
  extends Pick<
    JobProfile,
    | 'headline'
    | 'summary'
    | 'skills'
    | 'years_experience'
    | 'location'
    | 'education'
    | 'open_to_work'
    | 'nid_verified'
  > {
  full_name: string;
  photo: string;
}

export interface EmploymentSummary {
  status: string;
  company_count: number;
  /** Approved by the company. */
  verified_memberships: {
    id: number;
    company_name: string;
    title: string;
    shift: JobShift;
    hours_per_day: number;
    work_mode: WorkMode;
  }[];
  self_declared: { id: number; company_name: string; title: string; is_current: boolean }[];
}

export interface NewExperience {
  company_name: string;
  title: string;
  work_mode: WorkMode;
  is_current: boolean;
}

export interface JobCompany {
  id: number;
  slug: string;
  name: string;
  location: string;
  verification_status: string;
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

export interface JobApplicant extends Applicant {
  email: string;
  phone: string;
  cover_note: string;
  status: ApplicationStatus;
}

export interface ApplicantDocStatus {
  cv_uploaded: boolean;
  cv_granted: boolean;
  nid_uploaded: boolean;
  nid_granted: boolean;
  pending_request_id: number | null;
}

export interface DocRequest {
  id: number;
  company_name: string;
  job_title: string;
  docs: DocumentKind[];
  status: 'pending' | 'approved' | 'declined';
}

export interface DocGrant {
  /** Null for all employers. */
  company_name: string | null;
  grant_cv: boolean;
  grant_nid: boolean;
  grant_docs: boolean;
}

export interface JobAlert {
  id: number;
  keyword: string;
  category: number | null;
  category_name: string;
}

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

const ME = '/jobs/profile/me';
const companyPath = (slug: string) => `/jobs/companies/${encodeURIComponent(slug)}`;

export const getMyJobProfile = () => apiGet<JobProfile>(ME);
/** The whole record goes out, with what others have changed since it was opened: a share may have been taken back. */
export async function updateMyJobProfile(opened: JobProfile, edited: JobProfile) {
  const now = await getMyJobProfile();
  const names = Object.keys(edited) as (keyof JobProfile)[];
  const touched = names.filter((name) => nameOf(edited[name]) !== nameOf(opened[name]));
  const changes = Object.fromEntries(touched.map((name) => [name, edited[name]]));
  return apiPatch<JobProfile>(ME, { ...now, ...changes });
}
export const getMyEmployment = () => apiGet<EmploymentSummary>(`${ME}/employment`);
export const addExperience = sendOnce(
  (experience: NewExperience) => apiPost(`${ME}/experiences`, experience),
  newIn(async () => (await getMyEmployment()).self_declared, holds),
);
export const getPublicJobProfile = (id: number) => apiGet<PublicJobProfile>(`/jobs/profiles/${id}`);
export const getPublicEmployment = (id: number) =>
  apiGet<EmploymentSummary>(`/jobs/profiles/${id}/employment`);

export const listJobCategories = () => apiGet<JobCategory[]>('/jobs/categories');
export function browseJobs({ category, q }: { category: string | null; q: string }) {
  const query = new URLSearchParams({ ...(category && { category }), ...(q.trim() && { q: q.trim() }) });
  return apiGet<ListedJob[]>(`/jobs/browse${query.size > 0 ? `?${query}` : ''}`);
}
export const getJob = (id: number) => apiGet<JobDetail>(`/jobs/browse/${id}`);
export const applyToJob = (id: number, cover_note: string) =>
  apiPost(`/jobs/browse/${id}/apply`, { cover_note });
/** Without `save` the service turns it round. */
export const toggleSavedJob = (id: number, save?: boolean) =>
  apiPost<{ saved: boolean }>(`/jobs/browse/${id}/save`, { ...(save !== undefined && { save }) });
export const listSavedJobs = () => apiGet<ListedJob[]>(`${ME}/saved`);
export const listJobAlerts = () => apiGet<JobAlert[]>(`${ME}/alerts`);
export const createJobAlert = sendOnce(
  (alert: { keyword?: string; category?: number }) => apiPost<JobAlert>(`${ME}/alerts`, alert),
  newIn(listJobAlerts, holds),
);
export const deleteJobAlert = (id: number) => apiDelete(`${ME}/alerts?id=${id}`);

export const listMyCompanies = () => apiGet<JobCompany[]>('/jobs/companies');
export const createJobCompany = sendOnce(
  (company: { name: string; location: string }) => apiPost('/jobs/companies', company),
  newIn(listMyCompanies, holds),
);
export const requestCompanyVerification = (slug: string) =>
  apiPost(`${companyPath(slug)}/verify-request`, {});
export const listCompanyJobs = (slug: string) => apiGet<JobPosting[]>(`${companyPath(slug)}/jobs`);
export const getCompanyJobStats = (slug: string) =>
  apiGet<{ postings_total: number; postings_open: number; applicants_total: number }>(
    `${companyPath(slug)}/stats`,
  );
export const createCompanyJob = sendOnce(
  ({ slug, posting }: { slug: string; posting: NewPosting }) => apiPost(`${companyPath(slug)}/jobs`, posting),
  newIn(
    ({ slug }) => listCompanyJobs(slug),
    (job, { posting }) => holds(job, posting),
  ),
);
export const closeCompanyJob = (slug: string, id: number) =>
  apiPatch(`${companyPath(slug)}/jobs/${id}`, { status: 'closed' });
export const listApplicants = (slug: string, id: number) =>
  apiGet<JobApplicant[]>(`${companyPath(slug)}/jobs/${id}/applicants`);
export const setApplicationStatus = (id: number, status: ApplicationStatus) =>
  apiPatch<Partial<JobApplicant>>(`/jobs/applications/${id}`, { status });

const applicationPath = (slug: string, id: number) => `${companyPath(slug)}/applications/${id}`;
export const getApplicationDocStatus = (slug: string, id: number) =>
  apiGet<ApplicantDocStatus>(`${applicationPath(slug, id)}/doc-status`);
export const requestDocuments = (slug: string, account_id: number) =>
  apiPost(`${companyPath(slug)}/doc-requests`, { account_id, docs: ['cv', 'nid', 'docs'] });
export const applicationDocumentUrl = (slug: string, id: number, kind: DocumentKind) =>
  `${accountOrigin()}/api${applicationPath(slug, id)}/documents/${kind}`;

export const listMyDocRequests = () => apiGet<DocRequest[]>(`${ME}/doc-requests`);
export const answerDocRequest = (id: number, status: 'approved' | 'declined') =>
  apiPatch(`/jobs/doc-requests/${id}`, { status });
export const listMyDocGrants = () => apiGet<DocGrant[]>(`${ME}/doc-grants`);

export const reportCompany = (slug: string, report: { reason: string; detail: string }) =>
  apiPost(`${companyPath(slug)}/report`, report);

const STAFF = '/jobs/staff';
export const listCompanyReports = () => apiGet<CompanyReport[]>(`${STAFF}/reports?status=pending`);
export const resolveCompanyReport = (
  id: number,
  resolution: {
    action: 'verify' | 'transfer' | 'dismiss' | 'merge';
    target_slug?: string;
    staff_note?: string;
  },
) => apiPatch(`${STAFF}/reports/${id}`, resolution);
export const listStaffJobCategories = () => apiGet<JobCategory[]>(`${STAFF}/categories`);
export const createJobCategory = (name: string) => apiPost(`${STAFF}/categories`, { name, sort_order: 0 });
export const activateJobCategory = (id: number) => apiPatch(`${STAFF}/categories/${id}`, { is_active: true });
export const deleteJobCategory = (id: number) => apiDelete(`${STAFF}/categories/${id}`);
export const listPendingNids = () => apiGet<PendingNid[]>(`${STAFF}/nid-pending`);
export const verifyNid = (profileId: number) =>
  apiPost(`${STAFF}/nid/${profileId}/verify`, { verified: true });
export const nidDocumentUrl = (profileId: number) =>
  `${accountOrigin()}/api${STAFF}/nid/${profileId}/document`;
export const setJobFeatured = (id: number, featured: boolean) =>
  apiPost<{ featured: boolean }>(`${STAFF}/jobs/${id}/feature`, { featured });
