import { Button, Card, Group, Stack } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import { useQuery } from '@tanstack/react-query';
import { Link, useParams } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageHead } from '../../../common/office/PageHead';
import { useLatestSearchParams } from '../../../common/office/useLatestSearchParams';
import { reportQueries } from '../../api/books/reports';
import type { DateRange } from '../../api/company';
import { useTranslation } from '../../frame/useTranslation';
import { RangeField } from '../../shared/figures/RangeField';
import { reportPaths } from '../../shared/figures/reportPaths';
import { LedgerView } from './LedgerView';

const rangeInAddress = (range: DateRange) =>
  new URLSearchParams(Object.entries(range).filter(([, day]) => day));

/** All postings to one account. The account and the dates are in the URL. */
export default function GeneralLedgerPage() {
  const { t } = useTranslation();
  const accountId = Number(useParams().accountId);
  const [address, setAddress] = useLatestSearchParams();
  const date_from = address.get('date_from') || undefined;
  const date_to = address.get('date_to') || undefined;
  const ledger = useQuery(reportQueries.generalLedger(accountId, { date_from, date_to }));
  const { data, error, refetch } = ledger;
  return (
    <Stack>
      <PageHead
        title={t('reports.generalLedger.title')}
        note={
          data ? (
            <bdi>{`${data.account_code} — ${data.account_name}`}</bdi>
          ) : (
            t('reports.generalLedger.loading')
          )
        }
      >
        <Button
          component={Link}
          to={reportPaths.report('trial_balance', { date_from, date_to })}
          variant="subtle"
          leftSection={<IconArrowLeft size={16} stroke={1.6} className="erp-arrow" />}
        >
          {t('common.actions.back')}
        </Button>
      </PageHead>
      <Group>
        <RangeField range={{ date_from, date_to }} onChange={(range) => setAddress(rangeInAddress(range))} />
      </Group>
      {error && !data ? (
        <Card>
          <FailureAlert title={t('reports.generalLedger.error')} error={error} onRetry={() => refetch()} />
        </Card>
      ) : (
        <Loaded query={ledger}>
          {(report) => <LedgerView report={report} date_from={date_from} date_to={date_to} />}
        </Loaded>
      )}
    </Stack>
  );
}
