import { useTranslation } from 'react-i18next';
import type { AssignRule } from '../../../../api/print/printTemplates';
import type { TextKey } from '../../../../frame/textKey';
import { PRINT_FIELD_GROUPS, PRINT_FIELD_INDEX } from '../../../../shared/print/engine/fields';

/** Fields and conditions as templates offer them to choose from. */

/** Fields have names in two languages: Bengali in Bengali, else English. */
export function useFieldLabel() {
  const { i18n } = useTranslation();
  const isBengali = i18n.language.startsWith('bn');
  return ({ label, labelBn }: { label: string; labelBn: string }) => (isBengali ? labelBn : label);
}

/** Every field that a text or condition can name. One that is chosen but not listed, such as a company's own, stays. */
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

/** Whether the operator compares with something. */
export const takesValue = (op: string) => op !== 'nonempty' && op !== 'empty';
