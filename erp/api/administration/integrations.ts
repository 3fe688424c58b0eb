import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { companyQueryString, getList, withCompanyId } from '../company';
import { mayManage, probePermission } from '../probePermission';
import { post } from '../request';

/** API keys and webhooks for external programs. */

export interface ApiKey {
  id: number;
  label: string;
  scopes: string[];
  last_used_at: string | null;
  revoked_at: string | null;
  created_at: string;
}
export const WEBHOOK_EVENT_OPTIONS = [
  'entry.posted',
  'bill.approved',
  'invoice.posted',
  'payment.posted',
] as const;
export interface WebhookEndpoint {
  id: number;
  url: string;
  events: string[];
  active: boolean;
  created_at: string;
}
export interface WebhookDelivery {
  id: number;
  event_type: string;
  status: 'pending' | 'delivered' | 'failed' | 'dead';
  attempts: number;
  next_retry_at: string | null;
  created_at: string;
}
interface DeliveryFilter {
  endpoint_id?: number | null | undefined;
  status?: string | undefined;
  limit?: number | undefined;
}

/** The endpoints that an API key gives access to. */
export const PUBLIC_API_ENDPOINTS = [
  {
    id: 'entries',
    method: 'GET',
    path: '/api/public/v1/entries',
    parameters: ['company_id', 'limit', 'cursor'],
    summary: 'Read-only journal entries list',
  },
  {
    id: 'invoices',
    method: 'GET',
    path: '/api/public/v1/invoices',
    parameters: ['company_id', 'limit'],
    summary: 'Read-only invoice list',
  },
  {
    id: 'trial-balance',
    method: 'GET',
    path: '/api/public/v1/reports/trial-balance',
    parameters: ['company_id', 'date_from', 'date_to', 'period_id'],
    summary: 'Trial balance report',
  },
  {
    id: 'pnl',
    method: 'GET',
    path: '/api/public/v1/reports/pnl',
    parameters: ['company_id', 'date_from', 'date_to', 'period_id'],
    summary: 'Profit & loss report',
  },
] as const;

export const listApiKeys = () => getList<ApiKey>(`/api-keys/${companyQueryString()}`);
export const listWebhookEndpoints = () => getList<WebhookEndpoint>(`/webhooks/${companyQueryString()}`);
export const listWebhookDeliveries = ({ endpoint_id, status, limit }: DeliveryFilter = {}) =>
  getList<WebhookDelivery>(
    `/webhooks/deliveries${buildQuery({
      endpoint_id: whenNotNull(endpoint_id),
      status: whenSet(status),
      limit: whenNotNull(limit),
    })}`,
  );
export const probeApiKeyManagePermission = () => probePermission(listApiKeys, mayManage);
export const probeWebhookManagePermission = () => probePermission(listWebhookEndpoints, mayManage);

export const integrationQueries = {
  apiKeys: () => queryOptions({ queryKey: ['api-keys'], queryFn: listApiKeys, retry: false }),
  webhooks: () => queryOptions({ queryKey: ['webhooks'], queryFn: listWebhookEndpoints, retry: false }),
  deliveries: (filter: DeliveryFilter = {}) =>
    queryOptions({
      queryKey: ['webhook-deliveries', filter],
      queryFn: () => listWebhookDeliveries(filter),
    }),
  mayManageApiKeys: () =>
    queryOptions({
      queryKey: ['api-key-manage-probe'],
      queryFn: probeApiKeyManagePermission,
      retry: false,
    }),
  mayManageWebhooks: () =>
    queryOptions({
      queryKey: ['webhook-manage-probe'],
      queryFn: probeWebhookManagePermission,
      retry: false,
    }),
};

export const integrationChanges = {
  /** Only this response contains the key. If it gets lost, the user has to revoke the key and create another one. */
  createApiKey: defineChange({
    send: ({ label, scopes = ['read'] }: { label: string; scopes?: string[] }) =>
      post<{ api_key: string; label: string }>('/api-keys/', withCompanyId({ label, scopes })),
    invalidates: () => [['api-keys']],
    retry: 'unsure',
  }),
  revokeApiKey: defineChange({
    send: (id: number): Promise<unknown> => post(`/api-keys/${id}/revoke`, withCompanyId()),
    invalidates: () => [['api-keys']],
    retry: 'idempotent',
  }),
  /** Only this response contains the secret. */
  createWebhookEndpoint: defineChange({
    send: (endpoint: Pick<WebhookEndpoint, 'url' | 'events'>) =>
      post<{ signing_secret: string; url: string }>('/webhooks/', withCompanyId(endpoint)),
    invalidates: () => [['webhooks']],
    retry: 'unsure',
  }),
  disableWebhookEndpoint: defineChange({
    send: (id: number): Promise<unknown> => post(`/webhooks/${id}/disable`, withCompanyId()),
    invalidates: () => [['webhooks']],
    retry: 'idempotent',
  }),
  retryWebhookDelivery: defineChange({
    send: (id: number): Promise<unknown> => post(`/webhooks/deliveries/${id}/retry`, {}),
    invalidates: () => [['webhook-deliveries']],
    retry: 'idempotent',
  }),
};
