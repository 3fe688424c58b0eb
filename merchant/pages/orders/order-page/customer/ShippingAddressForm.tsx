import { Button, Group, Stack, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { focusInvalidField } from '../../../../../common/office/form/useFieldValidity';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { type Order, orderChanges, receiverOf } from '../../../../api/orders/orders';
import { AddressPicker } from '../../../../shared/address/AddressPicker';
import { orderAddressLabels } from '../../../../shared/address/addressFields';

interface ShippingAddressFormProps {
  order: Order;
  onClose: () => void;
}

export function ShippingAddressForm({ order, onClose }: ShippingAddressFormProps) {
  const { t } = useTranslation();
  const record = receiverOf(order);
  const { field, isPending, error, submit } = useRecordForm({
    record,
    change: orderChanges.setReceiver,
    input: (_, edited) => ({ id: order.id, opened: record, edited }),
    onSaved: onClose,
  });

  return (
    <form
      noValidate
      onSubmit={(event) => {
        event.preventDefault();
        if (!focusInvalidField(event)) submit();
      }}
    >
      <Stack gap="sm">
        <TextInput type="tel" label={t('orders.searchContactPhone')} required {...field('ship_phone')} />
        <TextInput label={t('orders.shipName')} required {...field('ship_name')} />
        <AddressPicker labels={orderAddressLabels(t)} {...field('area')} />
        <TextInput
          label={t('orders.shipAddress')}
          description={t('orders.shipAddressDescription')}
          placeholder={t('orders.shipAddressPlaceholder')}
          required
          {...field('ship_address')}
        />
        <FailureAlert error={error} />
        <Group gap="xs">
          <Button type="submit" variant="light" color="teal" loading={isPending}>
            {t('orders.save')}
          </Button>
          <Button onClick={onClose}>{t('orders.cancel')}</Button>
        </Group>
      </Stack>
    </form>
  );
}
