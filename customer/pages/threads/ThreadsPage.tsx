import { Stack, Title } from '@mantine/core';
import IconMessageCircle from '@tabler/icons-react/icons/IconMessageCircle';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { threadKeys, threadQueries } from '../../api/threads';
import { EmptyNote } from '../../shared/EmptyNote';
import { QueryStatus } from '../../shared/QueryStatus';
import { useRealtimeMessages } from '../../shared/useRealtimeMessages';
import { ThreadRow } from './ThreadRow';

export default function ThreadsPage() {
  const queryClient = useQueryClient();
  const query = useQuery(threadQueries.list());
  useRealtimeMessages(() => void queryClient.invalidateQueries({ queryKey: threadKeys.list }), true);
  const threads = query.data;
  if (!threads) return <QueryStatus query={query} />;
  return (
    <>
      <Title order={1} mb="md">
        Messages
      </Title>
      {threads.length === 0 && (
        <EmptyNote icon={IconMessageCircle}>
          No messages yet. Message a merchant from any order or company page.
        </EmptyNote>
      )}
      <Stack gap="xs">
        {threads.map((thread) => (
          <ThreadRow key={thread.id} thread={thread} />
        ))}
      </Stack>
    </>
  );
}
