import { Menu } from '@mantine/core';
import IconCrown from '@tabler/icons-react/icons/IconCrown';
import type { TFunction } from 'i18next';
import { useChange } from '../../../common/office/calls/useChange';
import { toastFailure } from '../../../common/office/toasts';
import type { Order } from '../../api/orders/orders';
import { stageChanges, stageMove } from '../../api/sales/contacts';
import { ShowIfPermitted } from '../../frame/Gates';
import { StageEntries, StageMenu } from './StageMenu';

/** Moves the order's customer to another stage, or makes them a VIP. */
export function OrderSubStatusMenu({ order, t }: { order: Order; t: TFunction }) {
  const contactId = order.customer_contact_id;
  return contactId ? (
    <ShowIfPermitted code="action.contact.change_sub_status">
      <StageMenu>
        {() => (
          <Entries
            contactId={contactId}
            stage={order.customer_sub_status?.code}
            type={order.customer_type || 'regular'}
            t={t}
          />
        )}
      </StageMenu>
    </ShowIfPermitted>
  ) : null;
}

interface EntriesProps {
  contactId: number;
  stage: string | undefined;
  type: string;
  t: TFunction;
}

function Entries({ contactId, stage, type, t }: EntriesProps) {
  const move = useChange(stageChanges.move, { onFailure: toastFailure });
  const setType = useChange(stageChanges.setType, { onFailure: toastFailure });
  return (
    <>
      <StageEntries current={stage} onChoose={(next) => move.press(stageMove(contactId, stage, next))} />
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
