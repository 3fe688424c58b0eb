import { useTranslation } from 'react-i18next';
import type { AssignRule } from '../../../../api/print/printTemplates';
import type { TextKey } from '../../../../frame/textKey';
import { PRINT_FIELD_GROUPS, PRINT_FIELD_INDEX } from '../../../../shared/print/engine/fields';

/** Options for fields and conditions in templates. */

/** Fields only have Bengali and English names. */
export function useFieldLabel() {
  const { i18n } = useTranslation();
  const isBengali = i18n.language.startsWith('bn');
  return ({ label, labelBn }: { label: string; labelBn: string }) => (isBengali ? labelBn : label);
}

/** All fields for texts and conditions. The selected one is added if it isn't listed, such as a custom field. */
export function useFieldChoices(chosen = '') {
  const labelOf = useFieldLabel();
  const groups = PRINT_FIELD_GROUPS.map((group) => ({
    group: labelOf(group),
    items: group.fields.map((field) => ({ value: field.key, label: labelOf(field) })),
  }));
  return !chosen || PRINT_FIELD_INDEX.has(chosen) ? groups : [{ value: chosen, label: chosen }, ...groups];
}

const OPERATORS: readonly [op: AssignRule['op'], text: TextKey | null][] = [
  ['nonempty', 'settings.designer.condNonempty'],
  ['empty', 'settings.designer.condEmpty'],
  ['=', null],
  ['!=', null],
  ['>', null],
  ['<', null],
  ['contains', 'settings.designer.condContains'],
  ['!contains', 'settings.designer.condNotContains'],
];

export function useOperatorChoices() {
  const { t } = useTranslation();
  return OPERATORS.map(([value, text]) => ({
    value,
    label: text ? t(text) : value === '!=' ? '≠' : value,
  }));
}

/** Whether the operator needs a value. */
export const takesValue = (op: string) => op !== 'nonempty' && op !== 'empty';
