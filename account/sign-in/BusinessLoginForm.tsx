import { useState } from 'react';
import { PasswordStep } from './PasswordStep';
import { SecondFactorStep } from './SecondFactorStep';

export function BusinessLoginForm() {
  /** Carries a sign-in whose password was right to its second factor. */
  const [preToken, setPreToken] = useState<string | null>(null);
  return preToken === null ? (
    <PasswordStep onSecondFactor={setPreToken} />
  ) : (
    <SecondFactorStep preToken={preToken} onBack={() => setPreToken(null)} />
  );
}
