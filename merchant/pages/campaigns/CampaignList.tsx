import { Badge, Button, Group, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { campaignQueries } from '../../api/automation';
import { LongTable } from '../../shared/table/LongTable';

export function CampaignList({ openId, onOpen }: { openId: number | null; onOpen: (id: number) => void }) {
  const { t } = useTranslation();
  const campaigns = useQuery(campaignQueries.list());
  return (
    <PageCard title={t('campaigns.list')}>
      <Text size="sm" c="dimmed" mb="sm">
        {t('campaigns.listHint')}
      </Text>
      <Loaded query={campaigns}>
        {(rows) => (
          <LongTable
            minWidth={680}
            maxHeight={560}
            rows={rows}
            emptyText={t('campaigns.emptyCampaigns')}
            columns={[
              {
                head: t('campaigns.code'),
                cell: ({ code, is_system }) => (
                  <Group gap={8}>
                    <b dir="ltr">{code}</b>
                    {is_system && <Badge color="violet">{t('campaigns.system')}</Badge>}
                  </Group>
                ),
              },
              { head: t('campaigns.name'), cell: ({ name_bn }) => <bdi lang="bn">{name_bn}</bdi> },
              { head: t('campaigns.channel'), cell: ({ channel }) => channel },
              { head: t('campaigns.status'), cell: ({ status }) => status },
              {
                head: t('campaigns.costTotal'),
                end: true,
                cell: ({ cost_total }) => (
                  <b>
                    <Ltr>{cost_total}</Ltr>
                  </b>
                ),
              },
              {
                head: '',
                end: true,
                cell: ({ id }) => (
                  <Button
                    size="compact-sm"
                    variant={id === openId ? 'light' : 'default'}
                    onClick={() => onOpen(id)}
                  >
                    {t('campaigns.openLedger')}
                  </Button>
                ),
              },
            ]}
          />
        )}
      </Loaded>
    </PageCard>
  );
}
