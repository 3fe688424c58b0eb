import { Anchor, Button, Select, Stack, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatDueTrimmed } from '../../../../../common/office/values/amounts';
import { PaymentsPreview } from './PaymentsPreview';
import { usePrice } from './usePrice';

/** The panels for saved orders, disabled except for the advance payment. */
export function NewOrderSidePanels() {
  const { t } = useTranslation();
  return (
    <Stack>
      <PageCard title={t('orders.adminOverride.title')}>
        <Text c="dimmed">{t('orders.availableAfterSave')}</Text>
      </PageCard>
      <PaymentsPreview />
      <ShippingPreview />
      <PageCard title={t('returns.title')}>
        <Stack align="flex-start">
          <Button disabled>{t('returns.initiate')}</Button>
          <Text c="dimmed">{t('returns.empty')}</Text>
        </Stack>
      </PageCard>
    </Stack>
  );
}

function ShippingPreview() {
  const { t } = useTranslation();
  return (
    <PageCard
      title={t('shipping.title')}
      end={
        <Anchor component={Link} to="/settings/couriers" size="sm">
          {t('shipping.manageCouriers')}
        </Anchor>
      }
    >
      <Stack gap="sm">
        <Select disabled label={t('shipping.courier')} placeholder={t('shipping.selectCourier')} data={[]} />
        <AmountToCollect />
        <Button disabled>{t('shipping.bookShipment')}</Button>
        <Text c="dimmed">{t('shipping.noShipments')}</Text>
      </Stack>
    </PageCard>
  );
}

function AmountToCollect() {
  const { t } = useTranslation();
  const { total, paid } = usePrice();
  return (
    <TextInput
      disabled
      label={t('shipping.codAmount')}
      description={t('shipping.codHint')}
      value={formatDueTrimmed(total, paid)}
    />
  );
}
