import { useState } from 'react';
import { useNavigate } from 'react-router';
import { loginPath, signingOut } from '../../common/signingOut';
import { withTimeout } from '../../common/withTimeout';
import { revokeSession } from '../api/gateway';
import { readClaims, useSession } from '../frame/session';

/** How long the service may take to answer, in milliseconds: nobody stays signed in because of a bad line. */
const PATIENCE = 5000;

/** The one way out of the ERP: ends the login at the service, and leaves nothing for the next person. */
export function useSignOut() {
  const navigate = useNavigate();
  const [leaving, setLeaving] = useState(false);

  async function signOut() {
    signingOut.begin();
    setLeaving(true);
    const { token, logout } = useSession.getState();
    const { sid } = readClaims(token);
    if (sid) await withTimeout(revokeSession(sid), PATIENCE, 'sign-out timed out').catch(() => undefined);
    logout();
    navigate(loginPath('/auth'), { replace: true });
  }

  return { signOut, leaving };
}
