import IconBell from '@tabler/icons-react/icons/IconBell';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { BellPopover } from '../../../common/notices/BellPopover';
import { useChange } from '../../../common/office/calls/useChange';
import { toastFailure } from '../../../common/office/toasts';
import { formatMoment } from '../../../common/office/values/dates';
import { markAllRead, staffNotificationsQuery } from '../../api/notifications';

export function StaffNotificationsBell({ compact = false }: { compact?: boolean }) {
  const { t } = useTranslation();
  const { data, isError } = useQuery({ ...staffNotificationsQuery(), refetchInterval: 30_000 });
  const markRead = useChange(markAllRead, { onFailure: toastFailure });
  const unread = data?.unread_count ?? 0;

  return (
    <BellPopover
      label="Notifications"
      icon={IconBell}
      compact={compact}
      testId="header-staff-notifications"
      unread={unread}
      emptyText="No notifications yet."
      failure={isError ? t('common.error') : undefined}
      entries={(data?.items ?? []).map(({ id, title_bn, body_bn, read, created_at }) => ({
        id,
        title: title_bn,
        body: body_bn,
        date: formatMoment(created_at),
        unread: !read,
      }))}
      onClose={() => {
        if (unread > 0) markRead.press();
      }}
    />
  );
}
