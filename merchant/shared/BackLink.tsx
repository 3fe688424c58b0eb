import type { MouseEvent } from 'react';
import { Link, type LinkProps, useHref, useLocation, useNavigate } from 'react-router';

/** Goes, as its state, with a link that leads from a list to one of its records. */
export const FROM_LIST = { isFromList: true };

/**
 * Leads from a record to its list. Whoever came from there gets it back at the place where they left it; `to` is for
 * everybody else. Give it to a button as its `component`.
 */
export function BackLink(props: LinkProps) {
  const navigate = useNavigate();
  const { pathname, state } = useLocation();
  const address = useHref(pathname);

  function goBack(event: MouseEvent) {
    const isPlain = !event.ctrlKey && !event.metaKey && !event.shiftKey;
    // The next page's address is there a moment before the page.
    const isHere = window.location.pathname === address;
    if (!isPlain || !isHere || !(state as Partial<typeof FROM_LIST> | null)?.isFromList) return;
    event.preventDefault();
    navigate(-1);
  }

  return <Link {...props} onClick={goBack} />;
}
