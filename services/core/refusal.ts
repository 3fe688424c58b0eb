/** An error response, which each service formats in its own way. */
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
