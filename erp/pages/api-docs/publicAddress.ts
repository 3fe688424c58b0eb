/** The URL of an endpoint for one company, with the values that were typed for its parameters. */
export function publicAddress(
  base: string,
  endpoint: { path: string; parameters: readonly string[] },
  companyId: number | null,
  typed: Record<string, string>,
): string {
  const query = new URLSearchParams({ company_id: String(companyId) });
  for (const name of endpoint.parameters) {
    if (name !== 'company_id' && typed[name]) query.append(name, typed[name]);
  }
  return `${base}${endpoint.path}?${query}`;
}
