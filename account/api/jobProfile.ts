import { newIn } from '../../common/calls/retry';
import { sendOnce, withRetry } from '../../common/calls/sendOnce';
import { containsValues } from '../../common/values/containsValues';
import { apiGet, apiPatch, apiPost } from '../frame/client';
import type { JobShift, WorkMode } from './jobs';

/** A job seeker's profile, employment history and document permissions. */

export type DocumentKind = 'cv' | 'nid' | 'docs';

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
  /** Documents that every employer may see without a request. */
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

export interface DocRequest {
  id: number;
  company_name: string;
  job_title: string;
  docs: DocumentKind[];
  status: 'pending' | 'approved' | 'declined';
}

export interface DocGrant {
  /** Null means all employers. */
  company_name: string | null;
  grant_cv: boolean;
  grant_nid: boolean;
  grant_docs: boolean;
}

const ME = '/jobs/profile/me';

export const getMyJobProfile = () => apiGet<JobProfile>(ME);
/** Sends the whole record, so it is read again first: a document permission may have been revoked elsewhere. */
export const updateMyJobProfile = withRetry(async (edits: Partial<JobProfile>) =>
  apiPatch<JobProfile>(ME, { ...(await getMyJobProfile()), ...edits }),
);
export const getMyEmployment = () => apiGet<EmploymentSummary>(`${ME}/employment`);
export const addExperience = sendOnce(
  (experience: NewExperience) => apiPost(`${ME}/experiences`, experience),
  newIn(async () => (await getMyEmployment()).self_declared, containsValues),
);
export const getPublicJobProfile = (id: number) => apiGet<PublicJobProfile>(`/jobs/profiles/${id}`);
export const getPublicEmployment = (id: number) =>
  apiGet<EmploymentSummary>(`/jobs/profiles/${id}/employment`);

export const listMyDocRequests = () => apiGet<DocRequest[]>(`${ME}/doc-requests`);
export const answerDocRequest = sendOnce(
  ({ id, status }: Pick<DocRequest, 'id'> & { status: 'approved' | 'declined' }) =>
    apiPatch(`/jobs/doc-requests/${id}`, { status }),
  async ({ id, status }) =>
    (await listMyDocRequests()).find((request) => request.id === id && request.status === status),
);
export const listMyDocGrants = () => apiGet<DocGrant[]>(`${ME}/doc-grants`);
