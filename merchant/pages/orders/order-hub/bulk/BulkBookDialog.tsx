import { Button, Group, Modal, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { SearchSelect } from '../../../../../common/office/choices/SearchSelect';
import { shipmentQueries } from '../../../../api/orders/shipments';
import type { BulkActions } from './useBulkActions';

/** Books a courier for the selected orders. */
export default function BulkBookDialog({ bulk, count }: { bulk: BulkActions; count: number }) {
  const { t } = useTranslation();
  const { data, isPending, error, refetch } = useQuery(shipmentQueries.couriers());
  const couriers = data ?? [];
  /** Undefined until changed; null if the choice was cleared. */
  const [chosen, setChosen] = useState<string | null>();
  const defaultCourier = couriers.find((courier) => courier.is_preferred) ?? couriers[0];
  const courierId = chosen === undefined ? (defaultCourier ? String(defaultCourier.id) : null) : chosen;

  function book(event: FormEvent) {
    event.preventDefault();
    if (Number(courierId) > 0) bulk.book(Number(courierId));
    else bulk.setError(t('orders.bulkBookPickCourier'));
  }

  return (
    <Modal
      opened
      onClose={bulk.closeDialog}
      closeOnEscape={!bulk.busy}
      closeOnClickOutside={!bulk.busy}
      closeButtonProps={{ disabled: bulk.busy }}
      title={t('orders.bulkBook', { count })}
      size={560}
    >
      <Stack component="form" onSubmit={book}>
        <Text size="sm" c="dimmed">
          {t('orders.bulkBookHint')}
        </Text>
        <SearchSelect
          clearable
          label={t('orders.bulkBookCourier')}
          nothingFoundMessage={data?.length === 0 && t('orders.bulkBookNoCouriers')}
          disabled={bulk.busy}
          loading={isPending}
          data={couriers.map(({ id, display_name, adapter_code }) => ({
            value: String(id),
            label: display_name || adapter_code,
          }))}
          value={courierId}
          onChange={setChosen}
        />
        <FailureAlert error={error} onRetry={refetch} />
        {bulk.error && (
          <Text role="alert" size="sm" c="var(--mantine-color-red-text)">
            {bulk.error}
          </Text>
        )}
        <Group justify="flex-end">
          <Button disabled={bulk.busy} onClick={bulk.closeDialog}>
            {t('orders.cancel')}
          </Button>
          <Button data-autofocus variant="filled" type="submit" loading={bulk.running === 'book'}>
            {t('orders.bulkBookApply')}
          </Button>
        </Group>
      </Stack>
    </Modal>
  );
}
