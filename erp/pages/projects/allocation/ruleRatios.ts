import type { AllocationRule } from '../../../api/books/projects';
import { t } from '../../../frame/useTranslation';
import { validateAllocationWeights } from '../../../shared/allocationWeights';

export interface RuleValues {
  method: AllocationRule['method'];
  /** In the order of selection. */
  projectIds: string[];
  /** As typed, including those of projects that aren't selected any more. */
  weights: Record<string, string>;
}

/** The weights of the selected projects, or a validation error. */
export function ruleRatios({ method, projectIds, weights }: RuleValues): {
  ratios?: Record<string, string>;
  error?: string;
} {
  if (method === 'ratio') {
    return validateAllocationWeights(Object.fromEntries(projectIds.map((id) => [id, weights[id] ?? ''])));
  }
  if (projectIds.length === 0) {
    return { error: t('projects.allocRules.validation.selectAtLeastOneProject') };
  }
  return { ratios: Object.fromEntries(projectIds.map((id) => [id, '1'])) };
}
