import { useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigationType } from 'react-router';

/**
 * Every new page starts at its top, and has the keyboard, which would otherwise stay with a link that is gone.
 * On the way back the browser finds the old place by itself.
 */
export function useNewPageAtTop() {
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
