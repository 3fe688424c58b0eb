import { cpSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { build } from 'vite';
import { contentPolicy, POLICY_FILE } from '../services/web';
import { PAGES, PROGRAMS, pageBuild } from '../vite.config';
import { bundleScript } from './bundleScript';
import { DIST } from './dist.mjs';
import { buildStartPage } from './startPage';
import { checkWeight } from './weight';

rmSync(DIST, { recursive: true, force: true });
mkdirSync(DIST, { recursive: true });
cpSync('public', DIST, { recursive: true });
// The licences of the geography data require a copy.
cpSync('merchant/api/geo/LICENCES.md', `${DIST}/merchant/LICENCES.md`);

await Promise.all([
  ...PAGES.map((page) => build(pageBuild(page, DIST))),
  ...PROGRAMS.map(async (program) => {
    const worker = await bundleScript(`${program}/sw.ts`);
    mkdirSync(`${DIST}/${program}`, { recursive: true });
    writeFileSync(`${DIST}/${program}/sw.js`, worker);
  }),
  buildStartPage(DIST),
]);

const pages = ['index.html', ...PAGES].map((page) => readFileSync(`${DIST}/${page}`, 'utf8'));
writeFileSync(DIST + POLICY_FILE, contentPolicy(pages.join(''), ''));

if (!checkWeight(DIST)) process.exitCode = 1;
