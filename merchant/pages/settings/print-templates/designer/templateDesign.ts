import { changesOf } from '../../../../../common/office/calls/mergeEdit';
import type { PrintLayout } from '../../../../api/print/printLayout';
import {
  type AssignRule,
  type BrandInfo,
  isSameValue,
  type PrintTemplate,
  type TemplateEdit,
} from '../../../../api/print/printTemplates';
import { BUSINESS_DETAILS } from '../../../../shared/print/engine/business';
import { firstDraft } from '../../../../shared/print/engine/firstDraft';
import { normalizeLayout } from '../../../../shared/print/engine/normalizeLayout';

/** What the designer knows of a template. */
export interface Design {
  layout: PrintLayout;
  rules: readonly AssignRule[];
  /** A detail that the template leaves out, prints as the print dialog says. */
  brand: Partial<BrandInfo>;
}

/** The template as the drawing began with it, or as it was last saved from here. */
export type Begun = Pick<PrintTemplate, 'id' | 'category' | 'size_key' | 'logo_url' | 'style'>;

export function designOf({ style, category, size_key, logo_url }: Begun): Design {
  const { designer, assignRules = [], ...look } = style ?? {};
  const details = { ...look, logoUrl: logo_url ?? undefined };
  const told = Object.entries(details).filter(
    ([name, value]) => name in BUSINESS_DETAILS && value !== undefined,
  );
  return {
    layout: designer ? normalizeLayout(designer, category, size_key) : firstDraft(category, size_key),
    rules: assignRules,
    brand: Object.fromEntries(told),
  };
}

/** The template's fields as the designer holds them. */
function fieldsOf({ layout, rules, brand: { logoUrl, ...business } }: Design, begun: Begun) {
  const { designer } = begun.style ?? {};
  const { sizeKey } = layout.page;
  // Reading a stored design fills in what it lacks. That is not a change.
  const isUntouched =
    designer && isSameValue(layout, normalizeLayout(designer, begun.category, begun.size_key));
  return {
    size_key: sizeKey === 'custom' ? begun.size_key : sizeKey,
    logo_url: logoUrl || null,
    style: {
      ...business,
      designer: isUntouched ? designer : layout,
      assignRules: rules.length > 0 ? [...rules] : undefined,
    },
  };
}

/**
 * What has been changed since. `latest` is the template to lay it over, where somebody has been told that it is not the
 * one that the drawing began with.
 */
export function editOf(design: Design, begun: Begun, latest: Begun = begun): TemplateEdit {
  const { style, ...fields } = fieldsOf(design, begun);
  return {
    id: begun.id,
    opened: latest,
    edited: {
      ...changesOf(begun, fields),
      // Sent also when it is unchanged: each save of the designer puts a version into the history.
      style: { designer: latest.style?.designer, ...changesOf(begun.style ?? {}, style) },
    },
  };
}

export function afterSaving(design: Design, begun: Begun): Begun {
  const { style, ...fields } = fieldsOf(design, begun);
  return { ...begun, ...fields, style };
}
