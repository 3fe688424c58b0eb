import { Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { shipmentQueries } from '../../../api/orders/shipments';
import { settlementQueries } from '../../../api/settings/settlements';
import { SettlementTable } from './SettlementTable';
import { UploadForm } from './UploadForm';

/** Compares the couriers' statements of collected cash with the shipments. */
export default function CodSettlementsPage() {
  const { t } = useTranslation();
  const couriers = useQuery(shipmentQueries.couriers());
  const batches = useQuery(settlementQueries.list());
  return (
    <Stack className="crm-page">
      <PageHead title={t('settlements.title')} note={t('settlements.subtitle')} />
      <PageCard title={t('settlements.upload')}>
        <Text size="sm" c="dimmed" mb="sm">
          {t('settlements.uploadHint')}
        </Text>
        <Loaded query={couriers}>{(all) => <UploadForm couriers={all} />}</Loaded>
      </PageCard>
      <PageCard title={t('settlements.batches')}>
        <Loaded query={batches}>{(all) => <SettlementTable batches={all} />}</Loaded>
      </PageCard>
    </Stack>
  );
}
