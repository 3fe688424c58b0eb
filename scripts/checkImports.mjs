import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, normalize, sep } from 'node:path';

/**
 * Checks the architecture: no program imports another, and within a program each layer (`LAYERS`) only imports those
 * below it. An area of `pages/` never imports another area, nor a page another page: code for several pages belongs
 * into the area's `shared/` or the program's.
 */
const PROGRAMS = ['index', 'account', 'customer', 'erp', 'merchant'];
const LAYERS = ['locales', 'frame', 'api', 'shared', 'pages'];
const TOP_LAYER = LAYERS.length;

/**
 * A file's program, folder and layer. `layout/` is on the layer of the pages; files in the program's root, such as
 * routes, are on the top one. Static files such as the ERP's texts, whose types are imported, are in `public/`.
 */
function place(file) {
  const [program, folder, ...rest] = file.replace(`public${sep}`, '').split(sep);
  if (rest.length === 0) return { program, folder: '', layer: TOP_LAYER };
  const layer = LAYERS.indexOf(folder === 'layout' ? 'pages' : folder);
  const [area, page] = folder === 'pages' ? rest : [];
  return { program, folder, layer, area, page: rest.length > 2 ? page : '' };
}

function mayImport(from, to) {
  if (to.program === 'common') {
    const isOffice = ['merchant', 'erp'].includes(from.program) || from.folder === 'office';
    return to.folder !== 'office' || isOffice;
  }
  if (from.program !== to.program) return false;
  if (!PROGRAMS.includes(from.program)) return true;
  if (from.layer !== to.layer) return from.layer > to.layer;
  if (from.folder !== to.folder || from.area !== to.area) return false;
  // If an area is a single page, its folders contain that page's parts.
  return from.folder !== 'pages' || [from.page, 'shared'].includes(to.page) || from.page === '';
}

const files = [...PROGRAMS, 'common', 'services']
  .flatMap((folder) => readdirSync(folder, { recursive: true }).map((file) => join(folder, file)))
  .filter((file) => /\.tsx?$/.test(file));

const misplaced = files
  .filter((file) => PROGRAMS.includes(file.split(sep)[0]) && place(file).layer < 0)
  .map((file) => `${file} is in none of the layers: layout, ${LAYERS.toReversed().join(', ')}`);
const breaches = files
  .filter((file) => !file.endsWith('.spec.ts'))
  .flatMap((file) =>
    [...readFileSync(file, 'utf8').matchAll(/(?:from|import\()\s*'(\.[^']+)'/g)]
      .map(([, path]) => normalize(join(dirname(file), path)))
      .filter((path) => !path.startsWith('scripts') && !mayImport(place(file), place(path)))
      .map((path) => `${file} may not import ${path}`),
  );

for (const fault of [...misplaced, ...breaches]) console.error(fault);
if (misplaced.length + breaches.length > 0) process.exit(1);
