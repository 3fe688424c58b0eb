import { readdirSync, readFileSync } from 'node:fs';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { getRequestListener } from '@hono/node-server';
import { type Context, Hono } from 'hono';
import { cors } from 'hono/cors';
import { createApp } from './core/app';
import controls from './core/controls';
import type { Endpoint } from './core/endpoints';
import { serveSockets } from './core/sockets';
import { Store } from './core/store';
import { createFileServer, phoneRoute, webRoute, withRequestHost } from './web';

interface PlatformOptions {
  /** 0 takes any free port. */
  port: number;
  /** Port that serves the same files as in the phone app. */
  phonePort?: number;
  /** Folder of the build. */
  dist: string;
  /** Serves pages from source instead of the build, for development. */
  pages?: (request: IncomingMessage, response: ServerResponse) => void;
}

export interface Platform {
  store: Store;
  origin: string;
  phoneOrigin: string;
  server: Server;
  close(): Promise<void>;
}

/** Source files requested in development. Their folders have the same names as paths of the services. */
const SOURCE = /\.tsx?(\?|$)/;

const SERVICE_PATH =
  /^\/(api|_control|admin|static\/admin|(crm|merchant|erp|customer|consumer)\/(api|ws)|crm\/media)\//;

/** Starts all services with a shared store, the web server, and the preview of the phone app. */
export async function startPlatform(options: PlatformOptions): Promise<Platform> {
  const store = new Store();
  const services = createApp(store, [...controls, ...(await loadAreas())]);
  const files = createFileServer({ folder: options.dist, route: webRoute });

  let phoneOrigin = '';
  const app = new Hono();
  const phone = (_: string, { req }: Context) => phoneOrigin && withRequestHost(phoneOrigin, req.raw);
  app.use('*', cors({ origin: phone, credentials: true }));
  app.all('*', (c) =>
    SERVICE_PATH.test(c.req.path) ? services.fetch(c.req.raw, c.env as object) : files(c.req.raw),
  );
  const answer = getRequestListener(app.fetch);

  const server = createServer((request, response) => {
    const address = request.url ?? '';
    const isPage = !SERVICE_PATH.test(address) || SOURCE.test(address);
    if (options.pages && isPage) options.pages(request, response);
    else void answer(request, response);
  });
  serveSockets(server, store);
  const origin = await listen(server, options.port);

  const phoneFiles = createFileServer({
    folder: options.dist,
    route: (path, _, isFile) => phoneRoute(path, isFile),
    serviceOrigin: origin,
    script: readFileSync(new URL('./phoneBridge.js', import.meta.url), 'utf8'),
  });
  const phoneServer = createServer(getRequestListener(phoneFiles));
  phoneOrigin = await listen(phoneServer, options.phonePort ?? 0);

  return {
    store,
    origin,
    phoneOrigin,
    server,
    async close() {
      for (const one of [server, phoneServer]) {
        one.closeAllConnections();
        await new Promise((resolve) => one.close(resolve));
      }
    },
  };
}

/** Every file in `areas/` exports a list of endpoints. */
async function loadAreas(): Promise<Endpoint[]> {
  const files = readdirSync(new URL('./areas', import.meta.url), {
    recursive: true,
    encoding: 'utf8',
  }).filter((name) => name.endsWith('.ts') && !name.includes('.test.'));
  const areas = await Promise.all(files.map((name) => import(/* @vite-ignore */ `./areas/${name}`)));
  return areas.flatMap((area: { default: Endpoint[] }) => area.default);
}

async function listen(server: Server, port: number): Promise<string> {
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, resolve);
  });
  return `http://localhost:${(server.address() as AddressInfo).port}`;
}
