import { Badge, Group } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { campaignQueries } from '../../api/inbox/campaigns';
import { ExactFigure } from '../../shared/catalogue/ExactFigure';
import { OpenableList, type OpenRow } from '../../shared/table/OpenableList';

export function CampaignList(open: OpenRow) {
  const { t } = useTranslation();
  return (
    <OpenableList
      {...open}
      title={t('campaigns.list')}
      hint={t('campaigns.listHint')}
      query={useQuery(campaignQueries.list())}
      openText={t('campaigns.openLedger')}
      minWidth={580}
      maxHeight={560}
      empty={t('campaigns.emptyCampaigns')}
      columns={[
        {
          head: t('campaigns.code'),
          phone: [1, 'start'],
          cell: ({ code, is_system }) => (
            <Group gap={8}>
              <b dir="ltr">{code}</b>
              {is_system && <Badge color="violet">{t('campaigns.system')}</Badge>}
            </Group>
          ),
        },
        {
          head: t('campaigns.name'),
          phone: [2, 'start'],
          cell: ({ name_bn }) => <bdi lang="bn">{name_bn}</bdi>,
        },
        { head: t('campaigns.channel'), phone: [3, 'start'], cell: ({ channel }) => channel },
        { head: t('campaigns.status'), phone: [3, 'next'], cell: ({ status }) => status },
        {
          head: t('campaigns.costTotal'),
          phone: [1, 'end'],
          end: true,
          cell: ({ cost_total }) => (
            <b>
              <ExactFigure value={cost_total} strong />
            </b>
          ),
        },
      ]}
    />
  );
}
