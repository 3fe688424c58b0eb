import { Navigate, useLocation } from 'react-router';

/** Redirects old URLs, which may be bookmarked: `/inbox/7` becomes `/messages/inbox/7`. */
export function LegacyMessagesRedirect({ base }: { base: 'inbox' | 'chat' }) {
  const { pathname, search } = useLocation();
  const rest = pathname.slice(`/${base}`.length);
  return <Navigate to={`/messages/${base}${rest}${search}`} replace />;
}
