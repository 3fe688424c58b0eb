import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { sendPendingLogouts } from '../../common/session/pendingLogouts';
import { isNativePushAvailable, registerPushDevice } from '../api/devices';
import { markNotificationRead, notificationKeys } from '../api/notifications';
import { type NativePushHandle, registerPushNotifications } from './nativePush';
import { countPushSession } from './pushSessions';

/** Connects the phone's push notifications with the portal. Failures are ignored. */
export function usePortalPush(): void {
  const queryClient = useQueryClient();
  const navigate = useNavigate();
  const go = useRef(navigate);
  go.current = navigate;
  const [handle, setHandle] = useState<NativePushHandle | null>(null);
  const asksForNotifications = useLocation().pathname === '/notifications';

  useEffect(() => {
    if (!isNativePushAvailable()) return;
    let shown = true;
    const register = async (platform: string, token: string) => {
      // The previous consumer's sign-out may still have to unregister this phone, which has to happen first.
      await sendPendingLogouts();
      await registerPushDevice(platform, token);
    };
    const markRead = async (id: number) => {
      await markNotificationRead(id);
      await queryClient.invalidateQueries({ queryKey: notificationKeys.all });
    };
    const registration = registerPushNotifications(
      (platform, token) => void register(platform, token).catch(() => undefined),
      (path) => void go.current(path),
      (id) => {
        if (Number(id)) void markRead(Number(id)).catch(() => undefined);
      },
    ).catch(() => null);

    void registration.then((arrived) => {
      if (!shown) return;
      setHandle(arrived);
      // Doesn't ask for the permission on the first visit, when its purpose isn't clear yet.
      if (arrived && countPushSession() >= 2) void arrived.request();
    });
    return () => {
      shown = false;
      void registration.then((arrived) => arrived?.remove());
    };
  }, [queryClient]);

  useEffect(() => {
    if (asksForNotifications) void handle?.request();
  }, [asksForNotifications, handle]);
}
