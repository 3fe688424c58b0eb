import { addDays, today } from '../../common/values/days';
import { isoTime, pastTimeAt } from '../core/days';
import { table } from '../core/store';

/** API keys and webhooks for external applications. The secrets themselves aren't stored. */
export interface ApiKey {
  id: number;
  company_id: number;
  label: string;
  scopes: string[];
  last_used_at: string | null;
  revoked_at: string | null;
  created_at: string;
}

export interface WebhookEndpoint {
  id: number;
  company_id: number | null;
  url: string;
  events: string[];
  active: boolean;
  created_at: string;
}

export interface WebhookDelivery {
  id: number;
  endpoint_id: number;
  event_type: string;
  status: 'pending' | 'delivered' | 'failed' | 'dead';
  attempts: number;
  next_retry_at: string | null;
  created_at: string;
}

const daysAgo = (days: number, hour = 10) => isoTime(pastTimeAt(addDays(today(), -days), hour));
const isSample = (tenantId: number) => tenantId === 1;

export const apiKeys = table(({ tenantId }): ApiKey[] =>
  isSample(tenantId)
    ? [
        {
          id: 1,
          company_id: 1,
          label: 'Till in Mirpur',
          scopes: ['read'],
          last_used_at: daysAgo(1),
          revoked_at: null,
          created_at: daysAgo(120),
        },
        {
          id: 2,
          company_id: 1,
          label: 'Old report',
          scopes: ['read'],
          last_used_at: null,
          revoked_at: daysAgo(30),
          created_at: daysAgo(300),
        },
      ]
    : [],
);

export const webhookEndpoints = table(({ tenantId }): WebhookEndpoint[] =>
  isSample(tenantId)
    ? [
        {
          id: 1,
          company_id: 1,
          url: 'https://hooks.honey.example/erp',
          events: ['entry.posted', 'invoice.posted'],
          active: true,
          created_at: daysAgo(90),
        },
      ]
    : [],
);

export const webhookDeliveries = table(({ tenantId }): WebhookDelivery[] =>
  isSample(tenantId)
    ? (['pending', 'failed', 'dead', 'delivered', 'delivered', 'delivered'] as const).map(
        (status, index) => ({
          id: 6 - index,
          endpoint_id: 1,
          event_type: index % 2 ? 'invoice.posted' : 'entry.posted',
          status,
          attempts: status === 'dead' ? 8 : status === 'failed' ? 3 : status === 'pending' ? 0 : 1,
          next_retry_at: status === 'failed' ? isoTime(Date.now() + 900_000) : null,
          created_at: daysAgo(index, 12),
        }),
      )
    : [],
);
