import { Alert, Button, Stack, Text, TextInput } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { DataTable } from '../../../../common/office/table/DataTable';
import { type BookingRateReport, followUpQueries } from '../../../api/inbox/followUps';
import { ApplyForm } from '../../../shared/analytics/ApplyForm';
import { NO_RANGE, useAppliedFields } from '../../../shared/analytics/useAppliedFields';

/** How many of the customers who were called back have ordered. */
export default function FollowUpBookingRatePage() {
  const { t } = useTranslation();
  const range = useAppliedFields(NO_RANGE);
  const report = useQuery({
    ...followUpQueries.bookingRate(range.applied),
    placeholderData: keepPreviousData,
  });
  return (
    <Stack className="crm-page">
      <PageHead title={t('ana15.title')} note={t('ana15.subtitle')}>
        <Button component={Link} to="/follow-ups">
          {t('ana15.backFollowups')}
        </Button>
      </PageHead>
      <PageCard>
        <Stack>
          <ApplyForm fields={range} button={t('ana15.apply')}>
            <TextInput
              dir="ltr"
              label={t('ana15.from')}
              aria-describedby="date-hint"
              value={range.typed.from}
              onChange={(event) => range.set({ from: event.currentTarget.value })}
            />
            <TextInput
              dir="ltr"
              label={t('ana15.to')}
              aria-describedby="date-hint"
              value={range.typed.to}
              onChange={(event) => range.set({ to: event.currentTarget.value })}
            />
          </ApplyForm>
          <Text size="xs" c="dimmed" mt={-8} id="date-hint">
            {t('ana15.dateHint')}
          </Text>
          <Loaded query={report}>{(answer) => <Report report={answer} />}</Loaded>
        </Stack>
      </PageCard>
    </Stack>
  );
}

function Report({ report }: { report: BookingRateReport }) {
  const { t } = useTranslation();
  const { order_created: booked, completed_total: total } = report;
  return (
    <Stack>
      <Alert role="status" color="teal" title={report.report}>
        <Text fz={28} fw={600} lh={1.35}>
          {t('ana15.rate', { rate: report.booking_rate_pct })}
        </Text>
        {t('ana15.summary', { booked, total })}
      </Alert>
      <DataTable
        minWidth={280}
        rows={Object.entries(report.by_outcome).map(([outcome, count]) => ({ outcome, count }))}
        empty={t('ana15.noOutcomes')}
        columns={[
          { head: t('ana15.outcome'), cell: ({ outcome }) => <bdi>{outcome}</bdi> },
          { head: t('ana15.count'), end: true, cell: ({ count }) => <Ltr>{count}</Ltr> },
        ]}
      />
    </Stack>
  );
}
