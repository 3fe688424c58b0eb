import { expect, test } from 'vitest';
import { toAttachmentRow } from './toAttachmentRow';

test('shows an attachment whose details are missing', () => {
  const meta = (details: object) => toAttachmentRow({ id: 1, file_name: 'a.pdf', ...details }).meta;
  expect(meta({ mime: 'image/jpeg', size_bytes: 0, created_at: '2026-12-19' })).toBe(
    'image/jpeg · 0 B · 2026-12-19',
  );
  expect(meta({ mime: '', size_bytes: null })).toBe('—');
  expect(toAttachmentRow({ id: 1, file_name: 'a.pdf', tags: null })).toMatchObject({
    tags: [],
    filing_category: null,
    active: true,
  });
});
