const PREFIXES: Readonly<Record<string, string>> = { woo: 'WC ', 'wc-lead': 'LEAD ' };

/** What another channel calls the order, from the key under which it created it: `woo:shop:1042` is WC #1042. */
export function formatExternalRef(key: string | null | undefined): string | null {
  const [channel = '', ...rest] = (key ?? '').split(':');
  const reference = rest.at(-1);
  return reference ? `${PREFIXES[channel] ?? ''}#${reference}` : null;
}
