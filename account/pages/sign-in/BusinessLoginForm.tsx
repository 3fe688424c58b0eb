import { useState } from 'react';
import { PasswordStep } from './PasswordStep';
import { SecondFactorStep } from './SecondFactorStep';

export function BusinessLoginForm() {
  /** Outlives the second step, so that whoever comes back finds the form as it was. */
  const [typed, setTyped] = useState({ email: '', password: '' });
  /** Carries a sign-in whose password was right to its second factor. */
  const [preToken, setPreToken] = useState<string | null>(null);
  return preToken === null ? (
    <PasswordStep typed={typed} onType={setTyped} onSecondFactor={setPreToken} />
  ) : (
    <SecondFactorStep preToken={preToken} onBack={() => setPreToken(null)} />
  );
}
