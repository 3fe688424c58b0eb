import { Button, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { openConfirmDialog } from '../../../../../common/office/openConfirmDialog';
import { ScrollStrip } from '../../../../../common/office/ScrollStrip';
import { channelLabelKey } from '../../shared/channelLabelKey';
import { keepsKeyboard } from '../../shared/keepsKeyboard';
import classes from './ConversationComposer.module.css';

interface CommentActionsProps {
  canReply: boolean;
  /** What is written is for colleagues alone: it never goes under the comment. */
  isNote: boolean;
  /** The channel by which replies go, where it is another one. */
  via: string | null;
  onReplyPrivately: () => void;
  onReplyPublicly: () => void;
  moderating: 'hide' | 'delete' | undefined;
  onModerate: (action: 'hide' | 'delete') => void;
}

/** What can be done about a comment on the company's page. */
export function CommentActions(props: CommentActionsProps) {
  const { canReply, isNote, via, onReplyPrivately, onReplyPublicly, moderating, onModerate } = props;
  const { t } = useTranslation();
  return (
    <div className={classes.comment}>
      <ScrollStrip className={classes.actions}>
        <Button className={classes.action} disabled={!canReply} onClick={onReplyPrivately} {...keepsKeyboard}>
          {t('inbox.privateReply')}
        </Button>
        <Button
          className={classes.action}
          disabled={!canReply || isNote}
          onClick={onReplyPublicly}
          {...keepsKeyboard}
        >
          {t('inbox.publicReply')}
        </Button>
        <Button
          variant="subtle"
          color="gray"
          className={classes.action}
          loading={moderating === 'hide'}
          onClick={() => onModerate('hide')}
        >
          {t('inbox.hideComment')}
        </Button>
        <Button
          variant="subtle"
          color="red"
          className={classes.action}
          loading={moderating === 'delete'}
          onClick={() => openConfirmDialog(t('inbox.deleteCommentConfirm'), () => onModerate('delete'))}
        >
          {t('inbox.deleteComment')}
        </Button>
      </ScrollStrip>
      {via && (
        <Text size="sm" c="dimmed" className={classes.via}>
          {t('inbox.replyVia', { channel: t(channelLabelKey(via)) })}
        </Text>
      )}
    </div>
  );
}
