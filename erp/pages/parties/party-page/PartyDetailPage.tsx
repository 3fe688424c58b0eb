import { Alert, Stack } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import type { DateRange } from '../../../api/company';
import { type Party, partyQueries } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { Activity } from './Activity';
import { BankAccounts } from './BankAccounts';
import { History } from './History';
import { PartyHead } from './PartyHead';
import { Payouts } from './Payouts';
import { Profile } from './Profile';
import classes from './party.module.css';
import { Wallet } from './Wallet';

export default function PartyDetailPage() {
  const { t } = useTranslation();
  const id = Number(useParams().partyId);
  if (!Number.isFinite(id)) {
    return (
      <Alert color="red" icon={<IconAlertCircle size={20} stroke={1.6} />}>
        {t('party.invalidParty')}
      </Alert>
    );
  }
  return <PartyPage key={id} id={id} />;
}

function PartyPage({ id }: { id: number }) {
  const party = useQuery(partyQueries.detail(id));
  return (
    <Stack className="erp-page">
      <PartyHead id={id} party={party.data} />
      <Loaded query={party}>{(loaded) => <Cards party={loaded} />}</Loaded>
    </Stack>
  );
}

function Cards({ party }: { party: Party }) {
  const { t } = useTranslation();
  const [range, setRange] = useState<DateRange>({});
  return (
    <Stack>
      {!party.active && (
        <Alert color="orange" title={t('party.detail.archivedWarningTitle')}>
          {t('party.detail.archivedWarningDescription')}
        </Alert>
      )}
      <div className={classes.halves}>
        <Profile party={party} />
        <Wallet id={party.id} />
      </div>
      <Activity id={party.id} range={range} />
      {party.roles.some((role) => role === 'vendor' || role === 'employee') && (
        <>
          <BankAccounts party={party} />
          <Payouts party={party} />
        </>
      )}
      <History id={party.id} range={range} onRange={setRange} />
    </Stack>
  );
}
