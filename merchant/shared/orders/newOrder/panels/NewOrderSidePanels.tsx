import { Anchor, Button, Select, Stack, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Fold } from '../../../../../common/office/Fold';
import { PageCard } from '../../../../../common/office/PageCard';
import { formatDueTrimmed } from '../../../../../common/office/values/amounts';
import { LinkedPaymentsPreview, PaymentsPreview } from './PaymentsPreview';
import { usePrice } from './usePrice';

/** What staff do with an order once it is there. The advance payment alone can be entered before. */
export const NewOrderSidePanels = () => (
  <Stack>
    <PaymentsPreview />
    <AfterSaving />
  </Stack>
);

/** What waits for the order, in the room of one. */
function AfterSaving() {
  const { t } = useTranslation();
  return (
    <PageCard>
      <Text size="sm" c="dimmed" mb="xs">
        {t('orders.availableAfterSave')}
      </Text>
      <Fold title={t('payments.linkedPayments')}>
        <LinkedPaymentsPreview />
      </Fold>
      <Fold title={t('shipping.title')}>
        <ShippingPreview />
      </Fold>
      <Fold title={t('returns.title')}>
        <Stack align="flex-start" gap="sm">
          <Button disabled>{t('returns.initiate')}</Button>
          <Text size="sm" c="dimmed">
            {t('returns.empty')}
          </Text>
        </Stack>
      </Fold>
      {[t('orders.events'), t('orders.adminOverride.title')].map((title) => (
        <Text key={title} size="sm" fw={600} lh="30px" c="dimmed">
          {title}
        </Text>
      ))}
    </PageCard>
  );
}

function ShippingPreview() {
  const { t } = useTranslation();
  return (
    <Stack gap="sm" pb="sm">
      <Select disabled label={t('shipping.courier')} placeholder={t('shipping.selectCourier')} data={[]} />
      <AmountToCollect />
      <Button disabled>{t('shipping.bookShipment')}</Button>
      <Text size="sm" c="dimmed">
        {t('shipping.noShipments')}
      </Text>
      <Anchor component={Link} to="/settings/couriers" size="sm">
        {t('shipping.manageCouriers')}
      </Anchor>
    </Stack>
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
