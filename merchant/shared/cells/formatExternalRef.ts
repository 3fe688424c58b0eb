const PREFIXES: Readonly<Record<string, string>> = { woo: 'WC ', 'wc-lead': 'LEAD ' };

/** The order's number in another channel, from its idempotency key: `woo:shop:1042` becomes WC #1042. */
export function formatExternalRef(key: string | null | undefined): string | null {
  const [channel = '', ...rest] = (key ?? '').split(':');
  const reference = rest.at(-1);
  return reference ? `${PREFIXES[channel] ?? ''}#${reference}` : null;
}
