import {
  PRINT_BLOCKS,
  type PrintBlocks,
  type PrintTemplate,
  type TemplateEdit,
  type TemplateStyle,
} from '../../../../api/print/printTemplates';

type Look = Omit<TemplateStyle, 'assignRules' | 'designer' | 'designer_history'>;
type Fields = Pick<PrintTemplate, 'name' | 'logo_url' | 'is_default'>;
/** What can be customized, as separate fields: colleagues can change different ones at the same time. */
export type TemplateParts = Fields & Look & Partial<PrintBlocks>;

/** Missing values stay missing until they are changed. */
export function partsOf({
  name,
  logo_url,
  is_default,
  style,
  field_selection,
}: PrintTemplate): TemplateParts {
  const { assignRules: _, designer: _design, designer_history: _designs, ...look } = style ?? {};
  return { name, logo_url, is_default, ...look, ...field_selection };
}

const FIELDS: ReadonlySet<string> = new Set<keyof Fields>(['name', 'logo_url', 'is_default']);
const BLOCKS: ReadonlySet<string> = new Set(PRINT_BLOCKS);

export function editOfParts(template: PrintTemplate, changed: Partial<TemplateParts>): TemplateEdit {
  const those = (isOne: (name: string) => boolean) =>
    Object.fromEntries(Object.entries(changed).filter(([name]) => isOne(name)));
  return {
    id: template.id,
    opened: template,
    edited: {
      ...those((name) => FIELDS.has(name)),
      ...(changed.name !== undefined && { name: changed.name.trim() }),
      style: those((name) => !FIELDS.has(name) && !BLOCKS.has(name)),
      field_selection: those((name) => BLOCKS.has(name)),
    },
  };
}
