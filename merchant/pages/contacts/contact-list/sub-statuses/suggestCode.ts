import { slugifyColumnKey } from '../../../../../common/office/values/slugs';

/** Leaves room for the number within the longest code. */
const STEM = 45;

/** A code for a label that none of the others has. */
export function suggestCode(label: string, taken: readonly string[]): string {
  const slug = slugifyColumnKey(label, 'status');
  let code = slug;
  for (let count = 2; taken.includes(code); count++) code = `${slug.slice(0, STEM)}_${count}`;
  return code;
}
