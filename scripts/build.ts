import { cpSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { build } from 'vite';
import { PROGRAMS, programBuild } from '../vite.config';
import { bundleScript } from './bundleScript';
import { DIST } from './dist.mjs';
import { renderStartPage } from './startPage';
import { checkWeight } from './weight';

rmSync(DIST, { recursive: true, force: true });
mkdirSync(DIST, { recursive: true });
cpSync('public', DIST, { recursive: true });

await Promise.all([
  ...PROGRAMS.map((program) => build(programBuild(program, DIST))),
  ...PROGRAMS.map(async (program) => {
    const worker = await bundleScript(`${program}/sw.ts`);
    mkdirSync(`${DIST}/${program}`, { recursive: true });
    writeFileSync(`${DIST}/${program}/sw.js`, worker);
  }),
  renderStartPage().then((page) => writeFileSync(`${DIST}/index.html`, page)),
]);

if (!checkWeight(DIST)) process.exitCode = 1;
