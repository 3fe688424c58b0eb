import { externalHref } from '../../../../../common/addresses/links';
import { resolveMediaUrl } from '../../../../frame/client';

export interface ParsedAttachment {
  kind: 'location' | 'image' | 'file';
  label: string;
  /** Null when there is nothing to open. */
  url: string | null;
}

type Fields = Record<string, unknown>;

const isFields = (value: unknown): value is Fields => typeof value === 'object' && value !== null;
const text = (value: unknown) => (typeof value === 'string' ? value : '');
const number = (value: unknown) => (value === null || value === '' ? Number.NaN : Number(value));

const MEDIA = ['image', 'document', 'audio', 'video', 'sticker'];

/** Parses a message's attachments in the formats of all channels. Unknown ones are left out. */
export const parseMessageAttachments = (raw: readonly unknown[] | null | undefined): ParsedAttachment[] =>
  (raw ?? []).flatMap((one) => {
    // This only marks a comment that was answered privately.
    if (!isFields(one) || one.type === 'private_reply_seed') return [];
    if (isFields(one.location)) return [readLocation(one.location)];
    if (typeof one.type === 'string' && isFields(one.payload)) return [readFile(one.type, one.payload)];
    const kind = MEDIA.find((name) => isFields(one[name]));
    if (!kind) return [];
    const media = one[kind] as Fields;
    const label = text(media.caption) || text(media.filename) || kind;
    return [{ kind: kind === 'image' ? 'image' : 'file', label, url: null }];
  });

function readLocation({ name, address, latitude, longitude }: Fields): ParsedAttachment {
  const coordinates = [number(latitude), number(longitude)];
  const isKnown = coordinates.every(Number.isFinite);
  return {
    kind: 'location',
    label: text(name) || text(address) || (isKnown ? coordinates.join(', ') : 'Location'),
    url: isKnown ? `https://www.google.com/maps?q=${coordinates.join(',')}` : null,
  };
}

function readFile(type: string, payload: Fields): ParsedAttachment {
  const url = text(payload.url);
  const name = url.split('?')[0]?.split('/').at(-1);
  return { kind: type === 'image' ? 'image' : 'file', label: name || type, url: safeUrl(url) };
}

/** The URLs come from customers, so only web addresses and the service's own media become links. */
function safeUrl(url: string): string | null {
  const isMedia = url.startsWith('/media/');
  return ((isMedia || externalHref(url)) && resolveMediaUrl(url)) || null;
}
