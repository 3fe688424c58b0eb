import { z } from 'zod';
import { Refusal } from './refusal';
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

interface Accepts<Query, Body, Right> {
  /** What the caller needs to be allowed; of several, one is enough. Without it the answer is a 403. */
  right?: Right | readonly Right[];
  /** The query parameters; any other is refused. Without this there are none. */
  query?: Query;
  /** The fields of the JSON body, or a schema of the whole. Without this a body is refused. */
  body?: Body;
  /** Fields of a multipart form, in place of a JSON body. */
  form?: boolean;
}

export interface Endpoint<On extends Method = Method, Path extends string = string, Result = unknown> {
  service: Service;
  method: On;
  path: Path;
  query: z.ZodType;
  body: z.ZodType | null;
  form: boolean;
  /** Finds out who calls; refuses strangers and whoever lacks the right. */
  identify(store: Store, request: Request): object;
  handle(context: never): Result;
}

/** What an area's endpoints answer, by method and path, such as `GET /api/v1/orders/:id/`. */
export type Answers<Area extends readonly Endpoint[]> = {
  [One in Area[number] as `${One['method']} ${One['path']}`]: One extends Endpoint<
    Method,
    string,
    infer Result
  >
    ? Awaited<Result>
    : never;
};

export interface Service {
  name: string;
  /** The paths under which the service answers. */
  bases: readonly string[];
  describe(refusal: Refusal): object;
}

/**
 * Makes the functions by which an area lists a service's endpoints. `identify` finds out who calls and refuses
 * strangers, `holds` tells whether a caller has a right that an endpoint names; endpoints under `open` are for
 * everybody.
 */
export function defineService<Caller extends object, Right extends string = never>(
  service: Service,
  identify: (store: Store, request: Request) => Caller,
  holds: (caller: Caller, right: Right) => boolean = () => false,
) {
  return {
    service,
    ...methods(service, identify, holds),
    open: methods<object, never>(
      service,
      () => ({}),
      () => false,
    ),
  };
}

function methods<Caller extends object, Right extends string>(
  service: Service,
  identify: (store: Store, request: Request) => Caller,
  holds: (caller: Caller, right: Right) => boolean,
) {
  const on =
    <On extends Method>(method: On) =>
    <
      Path extends string,
      Result,
      Query extends Fields = Record<string, never>,
      Body extends Fields | z.ZodType | undefined = undefined,
    >(
      path: Path,
      accepts: Accepts<Query, Body, Right>,
      handle: (context: Context<Caller, Query, Body>) => Result,
    ): Endpoint<On, Path, Result> => ({
      service,
      method,
      path,
      query: z.strictObject(accepts.query ?? {}),
      body: bodySchema(accepts.body),
      form: accepts.form ?? false,
      identify(store, request) {
        const caller = identify(store, request);
        const rights = [accepts.right ?? []].flat() as Right[];
        if (rights.length > 0 && !rights.some((right) => holds(caller, right))) {
          const message = `You need the permission ${rights.join(' or ')} for this.`;
          throw new Refusal(403, message, 'permission_denied');
        }
        return caller;
      },
      handle,
    });
  return { get: on('GET'), post: on('POST'), put: on('PUT'), patch: on('PATCH'), delete: on('DELETE') };
}

function bodySchema(body: Fields | z.ZodType | undefined): z.ZodType | null {
  if (!body) return null;
  return body instanceof z.ZodType ? body : z.strictObject(body);
}
