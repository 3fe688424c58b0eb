import { Grid, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../../common/office/PageCard';
import { walletQueries } from '../../../../api/staff/wallet';
import { MyWithdrawals } from './MyWithdrawals';
import { TransactionTable } from './TransactionTable';
import { WalletSettings } from './WalletSettings';
import { WalletSummaryCard } from './WalletSummaryCard';
import { WithdrawalQueue } from './WithdrawalQueue';

/** The user's balance, transactions and withdrawals. Managers also decide the requests of others here. */
export function MyWalletPanel() {
  const { t } = useTranslation();
  const wallet = useQuery(walletQueries.mine());
  const transactions = useQuery(walletQueries.transactions());
  return (
    <Loaded query={wallet}>
      {(summary) => (
        <Stack>
          <WalletSummaryCard wallet={summary} />
          <Grid>
            <Grid.Col span={{ base: 12, md: 7 }}>
              <PageCard title={t('wallet.transactions')}>
                <Loaded query={transactions}>{({ results }) => <TransactionTable rows={results} />}</Loaded>
              </PageCard>
            </Grid.Col>
            <Grid.Col span={{ base: 12, md: 5 }}>
              <MyWithdrawals />
            </Grid.Col>
          </Grid>
          {summary.can_manage && (
            <>
              <WithdrawalQueue />
              <WalletSettings wallet={summary} />
            </>
          )}
        </Stack>
      )}
    </Loaded>
  );
}
