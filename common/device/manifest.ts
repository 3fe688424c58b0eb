interface AppManifest {
  name: string;
  shortName: string;
  description: string;
  /** Path of the application, with a slash at the end. */
  startPath: string;
  backgroundColor: string;
  themeColor: string;
  icon: string;
}

/**
 * Builds the web-app manifest for the application's own path. Relative URLs don't work in a manifest with a blob URL,
 * so all of them are absolute.
 */
export function installWebAppManifest(app: AppManifest): void {
  if (typeof document === 'undefined') return;
  const absolute = (path: string) => new URL(path, window.location.origin).href;
  const start = absolute(app.startPath);
  const icon = { src: absolute(app.icon), type: 'image/png' };
  const manifest = {
    name: app.name,
    short_name: app.shortName,
    description: app.description,
    start_url: start,
    scope: start,
    display: 'standalone',
    background_color: app.backgroundColor,
    theme_color: app.themeColor,
    icons: [
      { ...icon, sizes: '192x192', purpose: 'any' },
      { ...icon, sizes: '512x512', purpose: 'any maskable' },
    ],
  };
  const address = URL.createObjectURL(
    new Blob([JSON.stringify(manifest)], { type: 'application/manifest+json' }),
  );
  let link = document.querySelector<HTMLLinkElement>('link[rel="manifest"]');
  if (link?.href.startsWith('blob:')) URL.revokeObjectURL(link.href);
  if (!link) {
    link = document.createElement('link');
    link.rel = 'manifest';
    document.head.append(link);
  }
  link.href = address;
}
