import { ActionIcon, Button, Menu } from '@mantine/core';
import IconDotsVertical from '@tabler/icons-react/icons/IconDotsVertical';
import IconShoppingCartPlus from '@tabler/icons-react/icons/IconShoppingCartPlus';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { SearchSelect } from '../../../../../common/office/choices/SearchSelect';
import { getChoices } from '../../../../../common/office/form/getChoices';
import { Ltr } from '../../../../../common/office/Ltr';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';
import {
  type ConversationDetail,
  type ConversationState,
  conversationChanges,
} from '../../../../api/inbox/conversations';
import { userDirectoryQuery } from '../../../../api/orders/orderHub';
import { companyProfileQuery } from '../../../../api/settings/company';
import { useAuthStore } from '../../../../frame/session';
import { BackToList } from '../../shared/BackToList';
import { ChannelIcon } from '../../shared/ChannelIcon';
import { channelLabelKey } from '../../shared/channelLabelKey';
import { InitialAvatar } from '../../shared/InitialAvatar';
import talk from '../../shared/talk.module.css';
import { useInboxContact } from '../useInboxContact';
import classes from './ConversationHead.module.css';
import { GroupsMenu } from './GroupsMenu';

interface ConversationHeadProps {
  conversation: ConversationDetail;
  /** The same person's comment or Messenger thread. */
  partner: ConversationDetail | undefined;
  isOrdering: boolean;
  onOrdering: (isOrdering: boolean) => void;
  /** Called after an action, so that the user can continue typing. */
  onWrite: () => void;
}

/** Where a conversation can be moved to from each state. */
const NEXT_STATE: Partial<Record<ConversationState, ConversationState>> = {
  open: 'resolved',
  resolved: 'open',
};

export function ConversationHead(props: ConversationHeadProps) {
  const { conversation, partner, isOrdering, onOrdering, onWrite } = props;
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const setState = useChange(conversationChanges.setState);
  const assign = useChange(conversationChanges.assign);
  const profile = useQuery(companyProfileQuery());
  const mayOrder = useAuthStore(({ permissions }) => permissions.has('feature.new_order'));
  const canOrder = mayOrder && profile.isFetched && (profile.data?.order_from_chat_enabled ?? true);

  const next = NEXT_STATE[conversation.state];
  const move = next && {
    label: t(next === 'open' ? 'inbox.reopen' : 'inbox.resolve'),
    press: () => setState.press({ id: conversation.id, state: next }),
  };
  const order = t(isOrdering ? 'inbox.hideOrder' : 'inbox.orderFromChat');
  const toggleOrder = () => onOrdering(!isOrdering);

  return (
    <>
      <div className={talk.head}>
        <BackToList to="/messages/inbox" label={t('inbox.backToList')} />
        <Person conversation={conversation} partner={partner} />
        {isPhone && (move || canOrder) && (
          <Menu position="bottom-end">
            <Menu.Target>
              <ActionIcon aria-label={t('inbox.advanced')}>
                <IconDotsVertical size={18} stroke={1.6} />
              </ActionIcon>
            </Menu.Target>
            <Menu.Dropdown>
              {move && (
                <Menu.Item disabled={setState.isPending} onClick={move.press}>
                  {move.label}
                </Menu.Item>
              )}
              {canOrder && <Menu.Item onClick={toggleOrder}>{order}</Menu.Item>}
            </Menu.Dropdown>
          </Menu>
        )}
        <GroupsMenu conversationId={conversation.id} groupIds={conversation.group_ids} />
        {!isPhone && (
          <AssignSelect
            userId={conversation.assigned_user}
            isSaving={assign.isPending}
            onChange={(userId) => {
              assign.press({ id: conversation.id, userId });
              onWrite();
            }}
          />
        )}
        {!isPhone && move && (
          <Button loading={setState.isPending} onClick={move.press}>
            {move.label}
          </Button>
        )}
        {!isPhone && canOrder && (
          <Button
            {...(isOrdering && { variant: 'light', color: 'brand' })}
            aria-expanded={isOrdering}
            leftSection={<IconShoppingCartPlus size={16} stroke={1.6} />}
            onClick={toggleOrder}
          >
            {order}
          </Button>
        )}
      </div>
      <FailureAlert error={setState.error ?? assign.error} />
    </>
  );
}

function Person({ conversation, partner }: Pick<ConversationHeadProps, 'conversation' | 'partner'>) {
  const { t } = useTranslation();
  const { contact_id, channel, channel_account_name } = conversation;
  const { contact, name } = useInboxContact(contact_id);
  const avatar = <InitialAvatar size={38} name={name} photoUrl={contact?.photo_url ?? null} />;
  const page = contact_id === null ? null : `/contacts/${contact_id}`;
  return (
    <div className={classes.person}>
      {page ? (
        <Link to={page} tabIndex={-1} aria-hidden className={classes.link}>
          {avatar}
        </Link>
      ) : (
        avatar
      )}
      <div className={classes.names}>
        <h1 className={`${talk.title} ${classes.name}`}>
          {page ? (
            <Link to={page} className={classes.link}>
              <bdi>{name}</bdi>
            </Link>
          ) : (
            name
          )}
        </h1>
        {contact?.primary_phone && (
          <div className={classes.phone}>
            <Ltr>{contact.primary_phone}</Ltr>
          </div>
        )}
      </div>
      <ChannelIcon size={20} channel={channel} label={t(channelLabelKey(channel))} />
      {channel_account_name && (
        <span className={classes.account}>
          · <bdi>{channel_account_name}</bdi>
        </span>
      )}
      {partner && (
        <ChannelIcon
          size={18}
          channel={partner.channel}
          label={t('inbox.siblingThread', { channel: t(channelLabelKey(partner.channel)) })}
        />
      )}
    </div>
  );
}

interface AssignSelectProps {
  userId: number | null;
  isSaving: boolean;
  onChange: (userId: number | null) => void;
}

function AssignSelect({ userId, isSaving, onChange }: AssignSelectProps) {
  const { t } = useTranslation();
  const { all, field } = getChoices(
    useQuery({ ...userDirectoryQuery(), staleTime: 300_000, select: ({ items }) => items }),
  );
  return (
    <SearchSelect
      actsAtOnce
      clearable
      className={classes.assign}
      aria-label={t('inbox.assignTo')}
      placeholder={t('inbox.assignPlaceholder')}
      disabled={isSaving}
      // Without a message below the field, as there is no room for it.
      error={Boolean(field.error)}
      nothingFoundMessage={field.error}
      onFocusCapture={field.onFocusCapture}
      // Inactive users are only included while they are the assignee.
      data={all
        .filter(({ id, active }) => active || id === userId)
        .map(({ id, full_name }) => ({ value: String(id), label: full_name }))}
      value={userId === null ? null : String(userId)}
      onChange={(chosen) => onChange(chosen === null ? null : Number(chosen))}
    />
  );
}
