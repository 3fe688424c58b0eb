import { useEffect, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { useAuthStore } from '../frame/session';

const DRAWER_FLAG = 'brimvalePortalDrawer';
/** From here on the navigation always shows, and nothing has to be opened. */
const WIDE = '(min-width: 48em)';

/**
 * The navigation of small screens. It has an entry of its own in the history, so that the phone's back button
 * closes it instead of leaving the page.
 */
export function useDrawer() {
  const { pathname } = useLocation();
  const [opened, setOpened] = useState(false);
  const panel = useRef<HTMLElement>(null);
  const [shownPath, setShownPath] = useState(pathname);
  if (pathname !== shownPath) {
    setShownPath(pathname);
    setOpened(false);
  }

  useEffect(() => {
    if (!opened) return;
    const opener = document.activeElement;
    panel.current?.focus();
    const close = () => setOpened(false);
    const closeOnEscape = ({ key }: KeyboardEvent) => key === 'Escape' && close();
    // The router finds its own state in this entry too.
    window.history.pushState({ ...window.history.state, [DRAWER_FLAG]: true }, '');
    const wide = window.matchMedia(WIDE);
    wide.addEventListener('change', close);
    window.addEventListener('popstate', close);
    window.addEventListener('keydown', closeOnEscape);
    return () => {
      wide.removeEventListener('change', close);
      window.removeEventListener('popstate', close);
      window.removeEventListener('keydown', closeOnEscape);
      // Not after the back button, nor after a link, which has put its page in the entry's place. Whoever has
      // just signed out is on the way to the login page, which going back would undo.
      const signedIn = useAuthStore.getState().token !== null;
      if (signedIn && window.history.state?.[DRAWER_FLAG]) window.history.back();
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true });
    };
  }, [opened]);

  return { panel, opened, toggle: () => setOpened(!opened), close: () => setOpened(false) };
}
