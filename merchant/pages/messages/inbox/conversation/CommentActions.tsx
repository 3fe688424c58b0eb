import { Button, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { openConfirmDialog } from '../../../../../common/office/openConfirmDialog';
import { ScrollStrip } from '../../../../../common/office/ScrollStrip';
import { channelLabelKey } from '../../shared/channelLabelKey';
import { keepFocusProps } from '../../shared/keepFocusProps';
import classes from './ConversationComposer.module.css';

interface CommentActionsProps {
  canReply: boolean;
  /** Internal notes are only for colleagues, and can't be sent as a reply. */
  isNote: boolean;
  /** The channel of the replies, if it differs from the comment's. */
  via: string | null;
  onReplyPrivately: () => void;
  onReplyPublicly: () => void;
  moderating: 'hide' | 'delete' | undefined;
  onModerate: (action: 'hide' | 'delete') => void;
}

/** Actions for a comment on the company's page. */
export function CommentActions(props: CommentActionsProps) {
  const { canReply, isNote, via, onReplyPrivately, onReplyPublicly, moderating, onModerate } = props;
  const { t } = useTranslation();
  return (
    <div className={classes.comment}>
      <ScrollStrip className={classes.actions}>
        <Button
          className={classes.action}
          disabled={!canReply}
          onClick={onReplyPrivately}
          {...keepFocusProps}
        >
          {t('inbox.privateReply')}
        </Button>
        <Button
          className={classes.action}
          disabled={!canReply || isNote}
          onClick={onReplyPublicly}
          {...keepFocusProps}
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
