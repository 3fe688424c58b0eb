/** The content of a sales funnel, as staff write it and customers read it. */

export interface NewFunnelPage {
  page_type: 'landing' | 'checkout';
  /** A landing page keeps its `headline` here, a checkout page its `cta`, the text of the order button. */
  content: Record<string, unknown>;
  display_order: number;
}

export interface FunnelPage extends NewFunnelPage {
  id: number;
}

/** If there are several pages of a type, the first one is used. */
export const funnelPage = (pages: readonly FunnelPage[], type: FunnelPage['page_type']) =>
  [...pages]
    .sort((one, other) => one.display_order - other.display_order)
    .find(({ page_type }) => page_type === type);

type Content = Pick<FunnelPage, 'content'> | null | undefined;

export function funnelContentText(page: Content, key: string): string {
  const text = page?.content[key];
  return typeof text === 'string' ? text : '';
}

/** Like `funnelContentText`, but null for blank text, for pages that have a fallback. */
export const funnelContentOrNull = (page: Content, key: string) => {
  const text = funnelContentText(page, key);
  return text.trim() ? text : null;
};
