import react from '@vitejs/plugin-react';
import { defineConfig, type InlineConfig } from 'vite';

/** The programs that are single-page applications; the start page is put together by scripts/startPage.ts. */
export const PROGRAMS = ['account', 'customer', 'erp', 'merchant'] as const;

/** What a program's customers open, without loading what its own people need. */
const FURTHER_PAGES: Record<string, string> = { merchant: 'merchant/public.html' };

const plugins = [react()];

/**
 * One program's build. Its files lie under its own folder, wherever its pages are served, so every address in
 * them is absolute.
 */
export function programBuild(program: string, outDir: string): InlineConfig {
  return {
    configFile: false,
    logLevel: 'warn',
    plugins,
    build: {
      rollupOptions: { input: [`${program}/index.html`, FURTHER_PAGES[program] ?? []].flat() },
      outDir,
      assetsDir: `${program}/assets`,
      emptyOutDir: false,
      copyPublicDir: false,
      assetsInlineLimit: 0,
      chunkSizeWarningLimit: 2000,
    },
  };
}

/** All programs at once, for development. */
export default defineConfig({ plugins, appType: 'custom' });
