import { Badge } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../common/office/Ltr';
import { formatMoment } from '../../../common/office/values/dates';
import { automationQueries, automationRunStatusColor } from '../../api/inbox/automation';
import { OpenableList, type OpenRow } from '../../shared/table/OpenableList';

export function Runs(open: OpenRow) {
  const { t } = useTranslation();
  return (
    <OpenableList
      {...open}
      title={t('automation.runs')}
      query={useQuery(automationQueries.runs())}
      openText={t('automation.openSteps')}
      minWidth={560}
      maxHeight={480}
      empty={t('automation.emptyRuns')}
      columns={[
        { head: t('automation.runId'), phone: [1, 'start', 'named'], cell: ({ id }) => <Ltr>{id}</Ltr> },
        {
          head: t('automation.orderId'),
          phone: [2, 'start', 'named'],
          cell: ({ order_id }) => <Ltr>{order_id ?? '—'}</Ltr>,
        },
        {
          head: t('automation.status'),
          phone: [1, 'end'],
          cell: ({ status }) => <Badge color={automationRunStatusColor(status)}>{status}</Badge>,
        },
        {
          head: t('automation.enrolledAt'),
          phone: [3, 'start'],
          cell: ({ enrolled_at }) => <Ltr>{formatMoment(enrolled_at)}</Ltr>,
        },
      ]}
    />
  );
}
