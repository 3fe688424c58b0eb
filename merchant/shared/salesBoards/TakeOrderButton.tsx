import { Button } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { ShowIfPermitted } from '../../frame/Gates';
import type { OrderDraft } from '../orders/newOrder/draft/orderDraft';

interface TakeOrderButtonProps {
  contactId?: number;
  /** Of somebody who is no contact yet. */
  customer?: Partial<Pick<OrderDraft, 'phone' | 'shipName' | 'shipAddress'>>;
}

/** The customer says yes: an order with what is known of them. Back leads to the row again. */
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
