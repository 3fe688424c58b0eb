import { Anchor, Checkbox, Stack, Text, Title } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { type CourierConnection, shipmentQueries } from '../../../api/orders/shipments';
import { OnceShown } from '../shared/OnceShown';
import { useOutcome } from '../shared/Outcome';
import { ConnectCourierForm } from './ConnectCourierForm';
import { CourierTable } from './CourierTable';

/** The company's accounts with couriers, and where these report to. */
export default function CourierSettingsPage() {
  const { t } = useTranslation();
  const [withInactive, inactive] = useDisclosure();
  const outcome = useOutcome();
  const [revealed, setRevealed] = useState<CourierConnection | null>(null);
  const adapters = useQuery(shipmentQueries.adapters());
  const couriers = useQuery(shipmentQueries.couriers(withInactive));

  /** A new secret takes the place of the last one; other changes leave it in sight. */
  function reveal(connection: CourierConnection, isNew: boolean) {
    if (isNew || connection.webhook_hmac_secret) setRevealed(connection);
  }

  return (
    <Stack className="crm-page">
      <div>
        <Title order={1}>{t('couriers.title')}</Title>
        <Text c="dimmed">{t('couriers.subtitle')}</Text>
      </div>
      {outcome.alert}
      <OnceShown
        title={t('couriers.webhookRevealTitle')}
        hint={t('couriers.webhookRevealHint')}
        values={[
          { label: t('couriers.webhookUrl'), value: revealed?.webhook_url },
          { label: t('couriers.webhookHmac'), value: revealed?.webhook_hmac_secret },
        ]}
      />
      <PageCard title={t('couriers.connectTitle')}>
        <Loaded query={adapters}>
          {(all) => <ConnectCourierForm adapters={all} outcome={outcome} onConnected={reveal} />}
        </Loaded>
      </PageCard>
      <PageCard
        title={t('couriers.connectedTitle')}
        end={
          <Checkbox label={t('couriers.includeInactive')} checked={withInactive} onChange={inactive.toggle} />
        }
      >
        <Loaded query={couriers}>
          {(all) => (
            <CourierTable
              couriers={all}
              adapters={adapters.data ?? []}
              withInactive={withInactive}
              outcome={outcome}
              onUpdated={reveal}
            />
          )}
        </Loaded>
      </PageCard>
      <Anchor component={Link} to="/orders">
        {t('couriers.backToOrders')}
      </Anchor>
    </Stack>
  );
}
