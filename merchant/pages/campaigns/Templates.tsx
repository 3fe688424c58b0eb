import { Badge, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { DataTable } from '../../../common/office/table/DataTable';
import { colorsOf } from '../../../common/office/values/colors';
import { campaignQueries } from '../../api/inbox/campaigns';

const approvalColor = colorsOf({ approved: 'teal', pending: 'yellow', rejected: 'red' });

export function Templates() {
  const { t } = useTranslation();
  const templates = useQuery(campaignQueries.templates());
  return (
    <PageCard title={t('campaigns.templates')}>
      <Loaded query={templates}>
        {(rows) => (
          <DataTable
            minWidth={580}
            rows={rows}
            empty={t('campaigns.emptyTemplates')}
            columns={[
              { head: t('campaigns.code'), phone: [1, 'start'], cell: ({ code }) => <b dir="ltr">{code}</b> },
              { head: t('campaigns.category'), phone: [3, 'start'], cell: ({ category }) => category },
              { head: t('campaigns.language'), phone: [3, 'end'], cell: ({ language }) => language },
              {
                head: t('campaigns.approval'),
                phone: [1, 'end'],
                cell: ({ approval_status }) => (
                  <Badge miw="max-content" color={approvalColor(approval_status)}>
                    {approval_status}
                  </Badge>
                ),
              },
              {
                head: t('campaigns.body'),
                phone: [2, 'start'],
                cell: ({ body }) => (
                  <Text inherit dir="auto" lineClamp={2} title={body}>
                    {body}
                  </Text>
                ),
              },
            ]}
          />
        )}
      </Loaded>
    </PageCard>
  );
}
