import { useEffect, useRef } from 'react';

/** Brings the tab that is open into sight, so that whoever comes by a link sees where they are. */
export function useCurrentTabInView(current: string) {
  const strip = useRef<HTMLElement>(null);
  useEffect(() => {
    const tab = current && strip.current?.querySelector('[aria-current]');
    if (tab) tab.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }, [current]);
  return strip;
}
