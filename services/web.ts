import { createHash } from 'node:crypto';
import { readFileSync, statSync } from 'node:fs';
import { extname, join, normalize } from 'node:path';
import { compress } from './compression';

/** Serves the built programs: as a web server does, or as the phone app's own loader does. */

export type WebAnswer = { file: string } | { redirect: string } | { missing: true };

const PROGRAMS = ['account', 'customer', 'erp', 'merchant'];
/** The CRM's two pages for customers, who load nothing of the staff's. */
const FOR_CUSTOMERS = /^(\/crm|\/merchant)?\/(f|track)\/[^/]+\/?$/;
/** The policy for whoever serves the build, written beside its pages. */
export const POLICY_FILE = '/content-policy.txt';
const FILE_ENDING = /\.(js|css|json|map|png|jpe?g|gif|svg|webp|ico|woff2?|ttf|wasm)$/i;

/** What a browser gets for a path that no service answers; the first rule that fits decides. */
export function webRoute(path: string, query: string, isFile: (path: string) => boolean): WebAnswer {
  if (path === POLICY_FILE) return { missing: true };
  if (isFile(path)) return { file: path };
  // Never a page in the place of a missing file: the service workers would keep it as that file.
  if (FILE_ENDING.test(path)) return { missing: true };
  const [isForCustomers, prefix] = FOR_CUSTOMERS.exec(path) ?? [];
  if (prefix) return { file: '/merchant/public.html' };
  // As people copy it from where the CRM names it.
  if (isForCustomers) return { redirect: `/crm${path}${query}` };
  const [, top = ''] = path.split('/');
  const program = top === 'crm' ? 'merchant' : top;
  if (PROGRAMS.includes(program)) {
    // No service worker's scope covers the bare name.
    return path === `/${top}` ? { redirect: `${path}/${query}` } : { file: `/${program}/index.html` };
  }
  if (top === 'consumer') return { redirect: path.replace('/consumer', '/customer') + query };
  return { redirect: `/account${path}${query}` };
}

/** The phone app resolves exact files only; every other path is answered with its start page. */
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

/** Pictures and fonts are compressed by themselves. */
const SHRINKING = ['.html', '.js', '.css', '.json', '.svg', '.map', '.wasm'];

interface FilesOptions {
  folder: string;
  route(path: string, query: string, isFile: (path: string) => boolean): WebAnswer;
  /** Where the services are, when not at the pages' own origin. */
  serviceOrigin?: string;
  /** A script that runs in every page before its own. */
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
    const services = serviceOrigin && asReached(serviceOrigin, request);
    const answer = route(url.pathname, url.search, isFile);
    if ('redirect' in answer) {
      // The address stays inside this origin, whatever the path says.
      return new Response(null, { status: 302, headers: { Location: answer.redirect.replace(/^\/+/, '/') } });
    }
    if ('missing' in answer) return new Response('Not found', { status: 404 });

    let content = readFileSync(locate(answer.file));
    const ending = extname(answer.file);
    const headers = new Headers({
      'Content-Type': TYPES[ending] ?? 'application/octet-stream',
      'X-Content-Type-Options': 'nosniff',
      // Names in assets/ change with their content; everything else is asked for anew.
      'Cache-Control': answer.file.includes('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
    });
    if (ending === '.html') {
      const page = new TextDecoder()
        .decode(content)
        .replace('name="account-origin" content=""', `name="account-origin" content="${services}"`)
        // Who makes a preview of a shared link takes full addresses only.
        .replace(/(property="og:(?:url|image)" content=")(?=\/)/g, `$1${services || url.origin}`)
        .replace('<head>', (head) => (script ? `${head}<script>${script}</script>` : head));
      headers.set('Content-Security-Policy', contentPolicy(page, services));
      headers.set('Referrer-Policy', 'strict-origin-when-cross-origin');
      content = Buffer.from(page);
    }
    // The CRM's worker lies in /merchant/ and serves the pages under /crm/.
    if (answer.file === '/merchant/sw.js') headers.set('Service-Worker-Allowed', '/');
    if (SHRINKING.includes(ending)) content = compress(content, request, headers);
    return new Response(new Uint8Array(content), { headers });
  };
}

/** An origin of this machine by the name under which the browser has reached it: a phone beside it knows no localhost. */
export function asReached(origin: string, { url }: Request): string {
  const reached = new URL(origin);
  reached.hostname = new URL(url).hostname;
  return reached.origin;
}

/** Only the programs' own scripts run; those within a page, or several, are let through by what they say. */
export function contentPolicy(pages: string, serviceOrigin: string): string {
  const inline = [...pages.matchAll(/<script(?![^>]*\bsrc=)[^>]*>([\s\S]*?)<\/script>/g)].map(
    ([, script = '']) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`,
  );
  const socketOrigin = serviceOrigin.replace(/^http/, 'ws');
  const directives = {
    'default-src': ["'self'"],
    // The barcode reader of phones whose browser has none is a WebAssembly file of ours.
    'script-src': ["'self'", "'wasm-unsafe-eval'", ...new Set(inline)],
    'style-src': ["'self'", "'unsafe-inline'"],
    'img-src': ["'self'", 'data:', 'blob:', 'https:', serviceOrigin],
    'font-src': ["'self'"],
    'connect-src': ["'self'", serviceOrigin, socketOrigin],
    // The phone app fetches documents that only some may see, and shows them on its own page.
    'frame-src': ["'self'", 'blob:'],
    // The web-app manifests are made at run time.
    'manifest-src': ["'self'", 'blob:'],
    'object-src': ["'none'"],
    'base-uri': ["'none'"],
    'frame-ancestors': ["'none'"],
  };
  return Object.entries(directives)
    .map(([name, sources]) => [name, ...sources.filter(Boolean)].join(' '))
    .join('; ');
}
