/** Generates codes from typed labels. Most labels are Bengali and have no Latin letters to use. */

const LONGEST = 48;
const isCode = (text: string) => /^[a-z]/.test(text);

export function slugifyColumnKey(label = '', fallback = ''): string {
  const code = label
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '_')
    .replace(/^_|_$/g, '');
  if (isCode(code)) return code.slice(0, LONGEST);
  const other = fallback
    .trim()
    .toLowerCase()
    .replace(/[^a-z0-9_]+/g, '_');
  return isCode(other) ? other.slice(0, LONGEST) : 'custom';
}
