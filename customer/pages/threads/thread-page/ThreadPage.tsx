import { useQuery, useQueryClient } from '@tanstack/react-query';
import { threadKeys, threadQueries } from '../../../api/threads';
import { CONNECTION_RESTORED } from '../../../shared/liveChannel';
import { QueryStatus } from '../../../shared/QueryStatus';
import { useRealtimeMessages } from '../../../shared/useRealtimeMessages';
import { useRouteId } from '../../../shared/useRouteId';
import { Messages } from './Messages';
import { ThreadComposer } from './ThreadComposer';
import { ThreadHeader } from './ThreadHeader';
import classes from './ThreadPage.module.css';

export default function ThreadPage() {
  const id = useRouteId();
  const queryClient = useQueryClient();
  const query = useQuery(threadQueries.detail(id));
  useRealtimeMessages(({ event, thread_id }) => {
    if (thread_id !== id && event !== CONNECTION_RESTORED) return;
    void queryClient.invalidateQueries({ queryKey: threadKeys.detail(id) });
    void queryClient.invalidateQueries({ queryKey: threadKeys.list });
  }, true);

  if (!query.data) {
    return <QueryStatus query={query} missing={{ text: 'Conversation not found.', backTo: '/threads' }} />;
  }
  const { thread, messages } = query.data;
  return (
    <div key={id} className={classes.page} data-fills-screen>
      <ThreadHeader thread={thread} />
      <Messages messages={messages} />
      <ThreadComposer thread={thread} />
    </div>
  );
}
