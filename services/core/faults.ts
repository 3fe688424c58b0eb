import { setTimeout as pause } from 'node:timers/promises';
import { z } from 'zod';
import { table } from './store';

/** What goes wrong with the next answers of a path. */
export const faultFields = {
  /** The path's beginning, such as `/crm/api/v1/orders/`. */
  path: z.string().startsWith('/'),
  method: z.enum(['GET', 'POST', 'PUT', 'PATCH', 'DELETE']).optional(),
  /** How many answers it spoils: one by itself, for `cut` all until the faults are cleared. */
  times: z.number().int().positive().optional(),
  delay: z.number().int().nonnegative().optional(),
  status: z.number().int().min(200).max(599).optional(),
  /** JSON text or object of the answer; without it the answer is empty. */
  body: z.unknown().optional(),
  /** Answers with an HTML page, as a proxy does. */
  html: z.boolean().optional(),
  /** Cuts the line before the service has done anything. */
  cut: z.boolean().optional(),
  /** Lets the service do its work, then cuts the line in the place of the answer. */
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

  /** The answer that a fault puts in the place of the real one, or how it keeps the real one from arriving. */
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
