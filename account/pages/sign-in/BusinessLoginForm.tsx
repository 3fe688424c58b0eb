import { useEffect, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { PasswordStep } from './PasswordStep';
import { SecondFactorStep } from './SecondFactorStep';

export function BusinessLoginForm() {
  /** Kept here, so that the form is still filled in after going back from the second step. */
  const [typed, setTyped] = useState({ email: '', password: '' });
  /** Set after the password was accepted; identifies the sign-in in the request with the second factor. */
  const [preToken, setPreToken] = useState(useHandedOverSignIn());
  return preToken === null ? (
    <PasswordStep typed={typed} onType={setTyped} onSecondFactor={setPreToken} />
  ) : (
    <SecondFactorStep preToken={preToken} onBack={() => setPreToken(null)} />
  );
}

/**
 * Only the hub has a form for the second factor. The products' sign-in pages redirect here after the password, with
 * `#pre_token=…`, which is removed from the URL at once.
 */
function useHandedOverSignIn(): string | null {
  const { hash } = useLocation();
  const navigate = useNavigate();
  useEffect(() => {
    if (hash) navigate('.', { replace: true });
  }, [hash, navigate]);
  return new URLSearchParams(hash.slice(1)).get('pre_token');
}
