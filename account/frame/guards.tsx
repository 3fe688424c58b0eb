import { Center, Loader } from '@mantine/core';
import { useLayoutEffect, useState } from 'react';
import { type Location, Navigate, Outlet, useLocation } from 'react-router';
import { ownPath } from '../../common/addresses/links';
import { isNativePlatform } from '../../common/device/bridge';
import { ReturnToShell } from '../../common/session/HandoffRoutes';
import { leavePage, takeWayBack } from '../../common/session/leftPage';
import { useAuth } from './AuthProvider';
import { isGateOpen, useFunctionGates } from './functionGates';

/** Route wrappers that open the routes inside them only to those who may see them. */

const IN_PHONE_APP = isNativePlatform();

/** Whose login has ended is led back here. Inside the phone app only the start page signs people in. */
function SignInFirst() {
  const { pathname, search } = useLocation();
  // While the forms of the page before still know what was typed there.
  useLayoutEffect(() => leavePage('account', pathname + search), [pathname, search]);
  return IN_PHONE_APP ? <ReturnToShell /> : <Navigate to="/login" replace />;
}

export function SignedIn() {
  const { status, mustChangePassword } = useAuth();
  if (status !== 'authenticated') return <SignInFirst />;
  return mustChangePassword ? <Navigate to="/settings/security" replace /> : <Outlet />;
}

/** Also opens to those who have to choose a new password first. */
export function SignedInAnyhow() {
  return useAuth().status === 'authenticated' ? <Outlet /> : <SignInFirst />;
}

export function SignedOut() {
  if (useAuth().status === 'authenticated') return <GoOn />;
  return IN_PHONE_APP ? <ReturnToShell /> : <Outlet />;
}

/** To where somebody was about to go, else to the page where the login had ended, else home. */
export function GoOn() {
  const { state } = useLocation() as Location<{ next?: string } | null>;
  const [path] = useState(() => ownPath(state?.next ?? takeWayBack('account')));
  return <Navigate to={path} replace />;
}

/** Opens to the platform's own people; what is inside asks the service for nothing before. */
export function StaffOnly() {
  return useAuth().suggestions?.is_platform_staff === true ? <Outlet /> : <Navigate to="/" replace />;
}

export function FunctionGate({ fcKey }: { fcKey: string }) {
  const { gates, settled } = useFunctionGates();
  if (!settled) {
    return (
      <Center mih="60vh">
        <Loader />
      </Center>
    );
  }
  return isGateOpen(gates, fcKey) ? <Outlet /> : <Navigate to="/" replace />;
}
