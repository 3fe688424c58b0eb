import { readFileSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { createServer, type ViteDevServer } from 'vite';
import { startPlatform } from '../services/platform';
import { webRoute } from '../services/web';
import { PAGES } from '../vite.config';
import { FONTS, renderStartPage } from './startPage';

/** Development server: all programs with hot reload, and the simulated services. */
let vite: ViteDevServer | undefined;

const platform = await startPlatform({
  port: Number(process.env.PORT ?? 4000),
  dist: 'dist',
  pages: (request, response) => vite?.middlewares(request, response, () => void servePage(request, response)),
});
vite = await createServer({ server: { middlewareMode: true, hmr: { server: platform.server } } });
console.log(`\n  Brimvale for development   ${platform.origin}\n`);

const FILES = ['/index.html', ...PAGES.map((page) => `/${page}`)];

async function servePage(request: IncomingMessage, response: ServerResponse): Promise<void> {
  const { pathname, search } = new URL(request.url ?? '/', platform.origin);
  const font = FONTS.get(pathname);
  const answer = webRoute(pathname, search, (path) => FILES.includes(path));
  if ('redirect' in answer) {
    response.writeHead(302, { Location: answer.redirect }).end();
  } else if (font) {
    response.end(readFileSync(font));
  } else if ('missing' in answer) {
    response.writeHead(404).end();
  } else {
    const page =
      answer.file === '/index.html'
        ? await renderStartPage()
        : await vite?.transformIndexHtml(answer.file, readFileSync(`.${answer.file}`, 'utf8'));
    response.writeHead(200, { 'Content-Type': 'text/html' }).end(page);
  }
}
