import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, normalize, sep } from 'node:path';

/**
 * Checks the architecture: no program imports another, and within a program each layer (`FLOORS`) only imports those
 * below it. An area of `pages/` never imports another area, nor a page another page: code for several pages belongs
 * into the area's `shared/` or the program's.
 */
const PROGRAMS = ['index', 'account', 'customer', 'erp', 'merchant'];
const FLOORS = ['locales', 'frame', 'api', 'shared', 'pages'];
const ROOF = FLOORS.length;

/**
 * A file's program, folder and layer. `layout/` is on the layer of the pages; files in the program's root, such as
 * routes, are on the top one. Static files such as the ERP's texts, whose types are imported, are in `public/`.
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
  // If an area is a single page, its folders contain that page's parts.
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
