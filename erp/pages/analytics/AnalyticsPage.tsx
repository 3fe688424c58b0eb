import { Alert, Card, Group, Stack } from '@mantine/core';
import IconArrowDownLeft from '@tabler/icons-react/icons/IconArrowDownLeft';
import IconArrowUpRight from '@tabler/icons-react/icons/IconArrowUpRight';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { ApiError } from '../../../common/office/calls/ApiError';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageHead } from '../../../common/office/PageHead';
import { useChosenDay } from '../../../common/values/useToday';
import { type CfoDashboard, reportQueries } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { CashAndNet } from '../../shared/figures/CashAndNet';
import { DueAndOverdue } from '../../shared/figures/DueAndOverdue';
import { FiguresLoader } from '../../shared/figures/FiguresLoader';
import { KpiCard, KpiRow } from '../../shared/figures/KpiCard';
import { DayField } from '../../shared/figures/RangeField';
import { MoneyText } from '../../shared/MoneyText';
import { PartySelect } from '../../shared/pickers/PartySelect';
import { PartyDashboardPanel } from './PartyDashboardPanel';

/** The company's key figures on a chosen day, and those of one party. */
export default function AnalyticsPage() {
  const { t } = useTranslation();
  const [asOf, setAsOf] = useChosenDay();
  const [partyId, setPartyId] = useState<number | null>(null);
  return (
    <Stack>
      <PageHead title={t('analytics.title')} note={t('analytics.description')} />
      <Card padding="md">
        <Group className="erp-filters" align="flex-end">
          <DayField label={t('analytics.dateLabel')} isLabelShown value={asOf} onChange={setAsOf} />
          <PartySelect
            isView
            label={t('analytics.partyLabel')}
            placeholder={t('analytics.partyPlaceholder')}
            value={partyId}
            onChange={setPartyId}
          />
        </Group>
      </Card>
      {partyId !== null && <PartyDashboardPanel key={partyId} partyId={partyId} />}
      <CompanyFigures asOf={asOf} />
    </Stack>
  );
}

function CompanyFigures({ asOf }: { asOf: string }) {
  const { t } = useTranslation();
  const query = useQuery({
    ...reportQueries.cfoDashboard(asOf),
    placeholderData: keepPreviousData,
  });
  const { error, refetch } = query;
  if (error instanceof ApiError && error.status === 403) {
    return (
      <Alert color="brand" title={t('analytics.errors.limitedViewTitle')}>
        {t('analytics.errors.limitedViewDescription')}
      </Alert>
    );
  }
  if (error) {
    return (
      <FailureAlert title={t('analytics.errors.cfoLoadFailed')} error={error} onRetry={() => refetch()} />
    );
  }
  return (
    <Loaded query={query} skeleton={<FiguresLoader />}>
      {(dashboard) => (
        <Stack>
          <KpiRow>
            <CashAndNet dashboard={dashboard} page="analytics" />
            <Outstanding dashboard={dashboard} />
          </KpiRow>
          <DueAndOverdue dashboard={dashboard} page="analytics" />
        </Stack>
      )}
    </Loaded>
  );
}

function Outstanding({ dashboard: { ar, ap } }: { dashboard: CfoDashboard }) {
  const { t } = useTranslation();
  return (
    <>
      <KpiCard
        label={t('analytics.summary.arOutstanding')}
        value={<MoneyText value={ar.total} suffix="BDT" />}
        to="/invoices"
        icon={<IconArrowDownLeft size={18} stroke={1.6} />}
        iconColor="blue"
      />
      <KpiCard
        label={t('analytics.summary.apOutstanding')}
        value={<MoneyText value={ap.total} suffix="BDT" />}
        to="/ap?tab=aging"
        icon={<IconArrowUpRight size={18} stroke={1.6} />}
        iconColor="orange"
      />
    </>
  );
}
