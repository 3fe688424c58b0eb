import { useMutation } from '@tanstack/react-query';
import { signingOut } from '../../common/signingOut';
import { unregisterStoredDevice } from '../api/devices';
import { logout } from '../api/signIn';
import { useAuthStore } from '../frame/session';

/** A line that neither answers nor breaks must not hold anybody back. */
const PATIENCE_MS = 8000;
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

async function endLogin(): Promise<void> {
  const { epoch } = useAuthStore.getState();
  await unregisterStoredDevice();
  // By now somebody else may have signed in.
  if (useAuthStore.getState().epoch === epoch) await logout();
}

/** Signs out on this device in any case; the route guard then leads to the login page. */
export function useLogout() {
  return useMutation({
    mutationFn() {
      signingOut.begin();
      return Promise.race([endLogin(), pause(PATIENCE_MS)]);
    },
    onSettled: () => useAuthStore.getState().clearSession(),
  });
}
