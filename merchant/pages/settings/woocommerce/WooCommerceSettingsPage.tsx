import { Alert, Anchor, Checkbox, Group, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { type StoreConnection, storeQueries } from '../../../api/settings/storeConnections';
import { OneTimeSecrets } from '../shared/OneTimeSecrets';
import { useOutcome } from '../shared/Outcome';
import { ConnectStoreForm } from './ConnectStoreForm';
import { StoreTable } from './StoreTable';

/** Connections to the company's web stores, from which orders are imported. */
export default function WooCommerceSettingsPage() {
  const { t } = useTranslation();
  const [withInactive, inactive] = useDisclosure();
  const outcome = useOutcome();
  const [revealed, setRevealed] = useState<StoreConnection | null>(null);
  /** Status if a store didn't accept its new secret, and still signs with the old one. */
  const [syncWarning, setSyncWarning] = useState<string | null>(null);
  const stores = useQuery(storeQueries.connections(withInactive));

  function connected(store: StoreConnection) {
    outcome.succeed(t('woo.connectedOk'));
    setRevealed(store);
  }

  function updated(store: StoreConnection) {
    if (store.webhook_secret) setRevealed(store);
    const { webhook_sync: sync } = store;
    setSyncWarning(sync && sync !== 'ok' ? sync : null);
  }

  function removed() {
    setRevealed(null);
    setSyncWarning(null);
  }

  return (
    <Stack className="crm-page">
      <PageHead title={t('woo.title')} note={t('woo.subtitle')} />
      {outcome.alert}
      <OneTimeSecrets
        title={t('woo.webhookRevealTitle')}
        hint={t(revealed?.webhook_secret ? 'woo.webhookRevealHint' : 'woo.secretLost')}
        values={[
          { label: t('woo.webhookToken'), value: revealed?.webhook_token },
          { label: t('woo.webhookUrl'), value: revealed?.webhook_url },
          { label: t('woo.webhookSecret'), value: revealed?.webhook_secret },
        ]}
      />
      {syncWarning && (
        <Alert color="orange" title={t('woo.webhookSyncWarnTitle')}>
          {t('woo.webhookSyncWarn', { status: syncWarning })}
        </Alert>
      )}
      <PageCard title={t('woo.connectTitle')}>
        <ConnectStoreForm outcome={outcome.inForm} onConnected={connected} />
      </PageCard>
      <PageCard
        title={t('woo.connectedTitle')}
        end={<Checkbox label={t('woo.includeInactive')} checked={withInactive} onChange={inactive.toggle} />}
      >
        <Loaded query={stores}>
          {(all) => <StoreTable stores={all} outcome={outcome} onUpdated={updated} onRemoved={removed} />}
        </Loaded>
        {outcome.rowFailure}
      </PageCard>
      <Group gap="xs">
        <Anchor component={Link} to="/settings/import-errors">
          {t('woo.viewImportErrors')}
        </Anchor>
        ·
        <Anchor component={Link} to="/products">
          {t('woo.fixSkuMapping')}
        </Anchor>
      </Group>
    </Stack>
  );
}
