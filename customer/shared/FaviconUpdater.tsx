import { useEffect } from 'react';
import { assetUrl } from '../frame/assetUrl';
import { useBranding } from './useBranding';

/** Replaces the favicon by the platform's own once it is loaded. */
export function FaviconUpdater() {
  const icon = assetUrl(useBranding().data?.favicon_url);
  useEffect(() => {
    if (!icon) return;
    for (const link of ['link[rel="icon"]', 'link[rel="apple-touch-icon"]']) {
      document.querySelector(link)?.setAttribute('href', icon);
    }
  }, [icon]);
  return null;
}
