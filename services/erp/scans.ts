import { isoTime } from '../core/days';
import type { Store } from '../core/store';
import { type Attachment, attachments } from './attachments';
import { type Money, readMoney } from './money';

/** Simulates text recognition: uses the file name, and the content of text files. */
export async function readScan(file: File): Promise<{ words: string; amount: Money }> {
  const name = file.name.replace(/\.\w+$/, '').replaceAll(/[_-]+/g, ' ');
  const text = `${name} ${file.type.startsWith('text/') ? await file.text() : ''}`;
  const numbers = text.match(/\d{1,11}(\.\d{1,4})?(?![\d.])/g) ?? [];
  return { words: name.replaceAll(/[\d.]+/g, '').trim(), amount: readMoney(numbers.at(-1) ?? '0') };
}

export function saveAttachment(
  tenant: Store,
  { name: file_name, type, size }: File,
  owner: Pick<Attachment, 'company_id' | 'owner_type' | 'owner_id'>,
): Attachment {
  const attachment: Attachment = {
    id: tenant.next('attachment'),
    ...owner,
    file_name,
    mime: type || 'application/octet-stream',
    size_bytes: size,
    created_at: isoTime(Date.now()),
    filing_category: null,
    filed_path: null,
    tags: [],
    active: true,
  };
  tenant.get(attachments).push(attachment);
  return attachment;
}
