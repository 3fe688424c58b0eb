import { copyFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { createElement, type FunctionComponent } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { preprocessCSS, resolveConfig } from 'vite';
import { STR, type TextKey } from '../index/strings';
import { bundleScript } from './bundleScript';

const FONTS = ['plus-jakarta-sans-latin-400-normal.woff2', 'plus-jakarta-sans-latin-600-normal.woff2'];

/** The start page, and the fonts that it loads from an address that holds at any depth. */
export async function buildStartPage(dist: string): Promise<void> {
  writeFileSync(`${dist}/index.html`, await renderStartPage());
  mkdirSync(`${dist}/brand`, { recursive: true });
  for (const font of FONTS) {
    copyFileSync(`node_modules/@fontsource/plus-jakarta-sans/files/${font}`, `${dist}/brand/${font}`);
  }
}

/** The start page as one file: it has to show something before, and even without, anything else being loaded. */
export async function renderStartPage(): Promise<string> {
  let page = readFileSync('index/index.html', 'utf8');
  const fill = async (tags: RegExp, content: (name: string) => string | Promise<string>) => {
    const filled = await Promise.all([...page.matchAll(tags)].map(([, name = '']) => content(name)));
    page = page.replace(tags, () => filled.shift() ?? '');
  };
  await fill(/<i data-reveal><\/i>/g, () => REVEAL_BUTTON);
  await fill(/<i data-mark><\/i>/g, () => mark());
  await fill(/<i data-icon="(\w+)"><\/i>/g, icon);
  // The English texts stand in the page itself, for the day when the main script fails.
  await fill(/data-text([^>]*>\w+)/g, textWithKey);
  await fill(/data-placeholder="(\w+)"/g, (key) => {
    return `data-placeholder="${key}" placeholder="${STR.en[key as TextKey]}"`;
  });
  await fill(
    /<style data-inline="([^"]+)"><\/style>/g,
    async (name) => `<style>${await styles(name)}</style>`,
  );
  await fill(/<script data-inline="([^"]+)"><\/script>/g, async (name) => {
    const code = await bundleScript(`index/${name}`);
    return `<script>${code.replaceAll('</script', '<\\/script')}</script>`;
  });
  return page;
}

/** The template names each text by its key; the page keeps the key and shows the English text until its script runs. */
function textWithKey(rest: string): string {
  const [attributes, key] = rest.split('>');
  return `data-text="${key}"${attributes}>${STR.en[key as TextKey]}`;
}

const REVEAL_BUTTON =
  '<button type="button" class="reveal toggle" aria-pressed="false"><span class="drawn">👁</span><i data-icon="Eye"></i><i data-icon="EyeOff"></i></button>';

const mark = () =>
  readFileSync('brand/mark.svg', 'utf8')
    .replace('<svg', '<svg class="mark"')
    .replace('<path', '<path pathLength="1"')
    .replace(/\s+/g, ' ');

async function icon(name: string): Promise<string> {
  const { default: Icon }: { default: FunctionComponent<object> } = await import(
    `@tabler/icons-react/icons/Icon${name}`
  );
  return renderToStaticMarkup(createElement(Icon, { size: 20, stroke: 1.6, 'aria-hidden': true } as object));
}

async function styles(name: string): Promise<string> {
  const config = await resolveConfig({ configFile: false, build: { cssMinify: true } }, 'build');
  const { code } = await preprocessCSS(readFileSync(`index/${name}`, 'utf8'), `index/${name}`, config);
  return code.replace(/\/\*.*?\*\//gs, '').replace(/\s+/g, ' ');
}
