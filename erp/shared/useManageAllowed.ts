import { useState } from 'react';
import { ApiError } from '../../common/office/calls/ApiError';

/** Whether the user may edit a page's records. Only known after a 403: until then, the buttons are shown. */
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
