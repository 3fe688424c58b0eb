import { Button } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { ShowIfPermitted } from '../../frame/Gates';
import type { OrderDraft } from '../orders/newOrder/draft/orderDraft';

interface TakeOrderButtonProps {
  contactId?: number;
  /** The known details of a customer who isn't a contact yet. */
  customer?: Partial<Pick<OrderDraft, 'phone' | 'shipName' | 'shipAddress'>>;
}

/** Opens a new order with the customer's known details. Back returns to the row. */
export function TakeOrderButton({ contactId, customer }: TakeOrderButtonProps) {
  const { t } = useTranslation();
  return (
    <ShowIfPermitted code="feature.new_order">
      <Button
        component={Link}
        to={contactId ? `/orders/new?contact=${contactId}` : '/orders/new'}
        state={customer && { customer }}
        leftSection={<IconPlus size={16} stroke={1.6} />}
      >
        {t('header.createOrder')}
      </Button>
    </ShowIfPermitted>
  );
}
