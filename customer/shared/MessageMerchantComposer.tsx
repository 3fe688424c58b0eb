/*
 * Lets a consumer write to a merchant from an order or a company, then moves on to the
 * conversation. The text lives in a stored draft until the service answers with the thread's id.
 * What was typed in the meantime is carried over to that thread's draft.
 */
import { Button, Stack, Textarea, Title } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../common/failures/FailureAlert';
import { sendThreadMessage, threadKeys } from '../api/threads';
import { addToDraft, threadDraft, typedSince, useDraft } from './useDraft';
import { useRetryOptions } from './useRetryOptions';
import { useSend } from './useSend';

interface MessageMerchantComposerProps {
  /** The order that the message is about, if any. */
  orderId?: number;
  companyName: string;
  label: string;
}

/** Sends a message to the merchant and opens the conversation. */
export function MessageMerchantComposer({ orderId, companyName, label }: MessageMerchantComposerProps) {
  const queryClient = useQueryClient();
  const navigate = useNavigate();
  // Each order has its own draft: orderId 17 gives "order 17". Without an order the company's name
  // is the key.
  const [text, edit] = useDraft(orderId ? `order ${orderId}` : `company ${companyName}`);
  // Sending an unchanged text again after a failure reuses the same options, so it counts as a
  // retry and not as a second message.
  const press = useRetryOptions();
  const send = useSend({
    mutationFn: async (body: string) =>
      (await sendThreadMessage({ orderId, companyName, body }, press(body))).answer,
    onSuccess({ thread_id }, sent) {
      // With "Hello" sent and "Hello again" in the field, " again" moves to the thread's draft and
      // this one is emptied. This stands in the options because it must also happen after the page
      // was left.
      edit((typed) => {
        addToDraft(threadDraft(thread_id), typedSince(sent, typed));
        return '';
      });
      void queryClient.invalidateQueries({ queryKey: threadKeys.list });
      void queryClient.invalidateQueries({ queryKey: threadKeys.detail(thread_id) });
    },
  });
  /** Not called after leaving the page. */
  const follow = ({ thread_id }: { thread_id: number }) => void navigate(`/threads/${thread_id}`);
  // Blank text can't be sent, but other text goes out untrimmed, which lets typedSince match it
  // against the draft.
  return (
    <section>
      <Title order={2} mb="sm">
        {label}
      </Title>
      <Stack gap="sm" align="start">
        <Textarea
          w="100%"
          autosize
          minRows={2}
          aria-label={label}
          placeholder="Write your message..."
          value={text}
          onChange={({ currentTarget: { value } }) => edit(() => value)}
        />
        <FailureAlert error={send.error} />
        <Button
          variant="filled"
          loading={send.isPending}
          disabled={!text.trim()}
          onClick={() => send.mutate(text, { onSuccess: follow })}
        >
          Send
        </Button>
      </Stack>
    </section>
  );
}
