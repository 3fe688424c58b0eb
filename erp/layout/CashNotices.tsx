import { Button, Group, Text } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useQuery } from '@tanstack/react-query';
import { NoticeLine } from '../../common/notices/NoticeLine';
import { useChange } from '../../common/office/calls/useChange';
import { showSuccessToast, toastFailure } from '../../common/office/toasts';
import { formatBnMoment } from '../../common/office/values/dates';
import { cashChanges, cashQueries, type IntegrityNotification } from '../api/books/cash';
import { useTranslation } from '../frame/useTranslation';
import { cashAlertLabel } from '../shared/cashAlertLabel';

const EVERY_MINUTE = 60_000;

/** Notifications about cash differences, shown above every page until they are marked as read. */
export function CashNotices() {
  const { t } = useTranslation();
  const { data: notices } = useQuery({
    ...cashQueries.notices(),
    refetchInterval: EVERY_MINUTE,
  });
  const readAll = useChange(cashChanges.markAllIntegrityNotificationsRead, {
    onDone: ({ updated }) =>
      showSuccessToast(
        updated > 0
          ? t('common.integrityNotification.allRead', { count: updated })
          : t('common.integrityNotification.noUnread'),
      ),
    onFailure: toastFailure,
  });
  const [first] = notices ?? [];
  if (!notices || !first) return null;
  return (
    <section aria-label={t('common.integrityNotification.title')}>
      <NoticeLine
        color="orange"
        icon={<IconAlertTriangle size={18} stroke={1.6} />}
        title={`${t('common.integrityNotification.title')} (${notices.length})`}
        folded={
          <>
            <b>{first.title || cashAlertLabel(first.kind)}</b> {first.body}
          </>
        }
        count={notices.length}
      >
        {notices.map((notice) => (
          <Notice key={notice.id} notice={notice} />
        ))}
        <Button
          variant="subtle"
          size="compact-sm"
          ms={-8}
          loading={readAll.isPending}
          onClick={() => readAll.press()}
        >
          {t('common.integrityNotification.markAllRead')}
        </Button>
      </NoticeLine>
    </section>
  );
}

function Notice({ notice: { id, kind, title, body, created_at } }: { notice: IntegrityNotification }) {
  const { t } = useTranslation();
  const read = useChange(cashChanges.markIntegrityNotificationRead, { onFailure: toastFailure });
  return (
    <Group role="status" justify="space-between" wrap="nowrap" gap="sm" mb="xs">
      <div style={{ minWidth: 0, overflowWrap: 'anywhere' }}>
        <Text size="sm" dir="auto" w="fit-content">
          <b>{title || cashAlertLabel(kind)}</b> {body}
        </Text>
        <Text size="xs" c="dimmed">
          {cashAlertLabel(kind)} · <bdi>{formatBnMoment(created_at)}</bdi>
        </Text>
      </div>
      <Button size="compact-sm" flex="none" loading={read.isPending} onClick={() => read.press(id)}>
        {t('common.integrityNotification.read')}
      </Button>
    </Group>
  );
}
