import { Alert, Badge, Group, Select, SimpleGrid, Stack, Text, TextInput } from '@mantine/core';
import { useInterval } from '@mantine/hooks';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { SearchSelect } from '../../../../../common/office/choices/SearchSelect';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import { hasCourierReturn, NEW_ORDER_SOURCE_OPTIONS } from '../../../../api/orders/orderLabels';
import { AddressPicker } from '../../../address/AddressPicker';
import { orderAddressLabels } from '../../../address/addressFields';
import { PossibleDuplicateAlert } from '../../PossibleDuplicateAlert';
import { hasActiveOrder, LANDINGS } from '../draft/orderDraft';
import { useDraftField, useOrderDraft } from '../draft/useOrderDraft';
import { PhoneField } from './PhoneField';

/** The customer, the order's source, and the delivery address. */
export function CustomerPanel() {
  const { t } = useTranslation();
  const isWaiting = useOrderDraft((draft) => hasActiveOrder(draft.priorOrders));
  return (
    <PageCard title={t('orders.customer')}>
      <Stack gap="sm">
        {isWaiting && <PossibleDuplicateAlert />}
        <OrderOrigin />
        <PhoneField />
        <CourierReturnAlert />
        <ShipNameField />
        <AreaField />
        <AddressField />
      </Stack>
    </PageCard>
  );
}

function OrderOrigin() {
  const { t } = useTranslation();
  const [landing, setLanding] = useDraftField('landing');
  const [source, setSource] = useDraftField('source');
  return (
    <>
      <Group gap="sm">
        <Badge size="lg" color="teal">
          {t(`orders.statuses.${landing}`)}
        </Badge>
        <CurrentTime />
      </Group>
      <SimpleGrid cols={{ base: 1, xs: 2 }} spacing="sm">
        <SearchSelect
          required
          data-field="source"
          label={t('orders.source')}
          data={NEW_ORDER_SOURCE_OPTIONS.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
          value={source}
          onChange={setSource}
        />
        <Select
          allowDeselect={false}
          label={t('orders.createLanding')}
          data={LANDINGS.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
          value={landing}
          onChange={(value) => value && setLanding(value)}
        />
      </SimpleGrid>
    </>
  );
}

function CurrentTime() {
  const [now, setNow] = useState(() => new Date());
  useInterval(() => setNow(new Date()), 10_000, { autoInvoke: true });
  return <Text c="dimmed">{formatBnDateTime(now.toISOString())}</Text>;
}

function CourierReturnAlert() {
  const { t } = useTranslation();
  const hasReturned = useOrderDraft((draft) => hasCourierReturn(draft.priorOrders));
  return hasReturned ? (
    <Alert
      color="red"
      icon={<IconAlertTriangle stroke={1.6} />}
      title={t('orders.courierReturnWarningTitle')}
    >
      {t('orders.courierReturnWarningBody')}
    </Alert>
  ) : null;
}

function ShipNameField() {
  const { t } = useTranslation();
  const [name, setName] = useDraftField('shipName');
  return (
    <TextInput
      required
      data-field="shipName"
      autoComplete="off"
      label={t('orders.shipName')}
      value={name}
      onChange={(event) => setName(event.currentTarget.value)}
    />
  );
}

function AreaField() {
  const { t } = useTranslation();
  const [area, setArea] = useDraftField('area');
  return <AddressPicker value={area} onChange={setArea} labels={orderAddressLabels(t)} />;
}

function AddressField() {
  const { t } = useTranslation();
  const [address, setAddress] = useDraftField('shipAddress');
  return (
    <TextInput
      required
      data-field="shipAddress"
      autoComplete="off"
      label={t('orders.shipAddress')}
      description={t('orders.shipAddressDescription')}
      placeholder={t('orders.shipAddressPlaceholder')}
      value={address}
      onChange={(event) => setAddress(event.currentTarget.value)}
    />
  );
}
