import { Alert, Button, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { errorText } from '../../common/office/calls/errorText';
import { useChange } from '../../common/office/calls/useChange';
import { showErrorToast, showSuccessToast } from '../../common/office/toasts';
import { formatBnMoment } from '../../common/office/values/dates';
import { cashChanges, cashQueries, type IntegrityNotification } from '../api/cash';
import { useTranslation } from '../frame/useTranslation';
import { cashAlertLabel } from '../shared/cashAlertLabel';

const EVERY_MINUTE = 60_000;
const onFailure = (error: unknown) => showErrorToast(errorText(error));

/** Cash that did not match its books, above every page until somebody has read it. */
export function CashNotices() {
  const { t } = useTranslation();
  const { data: notices } = useQuery({
    ...cashQueries.notices(),
    retry: false,
    refetchInterval: EVERY_MINUTE,
  });
  const readAll = useChange(cashChanges.markAllIntegrityNotificationsRead, {
    onDone: ({ updated }) =>
      showSuccessToast(
        updated > 0
          ? t('common.integrityNotification.allRead', { count: updated })
          : t('common.integrityNotification.noUnread'),
      ),
    onFailure,
  });
  if (!notices?.length) return null;
  return (
    <Stack component="section" gap="xs" aria-label={t('common.integrityNotification.title')}>
      <Group justify="space-between" gap="xs" ps={{ base: 18, sm: 0 }}>
        <Text size="sm" fw={600}>
          {t('common.integrityNotification.title')} ({notices.length})
        </Text>
        <Button variant="light" size="compact-sm" loading={readAll.isPending} onClick={() => readAll.press()}>
          {t('common.integrityNotification.markAllRead')}
        </Button>
      </Group>
      {notices.map((notice) => (
        <Notice key={notice.id} notice={notice} />
      ))}
    </Stack>
  );
}

function Notice({ notice: { id, kind, title, body, created_at } }: { notice: IntegrityNotification }) {
  const { t } = useTranslation();
  const read = useChange(cashChanges.markIntegrityNotificationRead, { onFailure });
  return (
    <Alert color="orange" py="xs" role="status">
      <Group justify="space-between" wrap="nowrap" gap="sm">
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
    </Alert>
  );
}
