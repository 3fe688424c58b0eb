import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, normalize, sep } from 'node:path';

/**
 * Holds the imports to the shape of the house: no program knows another, and inside a program every floor rests
 * only on the floors below it. An area never imports another area: what two need moves down to `shared/`.
 */
const PROGRAMS = ['index', 'account', 'customer', 'erp', 'merchant'];
const FLOORS = ['locales', 'frame', 'api', 'shared'];
const AREA = FLOORS.length;
const ROOF = AREA + 1;

/** Where a file lives: its program, its folder there, and how high that folder stands. */
function place(file) {
  const [program, folder = '', ...rest] = file.split(sep);
  if (rest.length === 0) return { program, folder: '', floor: ROOF };
  const floor = FLOORS.indexOf(folder);
  return { program, folder, floor: floor < 0 ? AREA : floor };
}

function mayImport(from, to) {
  if (to.program === 'common') return true;
  if (from.program !== to.program) return false;
  return !PROGRAMS.includes(from.program) || from.folder === to.folder || from.floor > to.floor;
}

const files = [...PROGRAMS, 'common', 'services']
  .flatMap((folder) => readdirSync(folder, { recursive: true }).map((file) => join(folder, file)))
  .filter((file) => /\.tsx?$/.test(file));
const breaches = files
  .filter((file) => !file.endsWith('.spec.ts'))
  .flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(/(?:from|import\()\s*'(\.[^']+)'/g)]
      .map(([, path]) => normalize(join(dirname(file), path)))
      .filter((path) => !path.startsWith('scripts') && !mayImport(place(file), place(path)))
      .map((path) => `${file} may not import ${path}`),
  );

for (const breach of breaches) console.error(breach);
if (breaches.length > 0) process.exit(1);
