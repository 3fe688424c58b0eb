import { Loader, Menu } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconCrown from '@tabler/icons-react/icons/IconCrown';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import type { TFunction } from 'i18next';
import { errorText } from '../../../common/office/calls/errorText';
import { useChange } from '../../../common/office/calls/useChange';
import { RowMenu } from '../../../common/office/table/RowMenu';
import { toastFailure } from '../../../common/office/toasts';
import type { Order } from '../../api/orders/orders';
import { contactQueries, stageChanges, stageMove } from '../../api/sales/contacts';
import { stagesToMoveTo } from '../../api/sales/contactVocabulary';
import { ShowIfPermitted } from '../../frame/Gates';
import classes from './OrderSubStatusMenu.module.css';

/** Moves the order's customer to another stage, or makes them a VIP. */
export function OrderSubStatusMenu({ order, t }: { order: Order; t: TFunction }) {
  const contactId = order.customer_contact_id;
  return contactId ? (
    <ShowIfPermitted code="action.contact.change_sub_status">
      <ChangeMenu
        contactId={contactId}
        stage={order.customer_sub_status?.code}
        type={order.customer_type || 'regular'}
        t={t}
      />
    </ShowIfPermitted>
  ) : null;
}

interface CustomerProps {
  contactId: number;
  /** Only some stages have a badge in the row; the menu marks each. */
  stage: string | undefined;
  type: string;
  t: TFunction;
}

function ChangeMenu(customer: CustomerProps) {
  const queryClient = useQueryClient();
  return (
    <RowMenu
      label={customer.t('contacts.changeSubStatus')}
      className={classes.change}
      onApproach={() => void queryClient.prefetchQuery(contactQueries.subStatuses())}
    >
      {() => <Entries {...customer} />}
    </RowMenu>
  );
}

function Entries({ contactId, stage, type, t }: CustomerProps) {
  const { data, error, isPending } = useQuery(contactQueries.subStatuses());
  const move = useChange(stageChanges.move, { onFailure: toastFailure });
  const setType = useChange(stageChanges.setType, { onFailure: toastFailure });
  return (
    <>
      <Menu.Label>{t('contacts.moveSubStatus')}</Menu.Label>
      {isPending && <Loader size="xs" m="xs" />}
      {error && <Menu.Label c="red">{errorText(error)}</Menu.Label>}
      {stagesToMoveTo(data ?? []).map((status) => (
        <Menu.Item
          key={status.id}
          aria-current={status.code === stage || undefined}
          rightSection={status.code === stage && <IconCheck size={16} stroke={1.6} />}
          onClick={() => move.press(stageMove(contactId, stage, status))}
        >
          {status.label_bn}
        </Menu.Item>
      ))}
      <ShowIfPermitted code="action.contact.manage">
        <Menu.Divider />
        <Menu.Item
          leftSection={<IconCrown size={16} stroke={1.6} />}
          onClick={() =>
            setType.press({
              id: contactId,
              opened: { customer_type: type },
              edited: { customer_type: type === 'vip' ? 'regular' : 'vip' },
            })
          }
        >
          {t('contacts.vipCustomer')}
        </Menu.Item>
      </ShowIfPermitted>
    </>
  );
}
