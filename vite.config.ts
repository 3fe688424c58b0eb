import { dirname } from 'node:path';
import react from '@vitejs/plugin-react';
import { defineConfig, type InlineConfig, type Plugin } from 'vite';
// With its ending: Vite reads this file without bundling it.
import { bundleScript } from './scripts/bundleScript.ts';

/** The programs that are single-page applications; the start page is put together by scripts/startPage.ts. */
export const PROGRAMS = ['account', 'customer', 'erp', 'merchant'] as const;

/** Each is built by itself: what the CRM's customers open shares no file with what its own people load. */
export const PAGES = [...PROGRAMS.map((program) => `${program}/index.html`), 'merchant/public.html'];

const plugins = [react()];

/** What many pages use comes in one file, not in dozens of tiny ones; what the first one needs stays apart. */
const GROUPS = [
  { name: 'start', tags: ['$initial' as const], priority: 1 },
  { name: 'shared', minShareCount: 5 },
];

/** Ahead of the first script, and of the styles that come with it. */
const reloadOnLoadFailure: Plugin = {
  name: 'reload-on-load-failure',
  async transformIndexHtml(html) {
    const script = await bundleScript('common/loading/reloadOnLoadFailure.ts');
    return html.replace('<script', (first) => `<script>${script}</script>\n    ${first}`);
  },
};

/**
 * One page's build. Its files lie under its program's folder, wherever the page is served, so every address in them
 * is absolute.
 */
export function pageBuild(page: string, outDir: string): InlineConfig {
  return {
    configFile: false,
    logLevel: 'warn',
    plugins: [...plugins, reloadOnLoadFailure],
    build: {
      rolldownOptions: {
        input: page,
        output: { codeSplitting: { groups: GROUPS } },
        // Says on busy machines that a build takes its time.
        checks: { bundlerTimings: false },
      },
      outDir,
      assetsDir: `${dirname(page)}/assets`,
      emptyOutDir: false,
      // Safari keeps the failure of a file that a link has announced, even when the page is loaded anew.
      modulePreload: false,
      copyPublicDir: false,
      assetsInlineLimit: 0,
      chunkSizeWarningLimit: 2000,
    },
  };
}

/** All programs at once, for development. */
export default defineConfig({ plugins, appType: 'custom' });
