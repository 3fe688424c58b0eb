import { t } from '../frame/useTranslation';
import { formatDecimal, fromScaledUnits, normalizeAmount, toScaledUnits } from './amounts';

/** Percentages by project id, as typed or as the service expects them. */
export type Weights = Readonly<Record<string, string>>;

export type CheckedWeights =
  { ok: true; ratios: Record<string, string>; sum: '100' } | { ok: false; error: string };

const WEIGHT_PATTERN = /^\d+(\.\d{1,4})?$/;
const WHOLE = toScaledUnits('100');

/** Validates the weights for allocating an expense to projects. They have to add up to exactly 100. */
export function validateAllocationWeights(typed: Weights): CheckedWeights {
  const weights = Object.entries(typed)
    .map(([pid, weight]) => [pid, weight.trim()] as const)
    .filter(([, weight]) => weight !== '');
  if (weights.length === 0) return failure(t('projects.allocRules.validation.weightAtLeastOne'));
  let sum = 0n;
  for (const [pid, weight] of weights) {
    if (!WEIGHT_PATTERN.test(weight))
      return failure(t('projects.allocRules.validation.weightInvalid', { pid }));
    const units = toScaledUnits(weight);
    if (units === 0n) return failure(t('projects.allocRules.validation.weightMustBePositive'));
    sum += units;
  }
  if (sum !== WHOLE) {
    const currentSum = formatDecimal(fromScaledUnits(sum));
    return failure(t('projects.allocRules.validation.weightSumMustBe100', { sum: currentSum }));
  }
  const ratios = Object.fromEntries(weights.map(([pid, weight]) => [pid, normalizeAmount(weight)]));
  return { ok: true, ratios, sum: '100' };
}

const failure = (error: string) => ({ ok: false, error }) as const;
