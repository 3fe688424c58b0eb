import { Navigate, useLocation } from 'react-router';

/** Old message addresses, kept alive for bookmarks: `/inbox/7` is `/messages/inbox/7`. */
export function LegacyMessagesRedirect({ base }: { base: 'inbox' | 'chat' }) {
  const { pathname, search } = useLocation();
  const rest = pathname.slice(`/${base}`.length);
  return <Navigate to={`/messages/${base}${rest}${search}`} replace />;
}
