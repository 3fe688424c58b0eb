import { Badge, Button } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { formatMoment } from '../../../common/office/values/dates';
import { automationQueries, automationRunStatusColor } from '../../api/automation';
import { LongTable } from '../../shared/table/LongTable';

export function Runs({ openId, onOpen }: { openId: number | null; onOpen: (id: number) => void }) {
  const { t } = useTranslation();
  const runs = useQuery(automationQueries.runs());
  return (
    <PageCard title={t('automation.runs')}>
      <Loaded query={runs}>
        {(rows) => (
          <LongTable
            minWidth={560}
            maxHeight={480}
            rows={rows}
            emptyText={t('automation.emptyRuns')}
            columns={[
              { head: t('automation.runId'), cell: ({ id }) => <Ltr>{id}</Ltr> },
              { head: t('automation.orderId'), cell: ({ order_id }) => <Ltr>{order_id ?? '—'}</Ltr> },
              {
                head: t('automation.status'),
                cell: ({ status }) => <Badge color={automationRunStatusColor(status)}>{status}</Badge>,
              },
              {
                head: t('automation.enrolledAt'),
                cell: ({ enrolled_at }) => <Ltr>{formatMoment(enrolled_at)}</Ltr>,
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
                    {t('automation.openSteps')}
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
