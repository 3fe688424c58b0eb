import { useLocation, useNavigate } from 'react-router';
import { tabStore } from '../storage';
import { CODE_SENT_KEY } from './personalKeys';

/**
 * The number that a consumer's code went to outlives the page: while somebody reads the code in another app, a cheap phone
 * drops the page and loads it anew. Only that page, as its history entry says; the next visitor begins at the beginning.
 */
export function useCodeSentTo() {
  const { state, search } = useLocation();
  const navigate = useNavigate();
  function note(phone = '') {
    tabStore.set(CODE_SENT_KEY, phone);
    void navigate({ search }, { replace: true, state: { ...state, isCodeSent: phone !== '' } });
  }
  return [(state?.isCodeSent && tabStore.get(CODE_SENT_KEY)) || '', note] as const;
}
