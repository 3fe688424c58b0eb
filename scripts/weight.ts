import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { gzipSync } from 'node:zlib';

/** Maximum JavaScript, in KiB after gzip, that a program may load before its first page is shown. */
const BUDGETS = {
  'merchant/index.html': 330,
  'merchant/public.html': 100,
  'erp/index.html': 290,
  'account/index.html': 240,
  'customer/index.html': 240,
  'index.html': 15,
};

/** Prints the size of each program's initial JavaScript; false if one exceeds its budget. */
export function checkWeight(dist: string): boolean {
  let allWithin = true;
  for (const [page, budget] of Object.entries(BUDGETS)) {
    const html = readFileSync(`${dist}/${page}`, 'utf8');
    const scripts = [...html.matchAll(/<script>([\s\S]*?)<\/script>/g)].map(([, code = '']) => code);
    const files = new Set([...html.matchAll(/src="(\/[^"]+\.js)"/g)].map(([, file]) => `${dist}${file}`));
    // The set grows during the loop by the files that each one imports.
    for (const file of files) {
      const code = readFileSync(file, 'utf8');
      scripts.push(code);
      for (const [, other = ''] of code.matchAll(/(?:from|import)["'`](\.\/[^"'`]+\.js)["'`]/g)) {
        files.add(join(dirname(file), other));
      }
    }
    const size = scripts.reduce((sum, code) => sum + gzipSync(code).length, 0) / 1024;
    const within = size <= budget;
    allWithin &&= within;
    console.log(
      `${within ? '  ' : '! '}${page.padEnd(22)}${size.toFixed(1).padStart(7)} KiB of ${budget} KiB JavaScript`,
    );
  }
  return allWithin;
}
