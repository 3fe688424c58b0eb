import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { containsValues } from '../../../common/values/containsValues';
import { get, post } from '../request';
import {
  type AnalyticsPeriod,
  type AnalyticsRange,
  allAnalyticsKey,
  analyticsRangeQuery,
  reportKey,
} from './analytics';

/** Advertising costs. Entries can't be edited: a correction is a new entry. */

interface AdSpendFields {
  spend_date: string;
  amount: string;
  platform: 'meta' | 'tiktok' | 'google' | 'other';
  campaign_code: string;
  product_id: number | null;
  note: string | null;
}
export interface AdSpendEntry extends AdSpendFields {
  id: number;
}

const AD_SPEND = '/api/v1/accounting/ad-spend/';

export const listAdSpend = (range?: AnalyticsRange) =>
  get<AdSpendEntry[]>(AD_SPEND + analyticsRangeQuery(range));

export const adSpendQueries = {
  list: (period: AnalyticsPeriod) =>
    queryOptions({ queryKey: reportKey('ad-spend', period), queryFn: () => listAdSpend(period) }),
};

export const adSpendChanges = {
  create: defineChange({
    send: (entry: AdSpendFields, _key: string, pressedAt: number) =>
      post(AD_SPEND, {
        ...entry,
        idempotency_key: ['ui-ad', entry.spend_date, entry.amount, entry.campaign_code, pressedAt].join('-'),
      }),
    // Every profit figure includes the ad spend.
    invalidates: () => [allAnalyticsKey],
    // Not 'keyed': the key changes if the entry is corrected before the retry.
    retry: newIn(
      ({ spend_date }: AdSpendFields) => listAdSpend({ from: spend_date, to: spend_date }),
      containsValues,
    ),
  }),
};
