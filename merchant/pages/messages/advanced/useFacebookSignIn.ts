import { useEffect, useRef, useState } from 'react';
import { useChange } from '../../../../common/office/calls/useChange';
import { facebookChanges } from '../../../api/inbox/messagingChannels';

interface Offer {
  pages: { id: string; name: string }[];
  /** Identifies the sign-in while the user picks pages. */
  ticket: string;
}

/**
 * Completes the sign-in after the redirect from Facebook: exchanges the code once, and if there are several pages,
 * lets the user pick which ones to connect.
 */
export function useFacebookSignIn(returned: { code: string; state: string } | null) {
  const [offer, setOffer] = useState<Offer | null>(null);
  const { press, isPending, pending, error } = useChange(facebookChanges.completeSignIn, {
    onDone({ needs_page, pages = [], oauth_ticket = '', page_id }) {
      if (needs_page) return setOffer({ pages, ticket: oauth_ticket });
      const remainingPages = page_id ? (offer?.pages.filter(({ id }) => id !== page_id) ?? []) : [];
      setOffer(offer && remainingPages.length > 0 ? { ...offer, pages: remainingPages } : null);
    },
  });

  const isExchanged = useRef(false);
  useEffect(() => {
    if (!returned || isExchanged.current) return;
    isExchanged.current = true;
    press(returned);
  }, [returned, press]);

  return {
    isExchanging: isPending && offer === null,
    error,
    pages: offer?.pages ?? [],
    /** The page that is being connected. */
    picked: pending && 'page_id' in pending ? pending.page_id : null,
    pick: (pageId: string) =>
      press({ state: returned?.state ?? '', oauth_ticket: offer?.ticket ?? '', page_id: pageId }),
  };
}

export type FacebookSignIn = ReturnType<typeof useFacebookSignIn>;
