import i18n from 'i18next';
import { beforeAll, expect, test } from 'vitest';
import projects from '../../public/erp/locales/en/projects.json';
import { validateAllocationWeights } from './allocationWeights';

beforeAll(() => i18n.init({ lng: 'en', nsSeparator: false, resources: { en: { erp: { projects } } } }));

test('accepts weights that sum to exactly 100', () => {
  expect(validateAllocationWeights({ 1: '33.33', 2: ' 33.33 ', 3: '33.34', 4: ' ' })).toEqual({
    ok: true,
    ratios: { 1: '33.3300', 2: '33.3300', 3: '33.3400' },
    sum: '100',
  });
});

test.each([
  [{}, 'Enter a weight for at least one project'],
  [{ 7: ' ' }, 'Enter a weight for at least one project'],
  [{ 7: '5.' }, 'Invalid weight (project 7)'],
  [{ 7: '0', 8: 'x' }, 'Weight must be greater than zero'],
  [{ 7: '50', 8: '40' }, 'Weights must sum to 100 (currently 90)'],
  [{ 7: '50.5', 8: '49.49' }, 'Weights must sum to 100 (currently 99.99)'],
])('rejects the weights %o: %s', (weights, error) => {
  expect(validateAllocationWeights(weights)).toEqual({ ok: false, error });
});
