import type { AllocationRule } from '../../../api/books/projects';
import { t } from '../../../frame/useTranslation';
import { validateAllocationWeights } from '../../../shared/allocationWeights';

export interface RuleValues {
  method: AllocationRule['method'];
  /** In the order in which they were chosen. */
  projectIds: string[];
  /** As typed, also of projects that are no longer chosen. */
  weights: Record<string, string>;
}

/** The shares of the chosen projects, or what is wrong with them. */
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
