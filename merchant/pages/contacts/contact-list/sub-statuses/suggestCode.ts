import { slugifyColumnKey } from '../../../../../common/office/values/slugs';

/** Leaves room for the counter within the maximum length. */
const STEM = 45;

/** Derives a unique code from a label. */
export function suggestCode(label: string, taken: readonly string[]): string {
  let code = slugifyColumnKey(label, 'status');
  // Each count is appended to the code before it: beside "vip" and "vip_2" follows "vip_2_3".
  for (let count = 2; taken.includes(code); count++) code = `${code.slice(0, STEM)}_${count}`;
  return code;
}
