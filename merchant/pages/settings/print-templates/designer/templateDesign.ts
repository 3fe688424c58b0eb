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
import { createInitialLayout } from '../../../../shared/print/engine/createInitialLayout';
import { normalizeLayout } from '../../../../shared/print/engine/normalizeLayout';

/** The parts of a template that the designer edits. */
export interface Design {
  layout: PrintLayout;
  rules: readonly AssignRule[];
  /** Missing details are taken from the print dialog's settings. */
  brand: Partial<BrandInfo>;
}

/** The template when editing began, or as it was last saved here. */
export type SavedTemplate = Pick<PrintTemplate, 'id' | 'category' | 'size_key' | 'logo_url' | 'style'>;

export function designOf({ style, category, size_key, logo_url }: SavedTemplate): Design {
  const { designer, assignRules = [], ...styleDetails } = style ?? {};
  const details = { ...styleDetails, logoUrl: logo_url ?? undefined };
  const brandDetails = Object.entries(details).filter(
    ([name, value]) => name in BUSINESS_DETAILS && value !== undefined,
  );
  return {
    layout: designer
      ? normalizeLayout(designer, category, size_key)
      : createInitialLayout(category, size_key),
    rules: assignRules,
    brand: Object.fromEntries(brandDetails),
  };
}

/** Converts a design to the fields of the template. */
function toTemplateFields({ layout, rules, brand: { logoUrl, ...business } }: Design, begun: SavedTemplate) {
  const { designer } = begun.style ?? {};
  const { sizeKey } = layout.page;
  // Missing values are filled in when reading a stored design, which doesn't count as a change.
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

/** The changes since `begun`. `latest` is the current template, if the user knows that a colleague has changed it. */
export function toTemplateEdit(
  design: Design,
  begun: SavedTemplate,
  latest: SavedTemplate = begun,
): TemplateEdit {
  const { style, ...fields } = toTemplateFields(design, begun);
  return {
    id: begun.id,
    opened: latest,
    edited: {
      ...changesOf(begun, fields),
      // Also sent if it is unchanged, as each save in the designer adds a version to the history.
      style: { designer: latest.style?.designer, ...changesOf(begun.style ?? {}, style) },
    },
  };
}

export function withSavedDesign(design: Design, begun: SavedTemplate): SavedTemplate {
  const { style, ...fields } = toTemplateFields(design, begun);
  return { ...begun, ...fields, style };
}
