import { matchRoutes } from 'react-router';

interface PageRoute {
  path: string;
  load: () => Promise<unknown>;
}

/** Loads the page in the URL together with the user's permissions, not after them. */
export function preloadOpenedPage(pages: readonly PageRoute[], basePath: string): void {
  const [match] = matchRoutes([...pages], window.location, basePath || '/') ?? [];
  // If it fails, the page's own attempt reports it.
  match?.route.load().catch(() => undefined);
}
