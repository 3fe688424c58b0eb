import { expect, test } from 'vitest';
import type { PrintPageSetup } from '../../../../api/print/printLayout';
import { buildTemplateUpdate, type PrintTemplate } from '../../../../api/print/printTemplates';
import { createInitialLayout } from '../../../../shared/print/engine/createInitialLayout';
import { afterSaving, designOf, editOf } from './templateDesign';

const drawn = createInitialLayout('sticker', '3x3in');
const redrawn = { ...drawn, elements: drawn.elements.slice(1) };
const begun: PrintTemplate = {
  id: 4,
  name: 'Label',
  category: 'sticker',
  size_key: '3x3in',
  status: 'published',
  is_default: true,
  logo_url: '/media/logo.png',
  field_selection: {},
  // The missing page setup is filled in when reading it, which doesn't count as a change.
  style: { businessPhone: '017', marginMm: 4, designer: { ...drawn, page: {} as PrintPageSetup } },
};
const theirs: PrintTemplate = {
  ...begun,
  logo_url: null,
  style: { ...begun.style, businessPhone: '018', designer: redrawn },
};
const design = designOf(begun);
const rules = [{ field: 'order.source', op: '=', value: 'facebook' } as const];
const moved = { ...design.layout, elements: design.layout.elements.slice(2) };
const save = (...edit: Parameters<typeof editOf>) => buildTemplateUpdate(editOf(...edit), theirs, 'now');

test('saving a rule keeps the design, phone and logo that another user has saved since', () => {
  expect(save({ ...design, rules }, begun)).toEqual({
    style: {
      ...theirs.style,
      assignRules: rules,
      designer_history: [{ at: 'now', layout: redrawn }],
    },
  });
});

test('warns before overwriting the design of another user, and replaces only the design', () => {
  const edited = { ...design, layout: moved };
  expect(() => save(edited, begun)).toThrow();
  expect(save(edited, begun, theirs).style).toMatchObject({
    designer: moved,
    businessPhone: '018',
    designer_history: [{ layout: redrawn }],
  });
  // After saving, further changes are based on the saved design.
  const after = afterSaving(edited, begun);
  expect(editOf(edited, after).edited).toEqual({ style: { designer: moved } });
});

test('removed rules and emptied fields count as changes', () => {
  const ruled = { ...begun, style: { ...begun.style, assignRules: rules } };
  const brand = { ...design.brand, businessPhone: '', logoUrl: '' };
  const { style, ...fields } = editOf({ ...designOf(ruled), rules: [], brand }, ruled).edited;
  expect(fields).toEqual({ logo_url: null });
  expect(style).toHaveProperty('assignRules', undefined);
  expect(style).toHaveProperty('businessPhone', '');
});
