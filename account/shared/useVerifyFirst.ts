import { useNavigate } from 'react-router';
import { asksToVerifyEmail } from '../../common/session/accountFetch';
import { useAuth } from '../frame/AuthProvider';
import { ApiError } from '../frame/client';
import { verificationPath } from './verificationPath';

/**
 * For what only a verified address may do: `work.catch(verifyFirst)` leads to the page where one verifies, in
 * the place of the refusal, and hands on every other failure.
 */
export function useVerifyFirst(): (error: unknown) => void {
  const navigate = useNavigate();
  const { email } = useAuth();
  return (error) => {
    const unverified = error instanceof ApiError && error.status === 403 && asksToVerifyEmail(error.message);
    if (!unverified) throw error;
    navigate(verificationPath(email ?? ''));
  };
}
