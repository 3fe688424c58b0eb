import { signingOut } from '../../common/signingOut';
import { unregisterStoredDevice } from '../api/devices';
import { logout } from '../api/signIn';
import { useAuthStore } from '../frame/session';
import { useSend } from '../shared/useSend';

/** A line that neither answers nor breaks must not hold anybody back. */
const PATIENCE_MS = 3000;
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

async function endLogin(): Promise<void> {
  const { epoch } = useAuthStore.getState();
  await unregisterStoredDevice();
  // By now somebody else may have signed in.
  if (useAuthStore.getState().epoch === epoch) await logout();
}

/** Signs out on this device in any case; the route guard then leads to the login page. */
export function useLogout() {
  return useSend({
    mutationFn() {
      signingOut.begin();
      return Promise.race([endLogin(), pause(PATIENCE_MS)]);
    },
    onSettled: () => useAuthStore.getState().clearSession(),
  });
}
