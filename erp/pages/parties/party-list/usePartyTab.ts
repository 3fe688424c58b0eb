import { useState } from 'react';
import { useSearchParams } from 'react-router';

/** The URL can open the archive. The menu's link, which has no `tab`, keeps the current one. */
export function usePartyTab() {
  const [address, setAddress] = useSearchParams();
  const isInUrl = address.get('tab') === 'archive';
  const [tab, setTab] = useState({ isArchive: isInUrl, isInUrl });
  if (tab.isInUrl !== isInUrl) setTab({ isArchive: isInUrl || tab.isArchive, isInUrl });

  function choose(isArchive: boolean) {
    setTab({ isArchive, isInUrl });
    const next = new URLSearchParams(address);
    if (isArchive) next.set('tab', 'archive');
    else next.delete('tab');
    setAddress(next, { replace: true });
  }
  return { isArchive: tab.isArchive, choose };
}
