import { isExplanation } from '../../failures/failureText';

interface Body {
  error?: { message?: string; code?: string; details?: unknown };
  detail?: unknown;
}

/**
 * An error response of the CRM's or the ERP's service; `message` is the text to show. The services send it as
 * `{ error: { message, code, details } }`, as `{ detail }`, or as a text for each invalid field.
 */
export class ApiError extends Error {
  override readonly name = 'ApiError';
  readonly code: string;
  readonly details: unknown;
  /** Whether the message is the service's own; else it only names the status. */
  readonly isExplained: boolean;
  /** Error messages of single fields of the body, by name. */
  readonly fields: Readonly<Record<string, string>>;
  /** Whether the message consists only of the fields' messages. */
  readonly hasOnlyFieldErrors: boolean;

  constructor(
    readonly status: number,
    body: unknown,
    fallback: string,
  ) {
    const { error, ...rest } = (isRecord(body) ? body : { detail: body }) as Body;
    const { detail, ...others } = rest;
    const ownText = error?.message ?? (typeof detail === 'string' ? detail : undefined);
    const fields = readFields(error ? error.details : ownText === undefined ? rest : others);
    const fieldTexts = Object.entries(fields).map(([name, text]) =>
      name === 'detail' ? text : `${name}: ${text}`,
    );
    const fieldText = fieldTexts.length > 0 ? fieldTexts.join(' · ') : undefined;
    super(ownText ?? fieldText ?? fallback);
    this.code = error?.code ?? 'unknown_error';
    this.details = error?.details;
    this.fields = fields;
    this.hasOnlyFieldErrors = ownText === undefined && fieldText !== undefined;
    this.isExplained = isExplanation(ownText ?? fieldText);
  }
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

function readFields(value: unknown): Record<string, string> {
  if (!isRecord(value)) return {};
  const texts = Object.entries(value).map(([name, content]) => [name, messagesIn(content)]);
  return Object.fromEntries(texts.filter(([, text]) => text));
}

/** The messages in a nested value, with the names of the fields and the numbers of the lines, from 1. */
function messagesIn(content: unknown): string {
  if (typeof content === 'string') return content;
  if (Array.isArray(content)) {
    const parts = content.map((part, index) => {
      const text = messagesIn(part);
      return text && typeof part !== 'string' ? `${index + 1}: ${text}` : text;
    });
    return parts.filter(Boolean).join(' ');
  }
  return Object.entries(readFields(content))
    .map(([name, text]) => `${name}: ${text}`)
    .join(' · ');
}
