import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { buildQuery, flag } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { API_BASE } from '../../frame/addresses';
import { createOrEdit } from '../createOrEdit';
import { get, patch, post } from '../request';
import { type FunnelPage, funnelContentText, funnelPage, type NewFunnelPage } from './funnelPages';

/** Sales funnels: a public page with one product, as staff set it up. */

export interface FunnelFields {
  /** The funnel's name in the public URL. */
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

/** The texts of a funnel's two pages. */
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

export type FunnelValues = FunnelFields & FunnelTexts;

export const funnelValues = ({ slug, name_bn, product_id, config, active, pages }: Funnel): FunnelValues => ({
  slug,
  name_bn,
  product_id,
  config,
  active,
  headline: funnelContentText(funnelPage(pages, 'landing'), 'headline'),
  cta: funnelContentText(funnelPage(pages, 'checkout'), 'cta'),
});

/** One after the other: what was saved before a failure stays saved. */
async function updateFunnel({ id, opened, edited }: Edit<FunnelValues>) {
  const now = await getFunnel(id);
  const { headline, cta, ...fields } = mergeEdit(opened, edited, funnelValues(now));
  await patch(path(id), fields);
  for (const page of pagesWith({ headline, cta })) {
    const known = funnelPage(now.pages, page.page_type);
    if (known) await patch(`${path(id)}pages/${known.id}/`, { content: page.content });
    else await post(`${path(id)}pages/`, page);
  }
  return getFunnel(id);
}

const touchedByFunnel = () => [['funnels']];

export const funnelChanges = {
  /** Creates a funnel, or updates an existing one if the input has an id. */
  save: createOrEdit(
    defineChange({
      send({ edited: { headline, cta, ...fields } }: { edited: FunnelValues }) {
        return post<Funnel>(FUNNELS, { ...fields, pages: pagesWith({ headline, cta }) });
      },
      invalidates: touchedByFunnel,
      retry: newIn(
        () => listFunnels(),
        (funnel, { edited }) => containsValues(funnelValues(funnel), edited),
      ),
    }),
    defineChange({ send: updateFunnel, invalidates: touchedByFunnel, retry: 'idempotent' }),
  ),
};

/** The absolute URL of a CRM page, for customers. */
export const toCrmWebUrl = (address: string) => (/^https?:\/\//.test(address) ? address : API_BASE + address);
