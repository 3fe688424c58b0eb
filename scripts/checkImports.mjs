import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, normalize, sep } from 'node:path';

/**
 * Holds the imports to the shape of the house: no program knows another, and inside a program every floor rests
 * only on the floors below it. An area of `pages/` never imports another area, a page never another page: what two
 * pages need moves down, to the area's own `shared/` or to the program's.
 */
const PROGRAMS = ['index', 'account', 'customer', 'erp', 'merchant'];
const FLOORS = ['locales', 'frame', 'api', 'shared', 'pages'];
const ROOF = FLOORS.length;

/**
 * Where a file lives, and how high. The layout stands beside the pages; start-up and routes are the roof. What a program
 * serves as it is lies in `public/`, like the ERP's texts, whose types it reads.
 */
function place(file) {
  const [program, folder, ...rest] = file.replace(`public${sep}`, '').split(sep);
  if (rest.length === 0) return { program, folder: '', floor: ROOF };
  const floor = FLOORS.indexOf(folder === 'layout' ? 'pages' : folder);
  const [area, page] = folder === 'pages' ? rest : [];
  return { program, folder, floor, area, page: rest.length > 2 ? page : '' };
}

function mayImport(from, to) {
  if (to.program === 'common') {
    const isOffice = ['merchant', 'erp'].includes(from.program) || from.folder === 'office';
    return to.folder !== 'office' || isOffice;
  }
  if (from.program !== to.program) return false;
  if (!PROGRAMS.includes(from.program)) return true;
  if (from.floor !== to.floor) return from.floor > to.floor;
  if (from.folder !== to.folder || from.area !== to.area) return false;
  // An area that is one page has that page's parts in its folders.
  return from.folder !== 'pages' || [from.page, 'shared'].includes(to.page) || from.page === '';
}

const files = [...PROGRAMS, 'common', 'services']
  .flatMap((folder) => readdirSync(folder, { recursive: true }).map((file) => join(folder, file)))
  .filter((file) => /\.tsx?$/.test(file));

const homeless = files
  .filter((file) => PROGRAMS.includes(file.split(sep)[0]) && place(file).floor < 0)
  .map((file) => `${file} lies on none of the floors: layout, ${FLOORS.toReversed().join(', ')}`);
const breaches = files
  .filter((file) => !file.endsWith('.spec.ts'))
  .flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(/(?:from|import\()\s*'(\.[^']+)'/g)]
      .map(([, path]) => normalize(join(dirname(file), path)))
      .filter((path) => !path.startsWith('scripts') && !mayImport(place(file), place(path)))
      .map((path) => `${file} may not import ${path}`),
  );

for (const fault of [...homeless, ...breaches]) console.error(fault);
if (homeless.length + breaches.length > 0) process.exit(1);
