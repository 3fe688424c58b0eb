import { newIn } from '../../common/calls/retry';
import { sendOnce, withRetry } from '../../common/calls/sendOnce';
import { accountOrigin } from '../../common/session/accountOrigin';
import { containsValues } from '../../common/values/containsValues';
import { apiGet, apiPatch, apiPost } from '../frame/client';
import type { DocumentKind } from './jobProfile';
import type { Applicant, JobPosting, NewPosting } from './jobs';

/** Companies on the job portal, their postings and applicants. */

export const APPLICATION_STATUSES = [
  'submitted',
  'reviewing',
  'shortlisted',
  'rejected',
  'accepted',
] as const;
export type ApplicationStatus = (typeof APPLICATION_STATUSES)[number];

export interface JobCompany {
  id: number;
  slug: string;
  name: string;
  location: string;
  verification_status: string;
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

const companyPath = (slug: string) => `/jobs/companies/${encodeURIComponent(slug)}`;

export const listMyCompanies = () => apiGet<JobCompany[]>('/jobs/companies');
export const createJobCompany = sendOnce(
  (company: { name: string; location: string }) => apiPost('/jobs/companies', company),
  newIn(listMyCompanies, containsValues),
);
export const requestCompanyVerification = withRetry((slug: string) =>
  apiPost(`${companyPath(slug)}/verify-request`, {}),
);
export const listCompanyJobs = (slug: string) => apiGet<JobPosting[]>(`${companyPath(slug)}/jobs`);
export const getCompanyJobStats = (slug: string) =>
  apiGet<{ postings_total: number; postings_open: number; applicants_total: number }>(
    `${companyPath(slug)}/stats`,
  );
export const createCompanyJob = sendOnce(
  ({ slug, posting }: { slug: string; posting: NewPosting }) => apiPost(`${companyPath(slug)}/jobs`, posting),
  newIn(
    ({ slug }) => listCompanyJobs(slug),
    (job, { posting }) => containsValues(job, posting),
  ),
);
export const closeCompanyJob = sendOnce(
  ({ slug, id }: { slug: string; id: number }) =>
    apiPatch(`${companyPath(slug)}/jobs/${id}`, { status: 'closed' }),
  async ({ slug, id }) =>
    (await listCompanyJobs(slug)).find((job) => job.id === id && job.status === 'closed'),
);
export const listApplicants = (slug: string, id: number) =>
  apiGet<JobApplicant[]>(`${companyPath(slug)}/jobs/${id}/applicants`);
export const setApplicationStatus = withRetry((id: number, status: ApplicationStatus) =>
  apiPatch<Partial<JobApplicant>>(`/jobs/applications/${id}`, { status }),
);

const applicationPath = (slug: string, id: number) => `${companyPath(slug)}/applications/${id}`;
export const getApplicationDocStatus = (slug: string, id: number) =>
  apiGet<ApplicantDocStatus>(`${applicationPath(slug, id)}/doc-status`);
export const requestDocuments = withRetry((slug: string, account_id: number) =>
  apiPost(`${companyPath(slug)}/doc-requests`, { account_id, docs: ['cv', 'nid', 'docs'] }),
);
export const applicationDocumentUrl = (slug: string, id: number, kind: DocumentKind) =>
  `${accountOrigin()}/api${applicationPath(slug, id)}/documents/${kind}`;
