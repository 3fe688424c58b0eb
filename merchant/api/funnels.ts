import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../common/office/calls/defineChange';
import { buildQuery, flag } from '../../common/office/calls/query';
import { API_BASE } from '../frame/addresses';
import type { FunnelPage, NewFunnelPage } from './funnelPages';
import { get, patch, post } from './request';

/** Sales funnels: a public page with one product, as staff set it up. */

export interface FunnelFields {
  /** The word in the public address. */
  slug: string;
  name_bn: string;
  product_id: number | null;
  config: object;
  active: boolean;
}

export interface Funnel extends FunnelFields {
  id: number;
  pages: FunnelPage[];
}

/** What the two pages of a funnel say. */
interface FunnelTexts {
  headline: string;
  cta: string;
}

const FUNNELS = '/api/v1/funnels/';
const path = (id: number) => `${FUNNELS}${id}/`;

export const listFunnels = ({ active_only = false } = {}) =>
  get<Funnel[]>(`${FUNNELS}${buildQuery({ active_only: flag(active_only) })}`);
export const getFunnel = (id: number) => get<Funnel>(path(id));

export const funnelQueries = {
  list: () => queryOptions({ queryKey: ['funnels', 'list', {}], queryFn: () => listFunnels() }),
  detail: (id: number) => queryOptions({ queryKey: ['funnels', 'detail', id], queryFn: () => getFunnel(id) }),
};

const pagesWith = ({ headline, cta }: FunnelTexts): NewFunnelPage[] => [
  { page_type: 'landing', content: { headline }, display_order: 0 },
  { page_type: 'checkout', content: { cta }, display_order: 1 },
];

interface FunnelInput extends FunnelFields {
  texts: FunnelTexts;
  /** The funnel that is changed, with those of its pages that are there already. */
  stored?: { id: number; landing: number | undefined; checkout: number | undefined };
}

/** One after the other: what was saved before a failure stays saved. */
async function updateFunnel({
  stored,
  texts,
  ...fields
}: FunnelInput & Required<Pick<FunnelInput, 'stored'>>) {
  await patch(path(stored.id), fields);
  for (const page of pagesWith(texts)) {
    const pageId = stored[page.page_type];
    if (pageId) await patch(`${path(stored.id)}pages/${pageId}/`, { content: page.content });
    else await post(`${path(stored.id)}pages/`, page);
  }
  return getFunnel(stored.id);
}

export const funnelChanges = {
  /** A new funnel, or the stored one changed. */
  save: defineChange({
    send({ stored, texts, ...fields }: FunnelInput) {
      if (stored) return updateFunnel({ stored, texts, ...fields });
      return post<Funnel>(FUNNELS, { ...fields, pages: pagesWith(texts) });
    },
    touches: () => [['funnels']],
    // No two funnels share an address.
    again: async ({ stored, slug, name_bn }) =>
      stored
        ? undefined
        : (await listFunnels()).find((funnel) => funnel.slug === slug && funnel.name_bn === name_bn),
  }),
};

/** A page of the CRM as customers open it, whose browser is not on this machine. */
export const toCrmWebUrl = (address: string) => (/^https?:\/\//.test(address) ? address : API_BASE + address);
