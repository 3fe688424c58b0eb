import { dirname } from 'node:path';
import react from '@vitejs/plugin-react';
import { defineConfig, type InlineConfig, type Plugin } from 'vite';
// With the file extension, as Vite loads this file without bundling it.
import { bundleScript } from './scripts/bundleScript.ts';

/** The single-page applications. The start page is built by scripts/startPage.ts. */
export const PROGRAMS = ['account', 'customer', 'erp', 'merchant'] as const;

/** Each has a build of its own, so that the CRM's customer pages share no files with the staff's app. */
export const PAGES = [...PROGRAMS.map((program) => `${program}/index.html`), 'merchant/public.html'];

const plugins = [react()];

/** Puts code that many pages use into one chunk instead of dozens, apart from what the first page needs. */
const GROUPS = [
  { name: 'start', tags: ['$initial' as const], priority: 1 },
  { name: 'shared', minShareCount: 5 },
];

/** Inlined before the first script and its styles, to catch their load errors. */
const reloadOnLoadFailure: Plugin = {
  name: 'reload-on-load-failure',
  async transformIndexHtml(html) {
    const script = await bundleScript('common/loading/reloadOnLoadFailure.ts');
    return html.replace('<script', (first) => `<script>${script}</script>\n    ${first}`);
  },
};

/** The build of one page. Its URLs are absolute, as its files stay in the program's folder wherever the page is served. */
export function pageBuild(page: string, outDir: string): InlineConfig {
  return {
    configFile: false,
    logLevel: 'warn',
    plugins: [...plugins, reloadOnLoadFailure],
    build: {
      rolldownOptions: {
        input: page,
        output: { codeSplitting: { groups: GROUPS } },
        // Only warns about slow builds on busy machines.
        checks: { bundlerTimings: false },
      },
      outDir,
      assetsDir: `${dirname(page)}/assets`,
      emptyOutDir: false,
      // Safari caches a failed preload, even after the page is reloaded.
      modulePreload: false,
      copyPublicDir: false,
      assetsInlineLimit: 0,
      chunkSizeWarningLimit: 2000,
    },
  };
}

/** All programs, for development. */
export default defineConfig({ plugins, appType: 'custom' });
