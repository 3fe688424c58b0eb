import { hashKey } from '@tanstack/react-query';
import { changesOf, type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import type { PrintTemplate } from './printTemplates';

/**
 * The fields of a template that a page edits. The page may know only a part of the style and the blocks, but the
 * service replaces both as a whole.
 */
export type TemplateFields = Partial<Omit<PrintTemplate, 'id' | 'category'>>;
export type TemplateEdit = Edit<TemplateFields>;
type Sides = Omit<TemplateEdit, 'id'>;

const HISTORY_LIMIT = 5;

/** Whatever order the service keeps the keys in. */
export const isSameValue = (one: unknown, other: unknown): boolean => hashKey([one]) === hashKey([other]);

/**
 * All details side by side, so that colleagues can change one each. The design and the rules count as one detail each.
 */
const flat = ({ style, field_selection, ...fields }: TemplateFields): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries({ ...fields, ...style, ...field_selection }).map(([name, value]) => [
      name,
      typeof value === 'object' && value !== null ? hashKey([value]) : value,
    ]),
  );

const changedParts = ({ opened, edited }: Sides) => changesOf(flat(opened), flat(edited));

/**
 * What is sent so that an edit leaves everything else as it is stored now; where others have changed the same, it is
 * refused. A design that is saved, changed or not, puts the one before at the head of the history.
 */
export function laidOver(edit: Sides, stored: PrintTemplate, at: string): TemplateFields {
  mergeEdit(flat(edit.opened), flat(edit.edited), flat(stored));
  const names = changedParts(edit);
  const changed = (part: object) =>
    Object.fromEntries(Object.entries(part).filter(([name]) => name in names));
  const { style, field_selection, ...fields } = edit.edited;
  const { designer, designer_history = [] } = stored.style ?? {};
  const history = designer && style && 'designer' in style && [{ at, layout: designer }, ...designer_history];
  return {
    ...changed(fields),
    ...(style && {
      style: {
        ...stored.style,
        ...changed(style),
        ...(history && { designer_history: history.slice(0, HISTORY_LIMIT) }),
      },
    }),
    ...(field_selection && { field_selection: { ...stored.field_selection, ...changed(field_selection) } }),
  };
}

/** Whether an edit whose answer got lost has arrived. */
export function isStored(edit: Sides, stored: PrintTemplate): boolean {
  const now = flat(stored);
  return Object.entries(changedParts(edit)).every(([name, value]) => now[name] === value);
}
