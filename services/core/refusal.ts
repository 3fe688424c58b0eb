/** A failed answer. Each service writes it in its own form. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly code = 'invalid',
    readonly details?: unknown,
  ) {
    super(message);
  }
}

export const notFound = (what = 'Record') => new Refusal(404, `${what} not found`, 'not_found');
