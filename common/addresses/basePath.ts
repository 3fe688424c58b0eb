/**
 * The base path of a program's pages, without a slash at the end: the first of the known prefixes that matches the
 * page's path, or empty if the program has its own host.
 */
export function computeAppBasePath(prefixes: readonly string[], path = currentPath()): string {
  return prefixes.find((prefix) => path === prefix || path.startsWith(`${prefix}/`)) ?? '';
}

function currentPath(): string {
  return typeof window === 'undefined' ? '/' : window.location.pathname;
}
