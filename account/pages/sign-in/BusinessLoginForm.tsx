import { useEffect, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { PasswordStep } from './PasswordStep';
import { SecondFactorStep } from './SecondFactorStep';

export function BusinessLoginForm() {
  /** Outlives the second step, so that whoever comes back finds the form as it was. */
  const [typed, setTyped] = useState({ email: '', password: '' });
  /** Carries a sign-in whose password was right to its second factor. */
  const [preToken, setPreToken] = useState(useHandedOverSignIn());
  return preToken === null ? (
    <PasswordStep typed={typed} onType={setTyped} onSecondFactor={setPreToken} />
  ) : (
    <SecondFactorStep preToken={preToken} onBack={() => setPreToken(null)} />
  );
}

/**
 * Only the hub asks for a second factor. The products' own sign-in pages lead here with what they have got after
 * the password, as `#pre_token=…`; it leaves the address at once.
 */
function useHandedOverSignIn(): string | null {
  const { hash } = useLocation();
  const navigate = useNavigate();
  useEffect(() => {
    if (hash) navigate('.', { replace: true });
  }, [hash, navigate]);
  return new URLSearchParams(hash.slice(1)).get('pre_token');
}
