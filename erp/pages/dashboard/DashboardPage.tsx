import { Alert, Button, Card, Group, Stack } from '@mantine/core';
import IconBuildingBank from '@tabler/icons-react/icons/IconBuildingBank';
import IconUsers from '@tabler/icons-react/icons/IconUsers';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { Link } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { ApiError } from '../../../common/office/calls/ApiError';
import { PageHead } from '../../../common/office/PageHead';
import { useToday } from '../../../common/values/useToday';
import { reportQueries } from '../../api/books/reports';
import { partyQueries } from '../../api/parties';
import { assetQueries } from '../../api/treasury/assets';
import { useTranslation } from '../../frame/useTranslation';
import { CashAndNet } from '../../shared/figures/CashAndNet';
import { DueAndOverdue } from '../../shared/figures/DueAndOverdue';
import { FiguresLoader } from '../../shared/figures/FiguresLoader';
import { KpiCard, KpiRow } from '../../shared/figures/KpiCard';
import { MoneyText } from '../../shared/MoneyText';
import { StatusBadge } from '../../shared/StatusBadge';

/** The company's key figures. Users without access to all of them only see some. */
export default function DashboardPage() {
  const { t } = useTranslation();
  const today = useToday();
  // After midnight, yesterday's figures are shown with their date until the new ones are loaded.
  const cfo = useQuery({ ...reportQueries.cfoDashboard(today), placeholderData: keepPreviousData });
  const assets = useQuery({ ...assetQueries.total(today), placeholderData: keepPreviousData });
  const parties = useQuery(partyQueries.list());
  const isLimited = cfo.error instanceof ApiError && cfo.error.status === 403;
  const isLoading = cfo.isPending || assets.isPending;
  const inTheRed = parties.data?.red_badge_party_ids.length;

  return (
    <Stack>
      <PageHead title={t('dashboard.title')} note={t('dashboard.description')} />
      {isLimited ? (
        <Alert color="brand" title={t('dashboard.errors.limitedViewTitle')}>
          {t('dashboard.errors.limitedViewDescription')}
        </Alert>
      ) : (
        <FailureAlert
          title={t('dashboard.errors.cfoLoadFailed')}
          error={cfo.error}
          onRetry={() => cfo.refetch()}
        />
      )}
      <FailureAlert
        title={t('dashboard.errors.totalAssetsUnavailable')}
        error={assets.error}
        onRetry={() => assets.refetch()}
      />
      <FailureAlert error={parties.error} onRetry={() => parties.refetch()} />
      {isLoading && <FiguresLoader />}
      {!isLoading && !cfo.data && !assets.data && (
        <Card>
          <Group>
            <Button component={Link} to="/entries/new" variant="filled">
              {t('dashboard.createNewEntry')}
            </Button>
            {Boolean(inTheRed) && (
              <Button component={Link} to="/parties">
                {t('dashboard.viewPartyWallets', { count: inTheRed })}
              </Button>
            )}
          </Group>
        </Card>
      )}
      {!isLoading && (cfo.data || assets.data || parties.data) && (
        <KpiRow>
          {assets.data && (
            <KpiCard
              label={t('dashboard.summary.totalAssets')}
              hint={t('dashboard.summary.totalAssetsHint', { asOf: assets.data.as_of })}
              value={<MoneyText value={assets.data.total_assets} suffix="BDT" />}
              to="/assets"
              icon={<IconBuildingBank size={18} stroke={1.6} />}
              iconColor="brand"
            />
          )}
          {cfo.data && <CashAndNet dashboard={cfo.data} page="dashboard" />}
          {inTheRed !== undefined && <PartiesInTheRed count={inTheRed} />}
        </KpiRow>
      )}
      {!isLoading && cfo.data && <DueAndOverdue dashboard={cfo.data} page="dashboard" />}
    </Stack>
  );
}

function PartiesInTheRed({ count }: { count: number }) {
  const { t } = useTranslation();
  return (
    <KpiCard
      label={t('dashboard.summary.partiesWithNegativeBalance')}
      hint={t('dashboard.summary.partiesHint')}
      value={count}
      badge={
        count > 0 ? (
          <StatusBadge status="warning" label={t('dashboard.summary.needsAttention')} />
        ) : (
          <StatusBadge status="active" label={t('dashboard.summary.allClear')} />
        )
      }
      to={count > 0 ? '/parties' : undefined}
      icon={<IconUsers size={18} stroke={1.6} />}
      iconColor={count > 0 ? 'orange' : 'gray'}
    />
  );
}
