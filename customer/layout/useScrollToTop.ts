import { useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigationType } from 'react-router';

/**
 * Scrolls new pages to the top and focuses their content, since the clicked link may be gone. On Back the browser
 * restores the scroll position itself.
 */
export function useScrollToTop() {
  const content = useRef<HTMLElement>(null);
  const { pathname } = useLocation();
  const navigation = useNavigationType();
  const shown = useRef(pathname);

  useLayoutEffect(() => {
    if (shown.current === pathname) return;
    shown.current = pathname;
    if (navigation !== 'POP') window.scrollTo(0, 0);
    if (!document.activeElement?.matches('input, textarea')) content.current?.focus({ preventScroll: true });
  }, [pathname, navigation]);

  return content;
}
