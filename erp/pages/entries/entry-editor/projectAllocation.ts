import type { ProjectAllocation } from '../../../api/books/entries';
import { t } from '../../../frame/useTranslation';
import { validateAllocationWeights, type Weights } from '../../../shared/allocationWeights';

export interface AllocationValues {
  mode: 'rule' | 'equal' | 'ratio';
  allocRuleId: number | null;
  projectIds: readonly number[];
  /** By project id. Projects that aren't selected any more are ignored. */
  weights: Weights;
}

type BuiltPayload = { ok: true; payload: ProjectAllocation } | { ok: false; error: string };

/** Builds the request that allocates a posted expense to projects. */
export function buildProjectAllocationPayload(sourceEntryId: number, values: AllocationValues): BuiltPayload {
  const { mode, allocRuleId, projectIds, weights } = values;
  const source = { source_entry_id: sourceEntryId };
  if (mode === 'rule') {
    if (allocRuleId === null) return failure(t('projects.allocRules.validation.selectRule'));
    return { ok: true, payload: { ...source, alloc_rule_id: allocRuleId } };
  }
  if (projectIds.length < 2) return failure(t('projects.allocRules.validation.selectAtLeastTwoProjects'));
  const selection = { ...source, project_ids: [...projectIds] };
  if (mode === 'equal') return { ok: true, payload: { ...selection, method: mode } };
  const checked = validateAllocationWeights(
    Object.fromEntries(projectIds.map((id) => [id, weights[id] ?? ''])),
  );
  return checked.ok ? { ok: true, payload: { ...selection, method: mode, ratios: checked.ratios } } : checked;
}

const failure = (error: string) => ({ ok: false, error }) as const;
