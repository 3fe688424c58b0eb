import { Card, Group, Loader, Stack, Text, Title } from '@mantine/core';
import { useQueries, useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { type Party, partyQueries } from '../../api/parties';
import { openBalancesQuery } from '../../api/sales/openBalances';
import { useTranslation } from '../../frame/useTranslation';
import { MoneyText } from '../../shared/MoneyText';
import { NamedButton } from '../../shared/NamedButton';
import { PartyAvatar } from '../../shared/parties/PartyAvatar';
import classes from './settlements.module.css';

/**
 * After the first search, only the wallets with an open balance are refetched, so that no button has to wait for all.
 */
function useOpenBalances(parties: readonly Party[] | undefined) {
  const search = useQuery(openBalancesQuery(parties));
  const balances = search.data?.found ?? [];
  const wallets = useQueries({ queries: balances.map(({ id }) => partyQueries.wallet(id)) });
  const open = balances
    .map((party, index) => ({
      ...party,
      owner_personal: wallets[index]?.data?.owner_personal ?? party.owner_personal,
    }))
    .filter(({ owner_personal }) => Number(owner_personal) !== 0);
  return { search, open };
}

/** The parties with personal expenses that the company has paid and that aren't settled yet. */
export function OpenBalances({ onSettle }: { onSettle(partyId: number): void }) {
  const { t } = useTranslation();
  const parties = useQuery(partyQueries.list());
  const { search, open } = useOpenBalances(parties.data?.results.filter(({ active }) => active));
  const error = parties.error ?? search.error ?? search.data?.failure;
  const isSearching = parties.isPending || search.isFetching;
  if (!isSearching && !error && open.length === 0) return null;
  return (
    <Stack gap="sm" component="section" aria-label={t('settlement.balances.title')}>
      <Group gap="sm">
        <Title order={2} size="h3">
          {t('settlement.balances.title')}
        </Title>
        {isSearching && !error && <Loader size="xs" role="status" aria-label={t('common.loading')} />}
      </Group>
      <FailureAlert error={error} onRetry={() => (parties.error ? parties.refetch() : search.refetch())} />
      {open.length > 0 && (
        <>
          <Text c="dimmed">{t('settlement.balances.note')}</Text>
          <div className={classes.balances}>
            {open.map(({ id, name, owner_personal }) => (
              <Card key={id} padding="md">
                <Group gap="sm" wrap="nowrap">
                  <PartyAvatar name={name} color="red" />
                  <Text fw={600} flex={1} miw={0} dir="auto" style={{ overflowWrap: 'anywhere' }}>
                    {name}
                  </Text>
                  <NamedButton onClick={() => onSettle(id)} about={name}>
                    {t('settlement.balances.settleNow')}
                  </NamedButton>
                </Group>
                <div className={classes.owed}>
                  {/* Without the minus, as either side may owe the amount. The red colour is enough. */}
                  <MoneyText value={owner_personal.replace('-', '')} suffix="BDT" />
                </div>
              </Card>
            ))}
          </div>
        </>
      )}
    </Stack>
  );
}
