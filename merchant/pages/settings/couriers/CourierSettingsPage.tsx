import { Anchor, Checkbox, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { type CourierConnection, shipmentQueries } from '../../../api/orders/shipments';
import { OneTimeSecrets } from '../shared/OneTimeSecrets';
import { useOutcome } from '../shared/Outcome';
import { ConnectCourierForm } from './ConnectCourierForm';
import { CourierTable } from './CourierTable';

/** Connections to couriers, and the webhook URLs for their reports. */
export default function CourierSettingsPage() {
  const { t } = useTranslation();
  const [withInactive, inactive] = useDisclosure();
  const outcome = useOutcome();
  const [revealed, setRevealed] = useState<CourierConnection | null>(null);
  const adapters = useQuery(shipmentQueries.adapters());
  const couriers = useQuery(shipmentQueries.couriers(withInactive));

  function connected(connection: CourierConnection) {
    outcome.succeed(t('couriers.connectedOk'));
    setRevealed(connection);
  }
  /** Only a new secret replaces the shown one; after other changes, it stays visible. */
  function updated(connection: CourierConnection) {
    if (connection.webhook_hmac_secret) setRevealed(connection);
  }

  return (
    <Stack className="crm-page">
      <PageHead title={t('couriers.title')} note={t('couriers.subtitle')} />
      {outcome.alert}
      <OneTimeSecrets
        title={t('couriers.webhookRevealTitle')}
        hint={t(revealed?.webhook_hmac_secret ? 'couriers.webhookRevealHint' : 'couriers.secretLost')}
        values={[
          { label: t('couriers.webhookUrl'), value: revealed?.webhook_url },
          { label: t('couriers.webhookHmac'), value: revealed?.webhook_hmac_secret },
        ]}
      />
      <PageCard title={t('couriers.connectTitle')}>
        <Loaded query={adapters}>
          {(all) => <ConnectCourierForm adapters={all} outcome={outcome.inForm} onConnected={connected} />}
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
              onUpdated={updated}
            />
          )}
        </Loaded>
        {outcome.rowFailure}
      </PageCard>
      <Anchor component={Link} to="/orders">
        {t('couriers.backToOrders')}
      </Anchor>
    </Stack>
  );
}
