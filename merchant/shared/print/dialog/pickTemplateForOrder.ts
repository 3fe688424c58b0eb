import type { AssignRule, PrintTemplate } from '../../../api/print/printTemplates';
import { conditionText, evaluatePrintCondition } from '../engine/conditions';
import type { PrintContext } from '../engine/fields';

const ruleHolds = ({ field, op, value }: AssignRule, context: PrintContext) =>
  evaluatePrintCondition(conditionText(field, op, value), context);

/** The first template whose rules all hold for the order, else the category's default. */
export const pickTemplateForOrder = (
  templates: readonly PrintTemplate[],
  context: PrintContext,
): PrintTemplate | undefined =>
  templates.find(({ style }) => {
    const rules = style?.assignRules ?? [];
    return rules.length > 0 && rules.every((rule) => ruleHolds(rule, context));
  }) ?? templates.find(({ is_default }) => is_default);
