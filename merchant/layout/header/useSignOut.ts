import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { loginPath, signingOut } from '../../../common/signingOut';
import { nativeStorage } from '../../../common/storage';
import { withTimeout } from '../../../common/withTimeout';
import { logout } from '../../api/account';
import { LAST_ROUTE_KEY, useAuthStore } from '../../frame/session';

/** How long the service may take to answer, in milliseconds: nobody stays signed in because of a bad line. */
const PATIENCE = 5000;

/** Signs out, whether or not the service answers, and leaves nothing for the next person on this device. */
export function useSignOut() {
  const queryClient = useQueryClient();
  const navigate = useNavigate();
  const [leaving, setLeaving] = useState(false);

  async function signOut() {
    signingOut.begin();
    setLeaving(true);
    await withTimeout(logout(), PATIENCE, 'logout timed out').catch(() => undefined);
    await dropKeptPages().catch(() => undefined);
    useAuthStore.getState().clearSession();
    queryClient.clear();
    navigate(loginPath(), { replace: true });
    // It may name a customer: the search text is part of it.
    nativeStorage.remove(LAST_ROUTE_KEY);
  }

  return { signOut, leaving };
}

/** The pages that the service worker keeps for the time without network. */
async function dropKeptPages(): Promise<void> {
  if (!('caches' in window)) return;
  const names = await caches.keys();
  await Promise.all(
    names.filter((name) => name.startsWith('brimvale-crm-')).map((name) => caches.delete(name)),
  );
}
