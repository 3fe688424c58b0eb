import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useParams } from 'react-router';
import { getThread, threadKeys } from '../../api/threads';
import { ApiError } from '../../frame/client';
import { LINE_RESTORED } from '../../shared/liveChannel';
import { MissingNote } from '../../shared/MissingNote';
import { PageLoader } from '../../shared/PageLoader';
import { QueryErrorAlert } from '../../shared/QueryErrorAlert';
import { useRealtimeMessages } from '../../shared/useRealtimeMessages';
import { Messages } from './Messages';
import { ThreadComposer } from './ThreadComposer';
import { ThreadHeader } from './ThreadHeader';
import classes from './ThreadPage.module.css';

export default function ThreadPage() {
  const id = Number(useParams().id);
  const queryClient = useQueryClient();
  const { data, error, isPending, refetch } = useQuery({
    queryKey: threadKeys.detail(id),
    queryFn: () => getThread(id),
  });
  useRealtimeMessages(({ event, thread_id }) => {
    if (thread_id !== id && event !== LINE_RESTORED) return;
    void queryClient.invalidateQueries({ queryKey: threadKeys.detail(id) });
    void queryClient.invalidateQueries({ queryKey: threadKeys.list });
  });

  if (isPending) return <PageLoader />;
  if (!data) {
    const missing = !error || (error instanceof ApiError && error.status === 404);
    if (missing) return <MissingNote backTo="/threads">Conversation not found.</MissingNote>;
    return <QueryErrorAlert error={error} onRetry={refetch} />;
  }
  return (
    <div key={id} className={classes.page}>
      <ThreadHeader thread={data.thread} />
      <Messages messages={data.messages} />
      <ThreadComposer thread={data.thread} />
    </div>
  );
}
