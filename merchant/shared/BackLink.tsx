import type { MouseEvent } from 'react';
import { Link, type LinkProps, useLocation, useNavigate } from 'react-router';

/** Goes, as its state, with a link that leads from a list to one of its records. */
export const FROM_LIST = { isFromList: true };

/**
 * Leads from a record to its list. Whoever came from there gets it back at the place where they left it; `to` is for
 * everybody else. Give it to a button as its `component`.
 */
export function BackLink(props: LinkProps) {
  const navigate = useNavigate();
  const { state } = useLocation();

  function goBack(event: MouseEvent) {
    const isPlain = !event.ctrlKey && !event.metaKey && !event.shiftKey;
    if (!isPlain || !(state as Partial<typeof FROM_LIST> | null)?.isFromList) return;
    event.preventDefault();
    navigate(-1);
  }

  return <Link {...props} onClick={goBack} />;
}
