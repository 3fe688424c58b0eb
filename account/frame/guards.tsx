import { Center, Loader } from '@mantine/core';
import { Navigate, Outlet } from 'react-router';
import { isNativePlatform } from '../../common/bridge';
import { ReturnToShell } from '../../common/HandoffRoutes';
import { signingOut } from '../../common/signingOut';
import { useAuth } from './AuthProvider';
import { isGateOpen, useFunctionGates } from './functionGates';

/** Route wrappers that open the routes inside them only to those who may see them. */

const IN_PHONE_APP = isNativePlatform();

/** Inside the phone app only the start page signs people in; whoever signs out is on the way there already. */
function SignInElsewhere() {
  if (!IN_PHONE_APP) return <Navigate to="/login" replace />;
  return signingOut.active ? null : <ReturnToShell />;
}

export function SignedIn() {
  const { status, mustChangePassword } = useAuth();
  if (status !== 'authenticated') return <SignInElsewhere />;
  return mustChangePassword ? <Navigate to="/settings/security" replace /> : <Outlet />;
}

/** Also opens to those who have to choose a new password first. */
export function SignedInAnyhow() {
  return useAuth().status === 'authenticated' ? <Outlet /> : <SignInElsewhere />;
}

export function SignedOut() {
  if (useAuth().status === 'authenticated') return <Navigate to="/" replace />;
  return IN_PHONE_APP ? <SignInElsewhere /> : <Outlet />;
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
