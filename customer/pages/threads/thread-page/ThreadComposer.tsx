import { Button, Textarea } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { lastMessageTime, type MessageThread, sendThreadMessage, threadKeys } from '../../../api/threads';
import { threadDraft, typedSince, useDraft } from '../../../shared/useDraft';
import { useRetryOptions } from '../../../shared/useRetryOptions';
import { useSend } from '../../../shared/useSend';
import classes from './ThreadComposer.module.css';

export function ThreadComposer({ thread }: { thread: MessageThread }) {
  const queryClient = useQueryClient();
  const navigate = useNavigate();
  const [text, edit] = useDraft(threadDraft(thread.id));
  const press = useRetryOptions();
  const send = useSend({
    async mutationFn(body: string) {
      const { order_id, company_name: companyName } = thread;
      const message = { orderId: order_id ?? undefined, companyName, body };
      return (await sendThreadMessage(message, press(body, lastMessageTime(thread)))).answer;
    },
    onSuccess(_, sent) {
      void queryClient.invalidateQueries({ queryKey: threadKeys.detail(thread.id) });
      void queryClient.invalidateQueries({ queryKey: threadKeys.list });
      edit((typed) => typedSince(sent, typed));
    },
  });

  /** Opens the conversation that received the message, if it is another one. Not called after leaving the page. */
  const follow = ({ thread_id }: { thread_id: number }) => {
    if (thread_id !== thread.id) void navigate(`/threads/${thread_id}`, { replace: true });
  };
  return (
    <div className={classes.composer}>
      <FailureAlert error={send.error} />
      <div className={classes.line}>
        <Textarea
          className={classes.field}
          autosize
          minRows={1}
          maxRows={4}
          aria-label="Message"
          placeholder="Write your message..."
          value={text}
          onChange={({ currentTarget: { value } }) => edit(() => value)}
        />
        <Button
          variant="filled"
          loading={send.isPending}
          disabled={!text.trim()}
          // Keeps the focus in the field, so that the on-screen keyboard stays open.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => send.mutate(text, { onSuccess: follow })}
        >
          Send
        </Button>
      </div>
    </div>
  );
}
