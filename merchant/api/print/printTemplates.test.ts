import { expect, test } from 'vitest';
import type { PrintLayout } from './printLayout';
import {
  buildTemplateUpdate,
  isTemplateEditApplied,
  type PrintTemplate,
  type TemplateFields,
} from './printTemplates';

const layoutOn = (sizeKey: string) =>
  ({ version: 1, page: { sizeKey }, elements: [] }) as unknown as PrintLayout;
const [first, second] = [layoutOn('a4'), layoutOn('a5')];
const opened: PrintTemplate = {
  id: 1,
  name: 'Invoice',
  category: 'invoice',
  size_key: 'a4',
  status: 'draft',
  is_default: false,
  logo_url: null,
  field_selection: { prices: true },
  style: { marginMm: 4, businessPhone: '017', designer: first },
};
const edit = (edited: TemplateFields) => ({ opened, edited });

test('an edit keeps the changes of others, and reports conflicts', () => {
  const theirs = {
    ...opened,
    name: 'A4 invoice',
    is_default: true,
    field_selection: { prices: true, status: false },
    style: { ...opened.style, businessPhone: '018', designer: second },
  };
  const edited = { name: 'Invoice', style: { marginMm: 9 }, field_selection: { prices: false } };
  expect(buildTemplateUpdate(edit(edited), theirs, '')).toEqual({
    style: { ...theirs.style, marginMm: 9 },
    field_selection: { prices: false, status: false },
  });
  // The same setting: an edit that is based on the old template is refused, one based on theirs isn't.
  const sameDetail = { style: { businessPhone: '019' } };
  expect(() => buildTemplateUpdate(edit(sameDetail), theirs, '')).toThrow();
  expect(buildTemplateUpdate({ opened: theirs, edited: sameDetail }, theirs, '').style?.businessPhone).toBe(
    '019',
  );
  // Also if the colleague has only added something to the design.
  const watermarked = { ...first, page: { ...first.page, watermark: { text: 'PAID' } } };
  const added = { ...opened, style: { ...opened.style, designer: watermarked } };
  expect(() => buildTemplateUpdate(edit({ style: { designer: second } }), added, '')).toThrow();
});

test('each save keeps the previous design, up to five versions', () => {
  let template = opened;
  for (const at of ['1', '2', '3', '4', '5', '6']) {
    const style = { designer: at === '1' ? second : template.style.designer, assignRules: undefined };
    const fields = buildTemplateUpdate({ opened: template, edited: { style } }, template, at);
    template = { ...template, ...fields };
  }
  expect(template.style).toMatchObject({ marginMm: 4, designer: second });
  expect(template.style.designer_history?.map(({ at }) => at)).toEqual(['6', '5', '4', '3', '2']);
});

test('an edit counts as stored only if all of its changes are there', () => {
  const edited = { is_default: true, style: { marginMm: 9, designer: first } };
  expect(isTemplateEditApplied(edit(edited), opened)).toBe(false);
  expect(isTemplateEditApplied(edit(edited), { ...opened, is_default: true })).toBe(false);
  const stored = { ...opened, is_default: true, style: { ...opened.style, marginMm: 9, designer: second } };
  expect(isTemplateEditApplied(edit(edited), stored)).toBe(true);
});
