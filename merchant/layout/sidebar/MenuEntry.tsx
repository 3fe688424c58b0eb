import type { HTMLAttributes, RefCallback } from 'react';
import { Link } from 'react-router';

interface MenuEntryProps extends HTMLAttributes<HTMLElement> {
  /** A page of the CRM. */
  to?: string | undefined;
  /** A page outside the CRM, opened in a new tab. */
  href?: string | undefined;
  active?: boolean;
  ref?: RefCallback<HTMLElement>;
}

/** An entry of the sidebar: a link, or a button if it has no target. */
export function MenuEntry({ to, href, active = false, ...others }: MenuEntryProps) {
  if (to) return <Link to={to} aria-current={active ? 'page' : undefined} {...others} />;
  if (href) return <a href={href} target="_blank" rel="noopener noreferrer" {...others} />;
  return <button type="button" {...others} />;
}
