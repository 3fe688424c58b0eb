import { expect, test } from 'vitest';
import type { PrintPageSetup } from '../../../../api/print/printLayout';
import { buildTemplateUpdate, type PrintTemplate } from '../../../../api/print/printTemplates';
import { createInitialLayout } from '../../../../shared/print/engine/createInitialLayout';
import { designOf, toTemplateEdit, withSavedDesign } from './templateDesign';

const initialLayout = createInitialLayout('sticker', '3x3in');
const editedLayout = { ...initialLayout, elements: initialLayout.elements.slice(1) };
const savedTemplate: PrintTemplate = {
  id: 4,
  name: 'Label',
  category: 'sticker',
  size_key: '3x3in',
  status: 'published',
  is_default: true,
  logo_url: '/media/logo.png',
  field_selection: {},
  // The missing page setup is filled in when reading it, which doesn't count as a change.
  style: { businessPhone: '017', marginMm: 4, designer: { ...initialLayout, page: {} as PrintPageSetup } },
};
const colleagueTemplate: PrintTemplate = {
  ...savedTemplate,
  logo_url: null,
  style: { ...savedTemplate.style, businessPhone: '018', designer: editedLayout },
};
const design = designOf(savedTemplate);
const rules = [{ field: 'order.source', op: '=', value: 'facebook' } as const];
const moved = { ...design.layout, elements: design.layout.elements.slice(2) };
const save = (...edit: Parameters<typeof toTemplateEdit>) =>
  buildTemplateUpdate(toTemplateEdit(...edit), colleagueTemplate, 'now');

test('saving a rule keeps the design, phone and logo that another user has saved since', () => {
  expect(save({ ...design, rules }, savedTemplate)).toEqual({
    style: {
      ...colleagueTemplate.style,
      assignRules: rules,
      designer_history: [{ at: 'now', layout: editedLayout }],
    },
  });
});

test('warns before overwriting the design of another user, and replaces only the design', () => {
  const edited = { ...design, layout: moved };
  expect(() => save(edited, savedTemplate)).toThrow();
  expect(save(edited, savedTemplate, colleagueTemplate).style).toMatchObject({
    designer: moved,
    businessPhone: '018',
    designer_history: [{ layout: editedLayout }],
  });
  // After saving, further changes are based on the saved design.
  const after = withSavedDesign(edited, savedTemplate);
  expect(toTemplateEdit(edited, after).edited).toEqual({ style: { designer: moved } });
});

test('removed rules and emptied fields count as changes', () => {
  const ruled = { ...savedTemplate, style: { ...savedTemplate.style, assignRules: rules } };
  const brand = { ...design.brand, businessPhone: '', logoUrl: '' };
  const { style, ...fields } = toTemplateEdit({ ...designOf(ruled), rules: [], brand }, ruled).edited;
  expect(fields).toEqual({ logo_url: null });
  expect(style).toHaveProperty('assignRules', undefined);
  expect(style).toHaveProperty('businessPhone', '');
});
