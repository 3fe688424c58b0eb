import type { IncomingMessage } from 'node:http';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import { Hono } from 'hono';
import { z } from 'zod';
import type { Endpoint } from './endpoints';
import { faults } from './faults';
import { Refusal } from './refusal';
import type { Store } from './store';

/** Handles the requests of all services, and refuses whatever their endpoints don't define. */
export function createApp(store: Store, endpoints: readonly Endpoint[]) {
  const app = new Hono<{ Bindings: HttpBindings }>({ strict: true });

  for (const endpoint of [...endpoints].sort(fixedPartsFirst)) {
    for (const base of endpoint.service.bases) {
      app.on(endpoint.method, base + endpoint.path, async (c) => {
        const fault = await store.get(faults).strike(c.req.raw);
        if (fault instanceof Response) return fault;
        const response = fault === 'cut' ? null : await answer(store, endpoint, c.req.raw, c.req.param());
        return !fault && response ? response : breakResponse(c.env.incoming);
      });
    }
  }

  const known = endpoints.flatMap(({ service, path }) =>
    service.bases.map((base) => pathPattern(base + path)),
  );
  const services = [...new Set(endpoints.map(({ service }) => service))];
  app.notFound((c) => {
    const service = services.find(({ bases }) => bases.some((base) => c.req.path.startsWith(`${base}/`)));
    const slash = known.some((pattern) => pattern.test(`${c.req.path}/`));
    const refusal = slash
      ? new Refusal(400, `${c.req.path} needs a slash at its end`)
      : new Refusal(404, `There is no ${c.req.method} ${c.req.path}`, 'not_found');
    return c.json(service?.describe(refusal) ?? { detail: refusal.message }, refusal.status as 400 | 404);
  });
  app.onError((error, c) => {
    console.error(`${c.req.method} ${c.req.path}`, error);
    return c.json({ detail: String(error), error: { message: String(error), code: 'server_error' } }, 500);
  });
  return app;
}

async function answer(
  store: Store,
  endpoint: Endpoint,
  request: Request,
  params: Record<string, string>,
): Promise<Response> {
  try {
    return await handle(store, endpoint, request, params);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    return Response.json(endpoint.service.describe(error), { status: error.status });
  }
}

/**
 * Ends a connection so that `fetch` fails in the page. Browsers silently retry a request whose connection is just
 * closed, but not one with an invalid response: Chromium rejects the two lengths, Safari the status. They only read
 * the response after uploading the whole body, so the rest of it is received first.
 */
function breakResponse(request: IncomingMessage): Response {
  request.resume();
  request.socket.end('HTTP/1.1 999999\r\nContent-Length: 1\r\nContent-Length: 2\r\n\r\n');
  return RESPONSE_ALREADY_SENT;
}

async function handle(
  store: Store,
  endpoint: Endpoint,
  request: Request,
  params: Record<string, string>,
): Promise<Response> {
  const caller = endpoint.identify(store, request);
  const query = readQuery(endpoint, new URL(request.url).searchParams);
  const body = await readBody(endpoint, request);
  const context = { store, request, params, id: Number(params.id), ...caller, query, body };
  const result = await endpoint.handle(context as never);
  if (result instanceof Response) return result;
  return result === undefined ? new Response(null, { status: 204 }) : Response.json(result);
}

function readQuery(endpoint: Endpoint, parameters: URLSearchParams): unknown {
  const names = [...parameters.keys()];
  const repeated = names.find((name, index) => names.indexOf(name) !== index);
  if (repeated) throw new Refusal(400, `Query parameter ${repeated} is repeated`);
  return parse(endpoint.query, Object.fromEntries(parameters), 'Query');
}

async function readBody(endpoint: Endpoint, request: Request): Promise<unknown> {
  const type = request.headers.get('Content-Type') ?? '';
  if (endpoint.form) {
    if (!type.startsWith('multipart/form-data')) throw new Refusal(400, 'A multipart form is expected');
    return parse(endpoint.body ?? z.unknown(), Object.fromEntries(await request.formData()), 'Form');
  }
  const text = await request.text();
  if (!endpoint.body) {
    if (text) throw new Refusal(400, 'No body is expected here');
    return undefined;
  }
  if (!text) return parse(endpoint.body, undefined, 'Body');
  if (!type.startsWith('application/json'))
    throw new Refusal(400, 'A JSON body with its content type is expected');
  let value: unknown;
  try {
    value = JSON.parse(text);
  } catch {
    throw new Refusal(400, 'The body is not JSON');
  }
  return parse(endpoint.body, value, 'Body');
}

function parse(schema: z.ZodType, value: unknown, part: string): unknown {
  const result = schema.safeParse(value);
  if (result.success) return result.data;
  throw new Refusal(400, `${part}: ${z.prettifyError(result.error)}`, 'invalid_request');
}

/** `/orders/ids/` has to be matched before `/orders/:id/`. */
function fixedPartsFirst(one: Endpoint, other: Endpoint): number {
  const rank = ({ path }: Endpoint) => path.replace(/:\w+/g, '\uffff');
  return rank(one) < rank(other) ? -1 : 1;
}

const pathPattern = (path: string) => new RegExp(`^${path.replace(/:\w+/g, '[^/]+')}$`);
