import { useEffect, useState } from 'react';
import { prefsGet } from '../../common/device/bridge';
import { nativeStorage } from '../../common/device/storage';

const COLLAPSED_KEY = 'portal.sidebarCollapsed';

/** Whether the sidebar shows icons only. Restored from native storage if the web view has lost its own. */
export function useSidebarCollapsed() {
  const [collapsed, setCollapsed] = useState(() => nativeStorage.get(COLLAPSED_KEY) === '1');

  useEffect(() => {
    void prefsGet(COLLAPSED_KEY).then((kept) => kept !== null && setCollapsed(kept === '1'));
  }, []);

  function toggle() {
    nativeStorage.set(COLLAPSED_KEY, collapsed ? '0' : '1');
    setCollapsed(!collapsed);
  }
  return [collapsed, toggle] as const;
}
