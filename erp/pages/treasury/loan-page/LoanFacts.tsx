import { Anchor, Tooltip } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import type { CSSProperties, ReactNode } from 'react';
import { Link } from 'react-router';
import { partyQueries } from '../../../api/parties';
import type { TreasuryLoan } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { formatRateAsPercent } from '../../../shared/amounts';
import { MoneyText } from '../../../shared/MoneyText';
import classes from './LoanFacts.module.css';

const Fact = ({ label, children }: { label: ReactNode; children: ReactNode }) => (
  <div>
    <dt>{label}</dt>
    <dd>{children}</dd>
  </div>
);

const Day = ({ children }: { children: string | null }) => (
  <bdi dir="ltr" style={{ whiteSpace: 'nowrap' }}>
    {children ?? '—'}
  </bdi>
);

/** A loan's terms and remaining balance. */
export function LoanFacts({ loan }: { loan: TreasuryLoan }) {
  const { t } = useTranslation();
  const { counterparty_party_id: partyId, outstanding_principal: outstanding } = loan;
  const party = useQuery(partyQueries.detail(partyId)).data;
  const share = (100 * Number(outstanding)) / Number(loan.principal) || 0;
  return (
    <dl className={classes.facts}>
      <Fact label={t('common.field.party')}>
        <Anchor component={Link} to={`/parties/${partyId}`} inherit dir="auto">
          {party?.name ?? `#${partyId}`}
        </Anchor>
      </Fact>
      <Fact label={t('common.field.principal')}>
        <MoneyText value={loan.principal} />
      </Fact>
      <Fact
        label={
          <Tooltip label={t('treasury.outstandingCaveat')} multiline maw={280}>
            <span>{t('treasury.detail.labels.outstanding')}</span>
          </Tooltip>
        }
      >
        <span className={classes.main}>
          <MoneyText value={outstanding} />
        </span>
        <span className={classes.share} style={{ '--left': `${share}%` } as CSSProperties} aria-hidden />
      </Fact>
      <Fact label={t('treasury.detail.labels.annualInterestRate')}>
        <bdi dir="ltr">{formatRateAsPercent(loan.annual_interest_rate)}</bdi>
      </Fact>
      <div className={classes.line} />
      <Fact label={t('common.field.date')}>
        <Day>{loan.start_on}</Day>
      </Fact>
      <Fact label={t('treasury.detail.labels.maturityDate')}>
        <Day>{loan.maturity_on}</Day>
      </Fact>
      <Fact label={t('treasury.detail.labels.currency')}>{loan.currency_code}</Fact>
      {loan.note && (
        <Fact label={t('common.field.note')}>
          <bdi>{loan.note}</bdi>
        </Fact>
      )}
    </dl>
  );
}
