import { expect, test } from 'vitest';
import { SAMPLE_ORDER, SAMPLE_PREVIEW_CONTEXT } from '../engine/sampleOrder';
import { pickTemplateForOrder } from './pickTemplateForOrder';

const context = { ...SAMPLE_PREVIEW_CONTEXT, order: { ...SAMPLE_ORDER, source: 'Facebook' } };

test('picks the first template whose rules all apply, else the default, else none', () => {
  const template = (id: number, rules: [string, string][] = [], is_default = false) => ({
    id,
    name: `${id}`,
    category: 'invoice' as const,
    size_key: 'a4',
    status: 'published' as const,
    is_default,
    logo_url: null,
    field_selection: {},
    style: { assignRules: rules.map(([field, value]) => ({ field, op: '=' as const, value })) },
  });
  const byDefault = template(1, [], true);
  const wrong = template(2, [
    ['order.source', 'facebook'],
    ['order.serial_no', '7'],
  ]);
  const right = template(3, [['order.source', 'facebook']]);
  const late = template(4, [['order.source', 'facebook']]);
  const pick = (...templates: (typeof right)[]) => pickTemplateForOrder(templates, context)?.id;
  expect([pick(byDefault, wrong, right, late), pick(wrong, byDefault), pick(wrong), pick()]).toEqual([
    3,
    1,
    undefined,
    undefined,
  ]);
});
