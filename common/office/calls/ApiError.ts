interface Body {
  error?: { message?: string; code?: string; details?: unknown };
  detail?: unknown;
}

/**
 * A failed answer of an office service; the message is the text to show. The services explain themselves as
 * `{ error: { message, code, details } }`, as `{ detail }`, or by a text for each wrong field.
 */
export class ApiError extends Error {
  override readonly name = 'ApiError';
  readonly code: string;
  readonly details: unknown;
  /** Whether the service itself has answered; else the message only names the status, as a gateway gives it. */
  readonly isExplained: boolean;
  /** What is wrong with single fields of the body, by their names. */
  readonly fields: Readonly<Record<string, string>>;

  constructor(
    readonly status: number,
    body: unknown,
    fallback: string,
  ) {
    const { error, detail, ...others } = (isRecord(body) ? body : {}) as Body;
    const ownText = error?.message ?? (typeof detail === 'string' ? detail : undefined);
    const fields = readFields(error ? error.details : others);
    const fieldText = Object.values(fields)[0];
    super(ownText ?? fieldText ?? fallback);
    this.code = error?.code ?? 'unknown_error';
    this.details = error?.details;
    this.fields = fields;
    this.isExplained = (ownText ?? fieldText) !== undefined;
  }
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function readFields(value: unknown): Record<string, string> {
  if (!isRecord(value)) return {};
  const texts = Object.entries(value).flatMap(([name, text]) => {
    if (typeof text === 'string') return [[name, text]];
    const isList = Array.isArray(text) && text.length > 0 && text.every((part) => typeof part === 'string');
    return isList ? [[name, text.join(' ')]] : [];
  });
  return Object.fromEntries(texts);
}
