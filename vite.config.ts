import react from '@vitejs/plugin-react';
import { defineConfig, type InlineConfig } from 'vite';

/** The programs that are single-page applications; the start page is put together by scripts/startPage.ts. */
export const PROGRAMS = ['account', 'customer', 'erp', 'merchant'] as const;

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
      rollupOptions: { input: `${program}/index.html` },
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
