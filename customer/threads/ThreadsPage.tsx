import { Title } from '@mantine/core';
import IconMessageCircle from '@tabler/icons-react/icons/IconMessageCircle';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { listThreads, threadKeys } from '../api/threads';
import { EmptyNote } from '../shared/EmptyNote';
import { PageLoader } from '../shared/PageLoader';
import { QueryErrorAlert } from '../shared/QueryErrorAlert';
import { useRealtimeMessages } from '../shared/useRealtimeMessages';
import { ThreadRow } from './ThreadRow';
import classes from './ThreadsPage.module.css';

export default function ThreadsPage() {
  const queryClient = useQueryClient();
  const { data: threads, error, refetch } = useQuery({ queryKey: threadKeys.list, queryFn: listThreads });
  useRealtimeMessages(() => void queryClient.invalidateQueries({ queryKey: threadKeys.list }));
  if (!threads) return error ? <QueryErrorAlert error={error} onRetry={refetch} /> : <PageLoader />;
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
      <div className={classes.rows}>
        {threads.map((thread) => (
          <ThreadRow key={thread.id} thread={thread} />
        ))}
      </div>
    </>
  );
}
