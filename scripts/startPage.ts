import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { runnerImport } from 'vite';
import type { StartPage } from '../index/StartPage';
import { bundleScript } from './bundleScript';

/** Font files by their absolute URL. */
export const FONTS = new Map(
  [
    ['plus-jakarta-sans', 'latin-400'],
    ['plus-jakarta-sans', 'latin-500'],
    ['plus-jakarta-sans', 'latin-600'],
    ['noto-sans-bengali', 'bengali-400'],
    ['noto-sans-bengali', 'bengali-600'],
  ].map(([family, cut]) => {
    const file = `${family}-${cut}-normal.woff2`;
    return [`/brand/${file}`, `node_modules/@fontsource/${family}/files/${file}`];
  }),
);

/** The start page and its fonts. */
export async function buildStartPage(dist: string): Promise<void> {
  writeFileSync(`${dist}/index.html`, await renderStartPage());
  mkdirSync(`${dist}/brand`, { recursive: true });
  for (const [address, file] of FONTS) copyFileSync(file, dist + address);
}

export async function renderStartPage(): Promise<string> {
  const [storedTheme, intro, rescue, main] = await Promise.all([
    bundleScript('index/storedTheme.ts'),
    bundleScript('index/intro.ts'),
    bundleScript('index/rescue.ts'),
    bundleScript('index/main.ts'),
  ]);
  // Loaded again each time, so that the development server also shows changes of the markup.
  const loaded = await runnerImport<{ StartPage: typeof StartPage }>('/index/StartPage.tsx', {
    configFile: false,
  });
  const page = createElement(loaded.module.StartPage, {
    scripts: { storedTheme, intro, rescue, main },
    styles: oneLine(readFileSync('index/style.css', 'utf8').replace(/\/\*.*?\*\//gs, '')),
    mark: oneLine(readFileSync('brand/mark.svg', 'utf8')),
  });
  return `<!doctype html>${renderToStaticMarkup(page)}`;
}

const oneLine = (text: string) => text.replace(/\s+/g, ' ');
