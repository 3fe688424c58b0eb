import { createHash } from 'node:crypto';
import { readFileSync, statSync } from 'node:fs';
import { extname, join, normalize } from 'node:path';
import { compress } from './compression';

/** Serves the built apps, either like a web server or like the phone app's loader. */

export type WebAnswer = { file: string } | { redirect: string } | { missing: true };

const PROGRAMS = ['account', 'customer', 'erp', 'merchant'];
/** The CRM's two public pages, which don't load the staff's app. */
const FOR_CUSTOMERS = /^(\/crm|\/merchant)?\/(f|track)\/[^/]+\/?$/;
/** The content security policy, written next to the pages for web servers that serve the build. */
export const POLICY_FILE = '/content-policy.txt';
const FILE_ENDING = /\.(js|css|json|map|png|jpe?g|gif|svg|webp|ico|woff2?|ttf|wasm)$/i;

/** Response to paths outside of the services. The first matching rule applies. */
export function webRoute(path: string, query: string, isFile: (path: string) => boolean): WebAnswer {
  if (path === POLICY_FILE) return { missing: true };
  if (isFile(path)) return { file: path };
  // No fallback to a page for missing files, because service workers would cache it as that file.
  if (FILE_ENDING.test(path)) return { missing: true };
  const [isForCustomers, prefix] = FOR_CUSTOMERS.exec(path) ?? [];
  if (prefix) return { file: '/merchant/public.html' };
  // Without the prefix, as users copy it from the CRM.
  if (isForCustomers) return { redirect: `/crm${path}${query}` };
  const [, top = ''] = path.split('/');
  const program = top === 'crm' ? 'merchant' : top;
  if (PROGRAMS.includes(program)) {
    // Without the slash, the path is outside of the service worker's scope.
    return path === `/${top}` ? { redirect: `${path}/${query}` } : { file: `/${program}/index.html` };
  }
  if (top === 'consumer') return { redirect: path.replace('/consumer', '/customer') + query };
  return { redirect: `/account${path}${query}` };
}

/** The phone app only resolves exact files. Other paths get its start page. */
export function phoneRoute(path: string, isFile: (path: string) => boolean): WebAnswer {
  return { file: isFile(path) ? path : '/index.html' };
}

const TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.ico': 'image/x-icon',
  '.woff2': 'font/woff2',
  '.woff': 'font/woff',
  '.map': 'application/json',
  '.wasm': 'application/wasm',
};

/** File types to compress. Pictures and fonts already are. */
const COMPRESSIBLE = ['.html', '.js', '.css', '.json', '.svg', '.map', '.wasm'];

interface FilesOptions {
  folder: string;
  route(path: string, query: string, isFile: (path: string) => boolean): WebAnswer;
  /** Origin of the services, if it isn't the pages' own. */
  serviceOrigin?: string;
  /** Inline script that runs first in every page. */
  script?: string;
}

export function createFileServer({ folder, route, serviceOrigin = '', script }: FilesOptions) {
  const locate = (path: string) => join(folder, normalize(decodeURIComponent(path)));
  const isFile = (path: string) => {
    try {
      return statSync(locate(path)).isFile();
    } catch {
      return false;
    }
  };

  return (request: Request): Response => {
    const url = new URL(request.url);
    const services = serviceOrigin && withRequestHost(serviceOrigin, request);
    const answer = route(url.pathname, url.search, isFile);
    if ('redirect' in answer) {
      // A single leading slash, so that paths such as //example.com can't redirect to another origin.
      return new Response(null, { status: 302, headers: { Location: answer.redirect.replace(/^\/+/, '/') } });
    }
    if ('missing' in answer) return new Response('Not found', { status: 404 });

    let content = readFileSync(locate(answer.file));
    const ending = extname(answer.file);
    const headers = new Headers({
      'Content-Type': TYPES[ending] ?? 'application/octet-stream',
      'X-Content-Type-Options': 'nosniff',
      // File names in assets/ change with their content. Everything else is revalidated.
      'Cache-Control': answer.file.includes('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
    });
    if (ending === '.html') {
      const page = new TextDecoder()
        .decode(content)
        .replace('name="account-origin" content=""', `name="account-origin" content="${services}"`)
        // Link previews need absolute URLs.
        .replace(/(property="og:(?:url|image)" content=")(?=\/)/g, `$1${services || url.origin}`)
        .replace('<head>', (head) => (script ? `${head}<script>${script}</script>` : head));
      headers.set('Content-Security-Policy', contentPolicy(page, services));
      headers.set('Referrer-Policy', 'strict-origin-when-cross-origin');
      content = Buffer.from(page);
    }
    // The CRM's service worker is in /merchant/, but also controls the pages under /crm/.
    if (answer.file === '/merchant/sw.js') headers.set('Service-Worker-Allowed', '/');
    if (COMPRESSIBLE.includes(ending)) content = compress(content, request, headers);
    return new Response(new Uint8Array(content), { headers });
  };
}

/** Replaces the host of a local origin with the one in the request, because `localhost` doesn't work from a phone. */
export function withRequestHost(origin: string, { url }: Request): string {
  const reached = new URL(origin);
  reached.hostname = new URL(url).hostname;
  return reached.origin;
}

/** Only allows the apps' own scripts. Inline scripts in `pages` (one or several) are allowed by their hash. */
export function contentPolicy(pages: string, serviceOrigin: string): string {
  const inline = [...pages.matchAll(/<script(?![^>]*\bsrc=)[^>]*>([\s\S]*?)<\/script>/g)].map(
    ([, script = '']) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`,
  );
  const socketOrigin = serviceOrigin.replace(/^http/, 'ws');
  const directives = {
    'default-src': ["'self'"],
    // For our WebAssembly barcode reader, used if the browser has none.
    'script-src': ["'self'", "'wasm-unsafe-eval'", ...new Set(inline)],
    'style-src': ["'self'", "'unsafe-inline'"],
    'img-src': ["'self'", 'data:', 'blob:', 'https:', serviceOrigin],
    'font-src': ["'self'"],
    'connect-src': ["'self'", serviceOrigin, socketOrigin],
    // The phone app fetches protected documents and shows them as blobs.
    'frame-src': ["'self'", 'blob:'],
    // Web app manifests are generated at run time.
    'manifest-src': ["'self'", 'blob:'],
    'object-src': ["'none'"],
    'base-uri': ["'none'"],
    'frame-ancestors': ["'none'"],
  };
  return Object.entries(directives)
    .map(([name, sources]) => [name, ...sources.filter(Boolean)].join(' '))
    .join('; ');
}
