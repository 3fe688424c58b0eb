import { z } from 'zod';
import type { Refusal } from './refusal';
import type { Store } from './store';

type Fields = Record<string, z.ZodType>;
type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
type Answer<Schema> = Schema extends z.ZodType ? z.output<Schema> : undefined;
type Values<Given> = Given extends Fields ? z.output<z.ZodObject<Given>> : Record<string, never>;

export interface Base {
  store: Store;
  request: Request;
  /** The parts of the path that a colon names. */
  params: Record<string, string>;
  /** The path's `:id` as a number. */
  id: number;
}

type Context<Caller, Query, Body> = Base &
  Caller & { query: Values<Query>; body: Body extends Fields ? Values<Body> : Answer<Body> };

interface Accepts<Query, Body> {
  /** The query parameters; any other is refused. Without this there are none. */
  query?: Query;
  /** The fields of the JSON body, or a schema of the whole. Without this a body is refused. */
  body?: Body;
  /** Fields of a multipart form, in place of a JSON body. */
  form?: boolean;
}

export interface Endpoint {
  service: Service;
  method: Method;
  path: string;
  query: z.ZodType;
  body: z.ZodType | null;
  form: boolean;
  /** Finds out who calls; refuses strangers. */
  identify(store: Store, request: Request): object;
  handle(context: never): unknown;
}

export interface Service {
  name: string;
  /** The paths under which the service answers. */
  bases: readonly string[];
  describe(refusal: Refusal): object;
}

/**
 * Makes the functions by which an area lists a service's endpoints. `identify` finds out who calls and refuses
 * strangers; endpoints under `open` are for everybody.
 */
export function defineService<Caller extends object>(
  service: Service,
  identify: (store: Store, request: Request) => Caller,
) {
  return { service, ...methods<Caller>(service, identify), open: methods<object>(service, () => ({})) };
}

function methods<Caller extends object>(
  service: Service,
  identify: (store: Store, request: Request) => Caller,
) {
  const on =
    (method: Method) =>
    <Query extends Fields = Record<string, never>, Body extends Fields | z.ZodType | undefined = undefined>(
      path: string,
      accepts: Accepts<Query, Body>,
      handle: (context: Context<Caller, Query, Body>) => unknown,
    ): Endpoint => ({
      service,
      method,
      path,
      query: z.strictObject(accepts.query ?? {}),
      body: bodySchema(accepts.body),
      form: accepts.form ?? false,
      identify,
      handle,
    });
  return { get: on('GET'), post: on('POST'), put: on('PUT'), patch: on('PATCH'), delete: on('DELETE') };
}

function bodySchema(body: Fields | z.ZodType | undefined): z.ZodType | null {
  if (!body) return null;
  return body instanceof z.ZodType ? body : z.strictObject(body);
}
