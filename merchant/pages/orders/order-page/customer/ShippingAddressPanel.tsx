import { Button, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import { useTranslation } from 'react-i18next';
import type { Order } from '../../../../api/orders/orders';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { ShippingAddressForm } from './ShippingAddressForm';
import { ShippingAddressView } from './ShippingAddressView';

/** Where the parcel goes, and the form that corrects it. */
export function ShippingAddressPanel({ order }: { order: Order }) {
  const { t } = useTranslation();
  const [editing, { open, close }] = useDisclosure();
  if (editing) return <ShippingAddressForm order={order} onClose={close} />;
  return (
    <Stack align="flex-start">
      <ShippingAddressView order={order} />
      <ShowIfPermitted code="action.order.edit">
        <Button
          size="xs"
          variant="light"
          color="teal"
          leftSection={<IconPencil size={16} stroke={1.6} />}
          onClick={open}
        >
          {t('orders.editCustomer')}
        </Button>
      </ShowIfPermitted>
    </Stack>
  );
}
