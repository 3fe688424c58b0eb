import { Button, Text } from '@mantine/core';
import IconNote from '@tabler/icons-react/icons/IconNote';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { useChange } from '../../../../../common/office/calls/useChange';
import { openConfirmDialog } from '../../../../../common/office/openConfirmDialog';
import { ScrollStrip } from '../../../../../common/office/ScrollStrip';
import {
  type ConversationDetail,
  channelAdapterCode,
  messageChanges,
  type SentMessage,
} from '../../../../api/inbox/conversations';
import { channelLabelKey } from '../../../../api/inbox/inboxTools';
import { Composer } from '../../shared/Composer';
import { useDraft } from '../../shared/useDraft';
import classes from './ConversationComposer.module.css';

interface ConversationComposerProps {
  conversation: ConversationDetail;
  /** Where replies go: who commented is answered in Messenger as soon as there is a thread with them. */
  target: ConversationDetail;
}

const newestOf = (...conversations: ConversationDetail[]) =>
  Math.max(0, ...conversations.flatMap(({ messages }) => messages.map(({ id }) => id)));

export function ConversationComposer({ conversation, target }: ConversationComposerProps) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const draft = useDraft(`inbox/${conversation.id}`);
  const moderate = useChange(messageChanges.moderate);
  const { isNote } = draft;
  const isComment = conversation.channel === 'fb_comment';
  const isElsewhere = target.id !== conversation.id;

  const newest = newestOf(conversation, target);
  const adapter_code = channelAdapterCode(target.channel);
  const openThread = ({ messenger_thread }: SentMessage) => {
    if (messenger_thread) navigate(`/messages/inbox/${messenger_thread.id}`);
  };
  const replyPrivately = () =>
    draft.send(messageChanges.replyPrivately, {
      newest,
      input: (body) => ({ id: conversation.id, body, adapter_code }),
      onSent: openThread,
    });
  const replyPublicly = () =>
    draft.send(messageChanges.replyPublicly, {
      newest,
      input: (body) => ({ id: conversation.id, body, adapter_code: FACEBOOK }),
    });
  const send = () =>
    isComment && !isElsewhere && !isNote
      ? replyPrivately()
      : draft.send(messageChanges.send, {
          newest,
          input: (body) => ({ id: target.id, body, adapter_code, is_internal_note: isNote }),
          onSent: openThread,
        });
  const apply = (action: 'hide' | 'delete') =>
    moderate.press({ id: conversation.id, action, adapter_code: FACEBOOK });

  return (
    <Composer
      draft={{ ...draft, error: draft.error ?? moderate.error }}
      isNote={isNote}
      placeholder={t(isNote ? 'inbox.notePlaceholder' : 'inbox.composerPlaceholder')}
      sendLabel={t(isNote ? 'inbox.internalNote' : 'inbox.sendReply')}
      onSend={() => void send()}
      start={
        <Button
          color="yellow"
          variant={isNote ? 'filled' : 'light'}
          className={classes.note}
          aria-label={t('inbox.noteMode')}
          aria-pressed={isNote}
          onClick={() => draft.set({ isNote: !isNote })}
        >
          <IconNote size={18} stroke={1.6} />
          <span className={classes.noteText}>{t('inbox.noteMode')}</span>
        </Button>
      }
    >
      {isComment && (
        <div className={classes.comment}>
          <ScrollStrip className={classes.actions}>
            <Button className={classes.action} disabled={draft.isEmpty} onClick={() => void replyPrivately()}>
              {t('inbox.privateReply')}
            </Button>
            <Button className={classes.action} disabled={draft.isEmpty} onClick={() => void replyPublicly()}>
              {t('inbox.publicReply')}
            </Button>
            <Button
              variant="subtle"
              color="gray"
              className={classes.action}
              loading={moderate.pending?.action === 'hide'}
              onClick={() => apply('hide')}
            >
              {t('inbox.hideComment')}
            </Button>
            <Button
              variant="subtle"
              color="red"
              className={classes.action}
              loading={moderate.pending?.action === 'delete'}
              onClick={() => openConfirmDialog(t('inbox.deleteCommentConfirm'), () => apply('delete'))}
            >
              {t('inbox.deleteComment')}
            </Button>
          </ScrollStrip>
          {isElsewhere && (
            <Text size="sm" c="dimmed" className={classes.via}>
              {t('inbox.replyVia', { channel: t(channelLabelKey(target.channel)) })}
            </Text>
          )}
        </div>
      )}
    </Composer>
  );
}

/** Comments are answered and moderated through the page itself. */
const FACEBOOK = channelAdapterCode('fb_comment');
