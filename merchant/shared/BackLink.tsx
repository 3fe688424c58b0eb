import type { MouseEvent } from 'react';
import { Link, type LinkProps, useHref, useLocation, useNavigate } from 'react-router';

/** The `state` of a link from a list to one of its records. */
export const FROM_LIST = { isFromList: true };

/**
 * The link from a record back to its list. If the user came from there, it goes back in the history, which restores
 * the list as they left it; otherwise it opens `to`. Use it as the `component` of a button.
 */
export function BackLink(props: LinkProps) {
  const navigate = useNavigate();
  const { pathname, state } = useLocation();
  const address = useHref(pathname);

  function goBack(event: MouseEvent) {
    const isPlain = !event.ctrlKey && !event.metaKey && !event.shiftKey;
    // Prevents a double click from going back twice: the URL changes before the next page is rendered.
    const isHere = window.location.pathname === address;
    if (!isPlain || !isHere || !(state as Partial<typeof FROM_LIST> | null)?.isFromList) return;
    event.preventDefault();
    navigate(-1);
  }

  return <Link {...props} onClick={goBack} />;
}
