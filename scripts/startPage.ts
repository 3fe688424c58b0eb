import { readFileSync } from 'node:fs';
import { preprocessCSS, resolveConfig } from 'vite';
import { bundleScript } from './bundleScript';

const INLINE_SCRIPT = /<script data-inline="([^"]+)"><\/script>/g;
const INLINE_STYLE = /<style data-inline="([^"]+)"><\/style>/g;

/** The start page as one file: it has to show something before, and even without, anything else being loaded. */
export async function renderStartPage(): Promise<string> {
  let page = readFileSync('index/index.html', 'utf8');
  for (const [tag, name] of page.matchAll(INLINE_STYLE)) {
    const config = await resolveConfig({ configFile: false, build: { cssMinify: true } }, 'build');
    const { code } = await preprocessCSS(readFileSync(`index/${name}`, 'utf8'), `index/${name}`, config);
    page = page.replace(tag, () => `<style>${code.replace(/\s+/g, ' ')}</style>`);
  }
  for (const [tag, name] of page.matchAll(INLINE_SCRIPT)) {
    const code = (await bundleScript(`index/${name}`)).replaceAll('</script', '<\\/script');
    page = page.replace(tag, () => `<script>${code}</script>`);
  }
  return page;
}
