import { useEffect, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { useAuthStore } from '../frame/session';

const DRAWER_FLAG = 'brimvalePortalDrawer';
/** From this width on the navigation is always visible. */
const WIDE = '(min-width: 48em)';

/**
 * The navigation drawer of small screens. It adds a history entry while open, so that the phone's back button closes
 * it instead of leaving the page.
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
    // Keeps the router's own state in the new entry.
    window.history.pushState({ ...window.history.state, [DRAWER_FLAG]: true }, '');
    const wide = window.matchMedia(WIDE);
    wide.addEventListener('change', close);
    window.addEventListener('popstate', close);
    window.addEventListener('keydown', closeOnEscape);
    return () => {
      wide.removeEventListener('change', close);
      window.removeEventListener('popstate', close);
      window.removeEventListener('keydown', closeOnEscape);
      // Removes the drawer's entry, unless the back button or a link has done so. Not after signing out, which
      // redirects to the login page: going back would undo that.
      const signedIn = useAuthStore.getState().token !== null;
      if (signedIn && window.history.state?.[DRAWER_FLAG]) window.history.back();
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true });
    };
  }, [opened]);

  return { panel, opened, toggle: () => setOpened(!opened), close: () => setOpened(false) };
}
