import { queryOptions } from '@tanstack/react-query';
import { withRetry } from '../../common/calls/sendOnce';
import { get, post } from './request';

/** A merchant's company as a consumer sees it. */
export interface CompanyProfile {
  company_name: string;
  logo_url: string | null;
  active: boolean;
  /** Null without ratings. */
  rating_average: number | null;
  rating_count: number;
  can_rate: boolean;
  /** The consumer's own rating, 1 to 5 stars. */
  my_rating: number | null;
}

export const getCompany = (id: number) => get<CompanyProfile>(`/api/v1/companies/${id}/`);
export const rateCompany = withRetry((id: number, stars: number, comment: string) =>
  post(`/api/v1/companies/${id}/rate/`, { stars, comment }),
);
export const reportCompany = (id: number, reason: string, detail: string) =>
  post(`/api/v1/companies/${id}/report/`, { reason, detail });

export const companyKey = (id: number) => ['company', id];

export const companyQuery = (id: number) =>
  queryOptions({ queryKey: companyKey(id), queryFn: () => getCompany(id) });
