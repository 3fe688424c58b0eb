import { Button } from '@mantine/core';
import IconNote from '@tabler/icons-react/icons/IconNote';
import type { RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import {
  type ConversationDetail,
  channelAdapterCode,
  messageChanges,
} from '../../../../api/inbox/conversations';
import { Composer } from '../../shared/Composer';
import { useDraft } from '../../shared/useDraft';
import { useInboxContact } from '../useInboxContact';
import { CommentActions } from './CommentActions';
import classes from './ConversationComposer.module.css';

interface ConversationComposerProps {
  field: RefObject<HTMLTextAreaElement | null>;
  conversation: ConversationDetail;
  /** Where replies go: for a comment, that is the person's Messenger thread, if there is one. */
  target: ConversationDetail;
  /** Opens another conversation. */
  onOpen: (conversationId: number) => void;
}

const newestOf = (...conversations: ConversationDetail[]) =>
  Math.max(0, ...conversations.flatMap(({ messages }) => messages.map(({ id }) => id)));

export function ConversationComposer(props: ConversationComposerProps) {
  const { field, conversation, target, onOpen } = props;
  const { t } = useTranslation();
  const draft = useDraft(`inbox/${conversation.id}`);
  const moderate = useChange(messageChanges.moderate);
  const { id } = conversation;
  const { isNote } = draft;
  const isComment = conversation.channel === 'fb_comment';
  const isElsewhere = target.id !== id;

  const sending = {
    to: useInboxContact(conversation.contact_id).name,
    newest: newestOf(conversation, target),
  };
  const adapter_code = channelAdapterCode(target.channel);
  // After a private reply to a comment, opens the conversation that contains the reply.
  const goTo = (thread: { id: number } | null | undefined) => thread && thread.id !== id && onOpen(thread.id);
  const replyPrivately = () =>
    draft.send('privateReply', {
      ...sending,
      isElsewhere: true,
      input: (body) => ({ id, body, adapter_code }),
      onSent: ({ messenger_thread }) => goTo(messenger_thread),
    });
  const replyPublicly = () =>
    draft.send('publicReply', {
      ...sending,
      input: (body) => ({ id, body, adapter_code: FACEBOOK }),
    });
  const reply = () =>
    draft.send('reply', {
      ...sending,
      isElsewhere,
      input: (body) => ({ id: target.id, body, adapter_code, is_internal_note: isNote }),
      // Not after a note: the next note would be typed in the other conversation, and might go to the customer.
      onSent: ({ messenger_thread }) => !isNote && goTo(messenger_thread ?? target),
    });
  function send() {
    // A failed public reply is sent as a public reply again.
    if (draft.returned?.way === 'publicReply') replyPublicly();
    else if (isComment && !isElsewhere && !isNote) replyPrivately();
    else reply();
  }

  function switchNote() {
    draft.toggleNoteMode();
    field.current?.focus();
  }

  return (
    <Composer
      field={field}
      draft={{ ...draft, error: draft.error ?? moderate.error }}
      isNote={isNote}
      placeholder={t(isNote ? 'inbox.notePlaceholder' : 'inbox.composerPlaceholder')}
      sendLabel={t(isNote ? 'inbox.internalNote' : 'inbox.sendReply')}
      onSend={send}
      start={
        <Button
          color="yellow"
          variant={isNote ? 'filled' : 'light'}
          className={classes.note}
          aria-label={t('inbox.noteMode')}
          aria-pressed={isNote}
          onClick={switchNote}
        >
          <IconNote size={18} stroke={1.6} />
          <span className={classes.noteText}>{t('inbox.noteMode')}</span>
        </Button>
      }
    >
      {isComment && (
        <CommentActions
          canReply={!draft.isEmpty && !draft.isSending}
          isNote={isNote}
          via={isElsewhere ? target.channel : null}
          onReplyPrivately={replyPrivately}
          onReplyPublicly={replyPublicly}
          moderating={moderate.pending?.action}
          onModerate={(action) => moderate.press({ id, action, adapter_code: FACEBOOK })}
        />
      )}
    </Composer>
  );
}

/** Public replies and moderation use the page's own adapter. */
const FACEBOOK = channelAdapterCode('fb_comment');
