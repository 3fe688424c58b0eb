import { useLocation, useNavigate } from 'react-router';
import { tabStore } from '../device/storage';
import { useRestoredPage } from '../device/useRestoredPage';
import { openForSomebodyElse } from './otherTabs';
import { CODE_SENT_KEY } from './personalKeys';

/**
 * The number that a consumer's code went to outlives the page: while somebody reads the code in another app, a cheap phone
 * drops the page and loads it anew. Only that page, as its history entry says; the next visitor begins at the beginning.
 */
export function useCodeSentTo() {
  const { state, search } = useLocation();
  const navigate = useNavigate();
  // Whoever comes "Back" to a page that the browser has kept may be somebody else.
  useRestoredPage(() => {
    if (!state?.isCodeSent) return;
    tabStore.remove(CODE_SENT_KEY);
    openForSomebodyElse(window.location.href);
  });
  function note(phone = '') {
    tabStore.set(CODE_SENT_KEY, phone);
    void navigate({ search }, { replace: true, state: { ...state, isCodeSent: phone !== '' } });
  }
  return [(state?.isCodeSent && tabStore.get(CODE_SENT_KEY)) || '', note] as const;
}
