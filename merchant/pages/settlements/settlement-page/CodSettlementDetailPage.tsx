import { Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useParams } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { ChangeButton } from '../../../../common/office/calls/ChangeButton';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageHead } from '../../../../common/office/PageHead';
import { settlementChanges, settlementQueries } from '../../../api/settings/settlements';
import { SettlementView } from './SettlementView';

export default function CodSettlementDetailPage() {
  const { t } = useTranslation();
  const id = Number(useParams().id);
  return id > 0 && Number.isFinite(id) ? (
    <SettlementPage key={id} id={id} />
  ) : (
    <FailureAlert error={t('settlements.notFound')} />
  );
}

function SettlementPage({ id }: { id: number }) {
  const { t } = useTranslation();
  const batch = useQuery(settlementQueries.detail(id));
  const match = useChange(settlementChanges.match);
  return (
    <Stack className="crm-page">
      <PageHead
        back={{ to: '/settlements', name: t('settlements.title') }}
        title={<bdi>{batch.data?.batch_ref ?? t('settlements.detail')}</bdi>}
      >
        <ChangeButton variant="filled" change={match} input={id}>
          {t('settlements.runMatch')}
        </ChangeButton>
      </PageHead>
      <Loaded query={batch}>{(loaded) => <SettlementView batch={loaded} />}</Loaded>
    </Stack>
  );
}
