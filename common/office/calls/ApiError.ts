/** A failed answer of an office service; the message is the text to show. */
export class ApiError extends Error {
  readonly code: string;
  readonly details: unknown;
  /** Whether the message is the service's own; else it only names the status. */
  readonly isExplained: boolean;

  constructor(
    readonly status: number,
    body: unknown,
    fallback: string,
  ) {
    const error = (body as { error?: { message?: string; code?: string; details?: unknown } } | null)?.error;
    super(error?.message ?? fallback);
    this.code = error?.code ?? 'unknown_error';
    this.details = error?.details;
    this.isExplained = error?.message !== undefined;
  }
}
