import { Alert, Button, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { ApiError } from '../../../../../common/office/calls/ApiError';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { SearchSelect } from '../../../../../common/office/choices/SearchSelect';
import { NumberField } from '../../../../../common/office/NumberField';
import { formatAmountTrimmed, isPlainDecimal } from '../../../../../common/office/values/amounts';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import { useLastPress } from '../../../../../common/session/useLastPress';
import { usePersistedState } from '../../../../../common/session/usePersistedState';
import { paymentQueries } from '../../../../api/orders/payments';
import {
  type CourierConnection,
  type Shipment,
  shipmentChanges,
  shipmentQueries,
} from '../../../../api/orders/shipments';

const EMPTY_BOOKING = {
  courier: null as number | null,
  /** The amount that the courier collects on delivery. Null until edited: it is the outstanding amount then. */
  amount: null as string | null,
};

interface BookingFormProps {
  orderId: number;
  /** The page shows a total that the service doesn't know: it would be booked with another amount. */
  hasUnsavedPrice: boolean;
  onBooked: (shipmentId: number) => void;
}

/** Books a courier. A second parcel for the same order has to be confirmed. */
export function BookingForm(props: BookingFormProps) {
  const couriers = useQuery(shipmentQueries.couriers());
  return <Loaded query={couriers}>{(data) => <Booking couriers={data} {...props} />}</Loaded>;
}

function Booking({
  couriers,
  orderId,
  hasUnsavedPrice,
  onBooked,
}: BookingFormProps & { couriers: readonly CourierConnection[] }) {
  const { t } = useTranslation();
  const name = `parcel ${orderId}`;
  const [{ courier, amount }, setTyped] = usePersistedState(name, EMPTY_BOOKING);
  const set = (changes: Partial<typeof EMPTY_BOOKING>) => setTyped((now) => ({ ...now, ...changes }));
  const [existing, setExisting] = useState<Shipment | null>(null);

  const courierId = courier ?? (couriers.find((one) => one.is_preferred) ?? couriers[0])?.id ?? null;
  const { data: match } = useQuery(paymentQueries.match(orderId));
  const { data: parcels } = useQuery(shipmentQueries.ofOrder(orderId));
  const collected = parcels
    ?.filter(({ status }) => status === 'delivered')
    .reduce((sum, { cod_amount }) => sum + Number(cod_amount), 0);
  // The outstanding amount may not include what a courier has collected: the user has to enter it then.
  const isOptional = collected === 0;
  const isOutdated = hasUnsavedPrice && !amount;
  const canBook = courierId !== null && !isOutdated && (amount ? isPlainDecimal(amount) : isOptional);

  const { press, isPending, error } = useChange(shipmentChanges.book, {
    isForm: true,
    lastPress: useLastPress(() => name),
    onFailure: (refusal) => setExisting(existingShipment(refusal)),
    onDone({ id }) {
      setExisting(null);
      // The typed amount only applied to this parcel.
      set({ amount: null });
      onBooked(id);
    },
  });
  const book = (isConfirmed: boolean) =>
    press({
      order_id: orderId,
      courier_id: courierId ?? 0,
      cod_amount: amount || undefined,
      confirm_duplicate: isConfirmed || undefined,
    });

  return (
    <Stack
      component="form"
      gap="sm"
      onSubmit={(event) => {
        event.preventDefault();
        if (canBook) book(false);
      }}
    >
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
              disabled={!canBook}
              loading={isPending}
              // Not a submit button, so that Enter in a field can't trigger it.
              onClick={({ currentTarget: { form } }) => form?.reportValidity() && book(true)}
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
      {Boolean(collected) && (
        <Text size="sm">{t('shipping.codCollected', { amount: formatAmountTrimmed(collected) })}</Text>
      )}
      <Group data-ends-level gap="xs" align="flex-end">
        <SearchSelect
          flex={{ base: '1 1 100%', sm: '2 1 220px' }}
          label={t('shipping.courier')}
          placeholder={t('shipping.selectCourier')}
          nothingFoundMessage={couriers.length === 0 && t('shipping.noCouriers')}
          data={couriers.map(({ id, display_name, adapter_code, is_preferred }) => ({
            value: id,
            label: `${display_name} (${adapter_code})${is_preferred ? ' ★' : ''}`,
          }))}
          value={courierId}
          onChange={(id) => set({ courier: id })}
        />
        <NumberField
          flex="1 1 120px"
          label={t('shipping.codAmount')}
          placeholder={isOptional ? t('shipping.codHint') : undefined}
          error={isOutdated && `${t('orders.grandTotal')}: ${t('common.notSavedYet')}`}
          value={amount ?? (isOptional ? match?.remaining : null) ?? ''}
          onChange={(typed) => set({ amount: typed })}
          onBlur={() => set({ amount: amount || null })}
        />
        <Button type="submit" variant="light" color="teal" disabled={!canBook} loading={isPending}>
          {t('shipping.book')}
        </Button>
      </Group>
      {!existingShipment(error) && <FailureAlert error={error} />}
    </Stack>
  );
}

/** The order's existing shipment, if a booking was refused because of it. */
function existingShipment(error: unknown): Shipment | null {
  if (!(error instanceof ApiError) || error.code !== 'duplicate_booking') return null;
  return (error.details as { existing_shipment?: Shipment } | null)?.existing_shipment ?? null;
}
