import { createHash } from 'node:crypto';
import { brotliCompressSync, constants, gzipSync } from 'node:zlib';

// The highest quality takes seconds and saves little.
const BROTLI = { params: { [constants.BROTLI_PARAM_QUALITY]: 5 } };

/** By preference. */
const ENCODINGS = {
  br: (content: Buffer) => brotliCompressSync(content, BROTLI),
  gzip: (content: Buffer) => gzipSync(content),
};

type Encoding = keyof typeof ENCODINGS;

/** Compressed responses, shared by all servers of this process: a test run starts hundreds. */
const known = new Map<string, Buffer<ArrayBuffer>>();

/** Compresses the content with an encoding that the browser accepts, and sets the headers. */
export function compress(
  content: Buffer<ArrayBuffer>,
  request: Request,
  headers: Headers,
): Buffer<ArrayBuffer> {
  headers.set('Vary', 'Accept-Encoding');
  const encoding = chooseEncoding(request.headers.get('Accept-Encoding') ?? '');
  if (!encoding) return content;
  headers.set('Content-Encoding', encoding);
  const key = encoding + createHash('sha256').update(content).digest('base64');
  const compressed = known.get(key) ?? ENCODINGS[encoding](content);
  known.set(key, compressed);
  return compressed;
}

export function chooseEncoding(accepted: string): Encoding | undefined {
  const names = accepted.split(',').flatMap((part) => {
    const [name, quality = ''] = part.split(';').map((text) => text.trim());
    return /^q=0(\.0*)?$/.test(quality) ? [] : [name];
  });
  return (Object.keys(ENCODINGS) as Encoding[]).find((encoding) => names.includes(encoding));
}
