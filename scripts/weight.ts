import { readFileSync } from 'node:fs';
import { gzipSync } from 'node:zlib';

/** The most JavaScript, in KiB after gzip, that a program may load before its first page shows. */
const BUDGETS = {
  'merchant/index.html': 330,
  'merchant/public.html': 100,
  'erp/index.html': 290,
  'account/index.html': 240,
  'customer/index.html': 240,
  'index.html': 15,
};

/** Prints what each program loads first; false when one is above its budget. */
export function checkWeight(dist: string): boolean {
  let allWithin = true;
  for (const [page, budget] of Object.entries(BUDGETS)) {
    const html = readFileSync(`${dist}/${page}`, 'utf8');
    const loaded = [...html.matchAll(/(?:src|href)="(\/[^"]+\.js)"/g)].map(([, file]) =>
      readFileSync(`${dist}${file}`),
    );
    const inline = [...html.matchAll(/<script>([\s\S]*?)<\/script>/g)].map(([, code = '']) =>
      Buffer.from(code),
    );
    const size = [...loaded, ...inline].reduce((sum, code) => sum + gzipSync(code).length, 0) / 1024;
    const within = size <= budget;
    allWithin &&= within;
    console.log(
      `${within ? '  ' : '! '}${page.padEnd(22)}${size.toFixed(1).padStart(7)} KiB of ${budget} KiB JavaScript`,
    );
  }
  return allWithin;
}
