import { setTimeout as pause } from 'node:timers/promises';
import { z } from 'zod';
import { table } from './store';

/** A fault in the next responses of a path. */
export const faultFields = {
  /** The path's beginning, such as `/crm/api/v1/orders/`. */
  path: z.string().startsWith('/'),
  method: z.enum(['GET', 'POST', 'PUT', 'PATCH', 'DELETE']).optional(),
  /** Number of affected responses: 1 by default, for `cut` all until the faults are cleared. */
  times: z.number().int().positive().optional(),
  delay: z.number().int().nonnegative().optional(),
  status: z.number().int().min(200).max(599).optional(),
  /** Response body, as JSON text or an object. Empty by default. */
  body: z.unknown().optional(),
  /** Answers with an HTML page, as a proxy does. */
  html: z.boolean().optional(),
  /** Closes the connection before the request is handled. */
  cut: z.boolean().optional(),
  /** Handles the request, then closes the connection instead of responding. */
  lost: z.boolean().optional(),
};

const faultSchema = z.strictObject(faultFields);
type Fault = z.infer<typeof faultSchema> & { times: number };

class Faults {
  #waiting: Fault[] = [];

  add(given: z.input<typeof faultSchema>): void {
    const fault = faultSchema.parse(given);
    this.#waiting.push({ ...fault, times: fault.times ?? (fault.cut ? Number.POSITIVE_INFINITY : 1) });
  }

  clear(): void {
    this.#waiting = [];
  }

  /** The response that replaces the real one, or how the connection fails. Null lets the real one through. */
  async strike(request: Request): Promise<Response | 'cut' | 'lost' | null> {
    const { pathname } = new URL(request.url);
    const fault = this.#waiting.find(
      ({ path, method }) => pathname.startsWith(path) && (!method || method === request.method),
    );
    if (!fault) return null;
    fault.times -= 1;
    if (fault.times === 0) this.#waiting = this.#waiting.filter((one) => one !== fault);
    if (fault.delay) await pause(fault.delay);
    if (fault.cut) return 'cut';
    if (fault.lost) return 'lost';
    const status = fault.status ?? 200;
    if (fault.html) {
      return new Response('<!doctype html><title>Gateway</title>', {
        status,
        headers: { 'Content-Type': 'text/html' },
      });
    }
    if (fault.status === undefined) return null;
    return fault.body === undefined ? new Response(null, { status }) : Response.json(fault.body, { status });
  }
}

export const faults = table(() => new Faults());
