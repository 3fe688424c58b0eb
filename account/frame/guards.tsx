import { Center, Loader } from '@mantine/core';
import { useLayoutEffect, useState } from 'react';
import { type Location, Navigate, Outlet, useLocation } from 'react-router';
import { sameOriginPath } from '../../common/addresses/links';
import { isNativePlatform } from '../../common/device/bridge';
import { ReturnToShell } from '../../common/session/HandoffRoutes';
import { persistPage, takeStoredPath } from '../../common/session/persistedPages';
import { useAuth } from './AuthProvider';
import { isGateOpen, useFunctionGates } from './functionGates';

/** Route wrappers that redirect accounts without access to the routes inside them. */

const IN_PHONE_APP = isNativePlatform();

/** Remembers the page for after the sign-in. Inside the phone app that happens on the start page. */
function SignInFirst() {
  const { pathname, search } = useLocation();
  // A layout effect, since the previous page's forms are still registered then, and their input can be stored.
  useLayoutEffect(() => persistPage('account', pathname + search), [pathname, search]);
  return IN_PHONE_APP ? <ReturnToShell /> : <Navigate to="/login" replace />;
}

export function SignedIn() {
  const { status, mustChangePassword } = useAuth();
  if (status !== 'authenticated') return <SignInFirst />;
  return mustChangePassword ? <Navigate to="/settings/security" replace /> : <Outlet />;
}

/** Also open to accounts that have to choose a new password first. */
export function AnySignedInAccount() {
  return useAuth().status === 'authenticated' ? <Outlet /> : <SignInFirst />;
}

export function SignedOut() {
  if (useAuth().status === 'authenticated') return <RedirectAfterSignIn />;
  return IN_PHONE_APP ? <ReturnToShell /> : <Outlet />;
}

/** Redirects to the requested page, else to the one where the session ended, else home. */
export function RedirectAfterSignIn() {
  const { state } = useLocation() as Location<{ next?: string } | null>;
  const [path] = useState(() => sameOriginPath(state?.next ?? takeStoredPath('account')));
  return <Navigate to={path} replace />;
}

/** Only for the platform's staff. The pages inside are not mounted, and request nothing, for others. */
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
