import { expect, test } from 'vitest';
import { designedFields } from './printDesigns';
import type { PrintLayout } from './printLayout';

const layoutOn = (sizeKey: string) =>
  ({ version: 1, page: { sizeKey }, elements: [] }) as unknown as PrintLayout;
const [first, second] = [layoutOn('3x3in'), layoutOn('custom')];
const design = { layout: first, rules: [], brand: {} };

test('a save keeps the look of the template and the last five designs', () => {
  const fresh = designedFields({ size_key: 'custom', style: { marginMm: 4 } }, design, '1');
  expect(fresh).toEqual({
    size_key: '3x3in',
    logo_url: null,
    style: { marginMm: 4, designer: first },
  });

  const rule = { field: 'order.source', op: '=', value: 'facebook' } as const;
  let template = fresh;
  for (const at of ['2', '3', '4', '5', '6', '7']) {
    const next = { layout: second, rules: [rule], brand: { businessName: 'Honey', logoUrl: '/media/1' } };
    template = designedFields(template, next, at);
  }
  expect(template).toMatchObject({
    // A page of its own size says nothing about the template's paper.
    size_key: '3x3in',
    logo_url: '/media/1',
    style: { marginMm: 4, businessName: 'Honey', designer: second, assignRules: [rule] },
  });
  expect(template.style.designer_history?.map(({ at }) => at)).toEqual(['7', '6', '5', '4', '3']);
  expect(designedFields(template, design, '8').style).not.toHaveProperty('assignRules');
});
