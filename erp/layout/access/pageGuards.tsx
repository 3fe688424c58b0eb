import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { Navigate } from 'react-router';
import { ApiError } from '../../../common/office/calls/ApiError';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageLoader } from '../../../common/office/PageLoader';
import { gatewayQueries } from '../../api/administration/gateway';
import { userQueries } from '../../api/administration/users';

interface GuardProps {
  children: ReactNode;
}

export function RequirePlatformStaff({ children }: GuardProps) {
  const me = useQuery(gatewayQueries.me());
  return (
    <Loaded query={me} skeleton={<PageLoader />}>
      {({ is_platform_staff }) => (is_platform_staff ? children : <Navigate to="/" replace />)}
    </Loaded>
  );
}

/** Users who may read the list of users may also manage them. */
export function RequireUserAdmin({ children }: GuardProps) {
  const users = useQuery(userQueries.list());
  const isRefused = users.error instanceof ApiError && users.error.status === 403;
  if (isRefused) return <Navigate to="/" replace />;
  return (
    <Loaded query={users} skeleton={<PageLoader />}>
      {() => children}
    </Loaded>
  );
}
