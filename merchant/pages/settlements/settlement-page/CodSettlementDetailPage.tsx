import { Button, Group, Stack, Title } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link, useParams } from 'react-router';
import { FailureAlert } from '../../../../common/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { settlementQueries } from '../../../api/settings/backOffice';
import { RunMatchButton } from '../shared/RunMatchButton';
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
  return (
    <Stack className="crm-page">
      <Group justify="space-between" align="flex-end">
        <div>
          <Button
            component={Link}
            to="/settlements"
            variant="subtle"
            color="gray"
            size="compact-sm"
            leftSection={<IconArrowLeft size={16} stroke={1.6} className="crm-arrow" />}
          >
            {t('settlements.title')}
          </Button>
          <Title order={1}>
            <bdi>{batch.data?.batch_ref ?? t('settlements.detail')}</bdi>
          </Title>
        </div>
        <div>
          <RunMatchButton id={id} variant="filled" />
        </div>
      </Group>
      <Loaded query={batch}>{(loaded) => <SettlementView batch={loaded} />}</Loaded>
    </Stack>
  );
}
