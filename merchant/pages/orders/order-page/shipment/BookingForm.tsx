import { Alert, Button, Group, Select, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ApiError } from '../../../../../common/office/calls/ApiError';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import { orderKeys } from '../../../../api/orders';
import { getPaymentMatch, paymentKeys } from '../../../../api/payments';
import { bookShipment, listCouriers, type Shipment, shippingKeys } from '../../../../api/shipments';
import { CodAmountInput } from './CodAmountInput';

interface BookingFormProps {
  orderId: number;
  onBooked: (shipmentId: number) => void;
  /** Null takes back what was reported before. */
  onFailure: (message: string | null) => void;
}

/** Books a courier; a second parcel for the same order only when somebody insists. */
export function BookingForm({ orderId, onBooked, onFailure }: BookingFormProps) {
  const { t } = useTranslation();
  const [chosen, setChosen] = useState<number | null>(null);
  const [typedAmount, setTypedAmount] = useState('');
  const [existing, setExisting] = useState<Shipment | null>(null);

  const { data: couriers = [] } = useQuery({
    queryKey: shippingKeys.couriers(),
    queryFn: () => listCouriers(),
  });
  const courierId = chosen ?? (couriers.find((courier) => courier.is_preferred) ?? couriers[0])?.id ?? null;
  const { data: match } = useQuery({
    queryKey: paymentKeys.match(orderId),
    queryFn: () => getPaymentMatch(orderId),
  });
  const amount = typedAmount || (match?.remaining ?? '');

  const book = useSentChange(
    ({ again }: { again: boolean }) =>
      bookShipment(orderId, {
        courier_id: courierId ?? 0,
        cod_amount: amount.trim() || undefined,
        confirm_duplicate: again || undefined,
      }),
    {
      touches: [shippingKeys.orderShipments(orderId), orderKeys.detail(orderId)],
      onFailure(message, error) {
        const shipment = existingShipment(error);
        // The question stays while its answer is on the way.
        if (message) setExisting(shipment);
        onFailure(shipment ? null : message);
      },
      onDone({ id }) {
        setExisting(null);
        onBooked(id);
      },
    },
  );

  return (
    <Stack gap="sm">
      {existing && (
        <Alert color="yellow" title={t('shipping.duplicateBookingTitle')}>
          {t('shipping.duplicateBookingBody', {
            courier: existing.courier_name || '—',
            date: formatBnDateTime(existing.booked_at),
            status: existing.status,
          })}
          <Group gap="xs" mt="sm">
            <Button
              size="xs"
              variant="light"
              color="yellow"
              loading={book.isPending}
              onClick={() => book.mutate({ again: true })}
            >
              {t('shipping.bookAnyway')}
            </Button>
            <Button size="xs" onClick={() => setExisting(null)}>
              {t('common.cancel')}
            </Button>
          </Group>
        </Alert>
      )}
      <Text size="sm" fw={600}>
        {t('shipping.bookShipment')}
      </Text>
      <Select
        searchable
        label={t('shipping.courier')}
        placeholder={t('shipping.selectCourier')}
        nothingFoundMessage={t('shipping.noCouriers')}
        data={couriers.map(({ id, display_name, adapter_code, is_preferred }) => ({
          value: id,
          label: `${display_name} (${adapter_code})${is_preferred ? ' ★' : ''}`,
        }))}
        value={courierId}
        onChange={setChosen}
      />
      <Group gap="xs" align="flex-end" wrap="nowrap">
        <CodAmountInput value={amount} onChange={setTypedAmount} />
        <Button
          variant="light"
          color="teal"
          disabled={courierId === null}
          loading={book.isPending}
          onClick={() => book.mutate({ again: false })}
        >
          {t('shipping.book')}
        </Button>
      </Group>
    </Stack>
  );
}

/** The parcel that the order has already, when that is why a booking was refused. */
function existingShipment(error: unknown): Shipment | null {
  if (!(error instanceof ApiError) || error.code !== 'duplicate_booking') return null;
  return (error.details as { existing_shipment?: Shipment } | null)?.existing_shipment ?? null;
}
