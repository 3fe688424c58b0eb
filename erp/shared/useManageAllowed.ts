import { useState } from 'react';
import { ApiError } from '../../common/office/calls/ApiError';

/** Who may change a page's records is learned from the first refusal; until then the buttons are there. */
export function useManageAllowed() {
  const [allowed, setAllowed] = useState(true);
  return {
    allowed,
    /** For `onFailure` of the page's changes. */
    noteFailure(error: unknown): void {
      if (error instanceof ApiError && error.status === 403) setAllowed(false);
    },
  };
}
