import { expect, test } from 'vitest';
import { mergeEdit } from './mergeEdit';

const opened = { name: 'Honey', price: '120', tags: ['raw'] };

test('an edit keeps the changes of others, and reports a conflict before it overwrites one', () => {
  const edited = { ...opened, name: 'Wild honey' };
  expect(mergeEdit(opened, edited, { ...opened, price: '140' })).toEqual({ ...edited, price: '140' });
  expect(mergeEdit(opened, edited, edited)).toEqual(edited);

  // A blank that the form has trimmed is not a change by somebody else.
  const untrimmed = { ...opened, name: 'Honey ' };
  expect(mergeEdit(opened, edited, untrimmed)).toMatchObject({ name: 'Wild honey' });
  expect(mergeEdit({ note: null }, { note: 'Winter' } as object, { note: '' })).toEqual({ note: 'Winter' });

  // The service writes 130 as 130.0000.
  const cheaper = { ...opened, price: '130' };
  expect(mergeEdit(opened, cheaper, { ...opened, price: '130.0000' })).toEqual(cheaper);

  // A member that others have added counts as a change as well.
  expect(() =>
    mergeEdit({ rules: {} }, { rules: { zone: 'Dhaka' } } as object, { rules: { source: 'web' } }),
  ).toThrow();

  const theirs = { ...opened, name: 'Forest honey', tags: ['raw', 'new'] };
  expect(() => mergeEdit(opened, edited, theirs)).toThrow(
    expect.objectContaining({ code: 'changed_meanwhile', fields: { name: expect.any(String) } }),
  );
  // Reported once, also if the next press comes before the form's data has been read again.
  expect(mergeEdit(opened, edited, theirs)).toEqual({ ...theirs, name: 'Wild honey' });
  expect(() => mergeEdit(opened, edited, { ...theirs, name: 'Lime honey' })).toThrow();
  // The form's data has been read again, so their name was visible and is overwritten on purpose.
  expect(mergeEdit(theirs, { ...theirs, name: 'Wild honey' }, theirs)).toMatchObject({ name: 'Wild honey' });
});
