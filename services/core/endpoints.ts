import { z } from 'zod';
import { Refusal } from './refusal';
import type { Store } from './store';

type Fields = Record<string, z.ZodType>;
type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
type Answer<Schema> = Schema extends z.ZodType ? z.output<Schema> : undefined;
type Values<Given> = Given extends Fields ? z.output<z.ZodObject<Given>> : Record<string, never>;

export interface RequestContext {
  store: Store;
  request: Request;
  /** Path parameters by name. */
  params: Record<string, string>;
  /** The path's `:id` as a number. */
  id: number;
}

type Context<Caller, Query, Body> = RequestContext &
  Caller & { query: Values<Query>; body: Body extends Fields ? Values<Body> : Answer<Body> };

interface Accepts<Query, Body, Permission> {
  /** The permission that the caller needs, or a list of which one is enough. Otherwise the response is a 403. */
  permission?: Permission | readonly Permission[];
  /** Query parameters. Others are refused. */
  query?: Query;
  /** Fields of the JSON body, or a schema for all of it. Without this, a body is refused. */
  body?: Body;
  /** The body is a multipart form instead of JSON. */
  form?: boolean;
}

export interface Endpoint<On extends Method = Method, Path extends string = string, Result = unknown> {
  service: Service;
  method: On;
  path: Path;
  query: z.ZodType;
  body: z.ZodType | null;
  form: boolean;
  /** Identifies the caller. Refuses requests without a valid login or without the permission. */
  identify(store: Store, request: Request): object;
  handle(context: never): Result;
}

/** Response types of an area's endpoints, by method and path, such as `GET /api/v1/orders/:id/`. */
export type ResponsesOf<Area extends readonly Endpoint[]> = {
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
 * Creates the functions that define a service's endpoints. `identify` returns the caller and refuses requests without
 * a valid login, `hasPermission` checks a permission of the caller. Endpoints under `open` need no login.
 */
export function defineService<Caller extends object, Permission extends string = never>(
  service: Service,
  identify: (store: Store, request: Request) => Caller,
  hasPermission: (caller: Caller, permission: Permission) => boolean = () => false,
) {
  return {
    service,
    ...methods(service, identify, hasPermission),
    open: methods<object, never>(
      service,
      () => ({}),
      () => false,
    ),
  };
}

function methods<Caller extends object, Permission extends string>(
  service: Service,
  identify: (store: Store, request: Request) => Caller,
  hasPermission: (caller: Caller, permission: Permission) => boolean,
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
      accepts: Accepts<Query, Body, Permission>,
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
        const permissions = [accepts.permission ?? []].flat() as Permission[];
        if (permissions.length > 0 && !permissions.some((permission) => hasPermission(caller, permission))) {
          const message = `You need the permission ${permissions.join(' or ')} for this.`;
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
