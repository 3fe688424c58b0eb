import { repeatable } from '../../common/calls/sendOnce';
import type { PriceBadgeKind } from '../frame/accountRecord';
import { apiGet, apiPatch } from '../frame/client';

/** A product with the price that its cards name. Modules bring what the hub does not know by itself. */
export interface CatalogueBadgeItem {
  code: string;
  source: 'builtin' | 'module';
  badge: PriceBadgeKind;
  display_name?: string;
  icon_key?: string;
  accent_color?: string;
  enabled?: boolean;
  listing_state?: 'live' | 'demo' | 'coming';
}

export const listCatalogueBadges = async () =>
  (await apiGet<{ items?: CatalogueBadgeItem[] }>('/founder/badges/')).items ?? [];
export const setCatalogueBadge = repeatable((code: string, badge: PriceBadgeKind) =>
  apiPatch<{ item: CatalogueBadgeItem }>(`/founder/badges/${encodeURIComponent(code)}/`, { badge }),
);
