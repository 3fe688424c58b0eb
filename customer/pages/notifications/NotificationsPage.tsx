import { Button, Center, Group, Loader, Stack, Title } from '@mantine/core';
import IconBell from '@tabler/icons-react/icons/IconBell';
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import {
  markAllNotificationsRead,
  markNotificationRead,
  notificationKeys,
  notificationQueries,
} from '../../api/notifications';
import { EmptyNote } from '../../shared/EmptyNote';
import { useSend } from '../../shared/useSend';
import { NotificationRow } from './NotificationRow';

const PAGE = 50;

export default function NotificationsPage() {
  const queryClient = useQueryClient();
  const [limit, setLimit] = useState(PAGE);
  const list = useRef<HTMLDivElement>(null);
  const [height, setHeight] = useState(0);
  const { data, error, refetch } = useQuery(notificationQueries.list(limit));
  const onSettled = () => queryClient.invalidateQueries({ queryKey: notificationKeys.all });
  // Not `useSend`: several notifications may be opened quickly one after another, and failures don't matter.
  const markRead = useMutation({ mutationFn: markNotificationRead, onSettled });
  const markAllRead = useSend({ mutationFn: markAllNotificationsRead, onSettled });

  // Uses the header's count until the list is loaded.
  const { meta } = data ?? queryClient.getQueryData(notificationQueries.badge().queryKey) ?? {};

  function showOlder() {
    setHeight(list.current?.offsetHeight ?? 0);
    setLimit(limit + PAGE);
  }
  return (
    <>
      <Group justify="space-between" mb="md">
        <Title order={1}>Notifications</Title>
        {meta !== undefined && meta.unread_count > 0 && (
          <Button
            size="xs"
            variant="subtle"
            loading={markAllRead.isPending}
            onClick={() => markAllRead.mutate()}
          >
            Mark all read
          </Button>
        )}
      </Group>
      <FailureAlert error={markAllRead.error} />
      {data ? (
        <Stack ref={list} gap="xs">
          {data.results.length === 0 && (
            <EmptyNote icon={IconBell}>
              No notifications yet. Order and message updates will show up here.
            </EmptyNote>
          )}
          {data.results.map((notification) => (
            <NotificationRow key={notification.id} notification={notification} onRead={markRead.mutate} />
          ))}
          {data.meta.has_more && (
            <Center>
              <Button variant="light" onClick={showOlder}>
                Show older notifications
              </Button>
            </Center>
          )}
        </Stack>
      ) : error ? (
        <FailureAlert error={error} onRetry={refetch} />
      ) : (
        // As high as the shorter list was, to keep the scroll position until the longer one is loaded.
        <Center mih={height} py="sm" style={{ alignItems: 'end' }}>
          <Loader size="sm" />
        </Center>
      )}
    </>
  );
}
