import { useState } from 'react';
import { useSearchParams } from 'react-router';

/** The URL can open the archive. The menu's link, which has no `tab`, keeps the current one. */
export function usePartyTab() {
  const [address, setAddress] = useSearchParams();
  const isAsked = address.get('tab') === 'archive';
  const [tab, setTab] = useState({ isArchive: isAsked, isAsked });
  if (tab.isAsked !== isAsked) setTab({ isArchive: isAsked || tab.isArchive, isAsked });

  function choose(isArchive: boolean) {
    setTab({ isArchive, isAsked });
    const next = new URLSearchParams(address);
    if (isArchive) next.set('tab', 'archive');
    else next.delete('tab');
    setAddress(next, { replace: true });
  }
  return { isArchive: tab.isArchive, choose };
}
