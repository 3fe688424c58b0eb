import { Alert, Button, Group, Stack, Tooltip } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Link, useParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { type TreasuryLoan, treasuryQueries } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { ScopeNote } from '../../../shared/ScopeNote';
import { StatusBadge } from '../../../shared/StatusBadge';
import { AccrualHistory } from './AccrualHistory';
import { LoanActions } from './LoanActions';
import { LoanFacts } from './LoanFacts';

export default function LoanDetailPage() {
  const { t } = useTranslation();
  const id = Number(useParams().loanId);
  if (Number.isFinite(id)) return <LoanById key={id} id={id} />;
  return (
    <Alert color="red" title={t('treasury.detail.invalidLoanId')}>
      {t('treasury.detail.invalidLoanDescription')}
    </Alert>
  );
}

/** One loan with its terms, its balance and its monthly interest. */
function LoanById({ id }: { id: number }) {
  const { t } = useTranslation();
  const loan = useQuery(treasuryQueries.loan(id));
  const title = t('treasury.detail.title');
  return (
    <Stack className="erp-page">
      <PageHead
        title={<bdi>{loan.data?.name ?? title}</bdi>}
        note={loan.data && `${title} · ${t(`treasury.direction.${loan.data.direction}`)}`}
      >
        <Button component={Link} to="/treasury" dir="auto">
          {t('treasury.detail.backToLoans')}
        </Button>
      </PageHead>
      <Loaded query={loan} failedTitle={t('treasury.detail.errorTitle')}>
        {(loaded) => <Loan loan={loaded} />}
      </Loaded>
    </Stack>
  );
}

function Loan({ loan }: { loan: TreasuryLoan }) {
  const { t } = useTranslation();
  const direction = t(`treasury.direction.${loan.direction}`);
  return (
    <Stack>
      <ScopeNote title={t('treasury.detail.registerOnlyAlert')} color="blue">
        {t('treasury.detail.registerOnlyAlertDescription', { caveat: t('treasury.outstandingCaveat') })}
      </ScopeNote>
      <PageCard
        title={t('treasury.detail.title')}
        end={
          <>
            <StatusBadge status="info" label={direction} />
            <Tooltip
              label={t(`treasury.detail.${loan.status === 'closed' ? 'closedStatusNote' : 'closeApiNote'}`)}
            >
              <span>
                <StatusBadge status={loan.status} label={t(`common.option.${loan.status}`)} />
              </span>
            </Tooltip>
          </>
        }
      >
        <LoanFacts loan={loan} />
        <Group mt="lg" gap="sm">
          <LoanActions loan={loan} />
        </Group>
      </PageCard>
      <AccrualHistory accruals={loan.accruals ?? []} />
    </Stack>
  );
}
