import { defineChange } from '../../../common/office/calls/defineChange';
import { changesOf } from '../../../common/office/calls/mergeEdit';
import { get, patch } from '../request';
import type { PrintLayout } from './printLayout';
import {
  type AssignRule,
  type BrandInfo,
  isSameValue,
  type PrintTemplate,
  type TemplateStyle,
} from './printTemplates';

/** What the designer writes into a template. */
export interface Design {
  layout: PrintLayout;
  rules: readonly AssignRule[];
  /** A detail that the template leaves out, prints as the print dialog says. */
  brand: Partial<BrandInfo>;
}

const HISTORY_LIMIT = 5;

const path = (id: number) => `/api/v1/print-templates/${id}/`;

/** The template's fields with the new design; the one that it replaces goes to the head of the history. */
export function designedFields(
  { style, size_key }: Pick<PrintTemplate, 'style' | 'size_key'>,
  { layout, rules, brand: { logoUrl, ...business } }: Design,
  at: string,
): Pick<PrintTemplate, 'style' | 'size_key' | 'logo_url'> {
  const { designer, designer_history = [], assignRules: _, ...others } = style ?? {};
  const replaced = designer ? [{ at, layout: designer }] : [];
  const history = [...replaced, ...designer_history].slice(0, HISTORY_LIMIT);
  const next: TemplateStyle = { ...others, ...business, designer: layout };
  if (history.length > 0) next.designer_history = history;
  if (rules.length > 0) next.assignRules = [...rules];
  const { sizeKey } = layout.page;
  return { style: next, size_key: sizeKey === 'custom' ? size_key : sizeKey, logo_url: logoUrl || null };
}

interface SavedDesign extends Design {
  id: number;
  /** Rules and details as they were when the drawing began. */
  opened: Pick<Design, 'rules' | 'brand'>;
}

/** Rules and details that nobody touched here are those of the template, whatever others have made of them. */
const withTheirs = (stored: PrintTemplate, { opened, layout, rules, brand }: SavedDesign): Design => ({
  layout,
  rules: isSameValue(rules, opened.rules) ? (stored.style?.assignRules ?? []) : rules,
  brand: { ...(stored.logo_url && { logoUrl: stored.logo_url }), ...changesOf(opened.brand, brand) },
});

export const saveDesign = defineChange({
  /** The rest is read just before: somebody may have changed the template's look meanwhile. */
  async send(design: SavedDesign) {
    const stored = await get<PrintTemplate>(path(design.id));
    const fields = designedFields(stored, withTheirs(stored, design), new Date().toISOString());
    return patch<PrintTemplate>(path(design.id), fields);
  },
  touches: () => [['settings', 'printTemplates']],
  /** Saved twice, the same design would push an older one out of the history. */
  async again(design) {
    const stored = await get<PrintTemplate>(path(design.id));
    const isThere = isSame(designedFields(stored, withTheirs(stored, design), ''), stored);
    return isThere ? stored : undefined;
  },
});

type Fields = Pick<PrintTemplate, 'style' | 'size_key' | 'logo_url'>;

/** But for the history. */
const isSame = (one: Fields, other: Fields) => isSameValue(comparable(one), comparable(other));

const comparable = ({ style: { designer_history: _, ...style }, size_key, logo_url }: Fields) => ({
  style,
  size_key,
  logo_url,
});
