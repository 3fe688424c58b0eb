/**
 * The path prefix under which a program's pages lie, without a slash at the end: the first of the known
 * prefixes that the page's path lies under, else empty (the program then has a host of its own).
 */
export function computeAppBasePath(prefixes: readonly string[], path = currentPath()): string {
  return prefixes.find((prefix) => path === prefix || path.startsWith(`${prefix}/`)) ?? '';
}

function currentPath(): string {
  return typeof window === 'undefined' ? '/' : window.location.pathname;
}
