import { useLocation, useNavigate } from 'react-router';

/**
 * The number that a code went to. It stands in the history entry, which outlives the page: while somebody reads the code
 * in another app, a cheap phone drops the page and loads it anew.
 */
export function useCodeSentTo() {
  const { state } = useLocation();
  const navigate = useNavigate();
  const note = (codeSentTo?: string) =>
    void navigate('.', { replace: true, state: { ...state, codeSentTo } });
  return [(state as { codeSentTo?: string } | null)?.codeSentTo, note] as const;
}
