import { useNavigate } from 'react-router';
import { asksToVerifyEmail } from '../../common/session/accountFetch';
import { useAuth } from '../frame/AuthProvider';
import { ApiError } from '../frame/client';
import { verificationPath } from './verificationPath';

/**
 * For requests that need a verified e-mail address: `work.catch(verifyFirst)` opens the verification page if the
 * service refuses for that reason, and rethrows every other error.
 */
export function useVerificationRedirect(): (error: unknown) => void {
  const navigate = useNavigate();
  const { email } = useAuth();
  return (error) => {
    const unverified = error instanceof ApiError && error.status === 403 && asksToVerifyEmail(error.message);
    if (!unverified) throw error;
    navigate(verificationPath(email ?? ''));
  };
}
