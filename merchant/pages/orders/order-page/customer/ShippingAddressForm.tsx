import { Button, Group, Stack, TextInput } from '@mantine/core';
import { type ChangeEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import type { AddressValue } from '../../../../api/addresses';
import { type Order, orderChanges } from '../../../../api/orders';
import { orderShipAddress, shipArea } from '../../../../api/storedAddress';
import { AddressPicker } from '../../../../shared/address/AddressPicker';
import { orderAddressLabels } from '../../../../shared/address/addressFields';

interface ShippingAddressFormProps {
  order: Order;
  onClose: () => void;
}

const receiverOf = ({ ship_name, ship_phone, ship_address }: Order) => ({
  ship_name,
  ship_phone,
  ship_address,
});

/** Starts again when the stored receiver has changed, so that nobody saves over what a colleague has corrected. */
export const ShippingAddressForm = (props: ShippingAddressFormProps) => (
  <ReceiverForm key={JSON.stringify([receiverOf(props.order), orderShipAddress(props.order)])} {...props} />
);

function ReceiverForm({ order, onClose }: ShippingAddressFormProps) {
  const { t } = useTranslation();
  const [receiver, setReceiver] = useState(() => receiverOf(order));
  const [area, setArea] = useState<AddressValue>(() => orderShipAddress(order));

  const { press, isPending, error } = useChange(orderChanges.update, { onDone: onClose });
  const save = () => press({ id: order.id, ...receiver, ...shipArea(area, order) });

  const bind = (field: keyof typeof receiver) => ({
    required: true,
    value: receiver[field],
    onChange: ({ currentTarget }: ChangeEvent<HTMLInputElement>) =>
      setReceiver({ ...receiver, [field]: currentTarget.value }),
  });

  return (
    <Stack gap="sm">
      <TextInput type="tel" label={t('orders.searchContactPhone')} {...bind('ship_phone')} />
      <TextInput label={t('orders.shipName')} {...bind('ship_name')} />
      <AddressPicker value={area} onChange={setArea} labels={orderAddressLabels(t)} />
      <TextInput
        label={t('orders.shipAddress')}
        description={t('orders.shipAddressDescription')}
        placeholder={t('orders.shipAddressPlaceholder')}
        {...bind('ship_address')}
      />
      <FailureAlert error={error} />
      <Group gap="xs">
        <Button variant="light" color="teal" loading={isPending} onClick={save}>
          {t('orders.save')}
        </Button>
        <Button onClick={onClose}>{t('orders.cancel')}</Button>
      </Group>
    </Stack>
  );
}
