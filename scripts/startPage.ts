import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { runnerImport } from 'vite';
import type { StartPage } from '../index/StartPage';
import { bundleScript } from './bundleScript';

export const FONT_FOLDER = 'node_modules/@fontsource/plus-jakarta-sans/files';
const FONTS = [400, 500, 600].map((weight) => `plus-jakarta-sans-latin-${weight}-normal.woff2`);

/** The start page, and the fonts that it loads from an address that holds at any depth. */
export async function buildStartPage(dist: string): Promise<void> {
  writeFileSync(`${dist}/index.html`, await renderStartPage());
  mkdirSync(`${dist}/brand`, { recursive: true });
  for (const font of FONTS) {
    copyFileSync(`${FONT_FOLDER}/${font}`, `${dist}/brand/${font}`);
  }
}

export async function renderStartPage(): Promise<string> {
  const [storedTheme, intro, rescue, main] = await Promise.all([
    bundleScript('index/storedTheme.ts'),
    bundleScript('index/intro.ts'),
    bundleScript('index/rescue.ts'),
    bundleScript('index/main.ts'),
  ]);
  // Loaded anew each time, so that the development server shows every change of the markup too.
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
