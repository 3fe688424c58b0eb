import { useLocation, useNavigate } from 'react-router';
import { tabStore } from '../device/storage';
import { useRestoredPage } from '../device/useRestoredPage';
import { openForOtherUser } from './otherTabs';
import { CODE_SENT_KEY } from './personalKeys';

/**
 * The phone number to which a sign-in code was sent. Kept over a reload, since phones may discard the page while the
 * code is read in another app. It belongs to the history entry, so that the next visitor starts with an empty form.
 */
export function useCodeSentTo() {
  const { state, search } = useLocation();
  const navigate = useNavigate();
  // A page from the back/forward cache may be shown to another user.
  useRestoredPage(() => {
    if (!state?.isCodeSent) return;
    tabStore.remove(CODE_SENT_KEY);
    openForOtherUser(window.location.href);
  });
  function note(phone = '') {
    tabStore.set(CODE_SENT_KEY, phone);
    void navigate({ search }, { replace: true, state: { ...state, isCodeSent: phone !== '' } });
  }
  return [(state?.isCodeSent && tabStore.get(CODE_SENT_KEY)) || '', note] as const;
}
