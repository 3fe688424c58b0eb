import { Alert, Badge, Button, Text } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { type Party, partyChanges, partyQueries } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { Code } from '../../../shared/Code';
import { NamedButton } from '../../../shared/NamedButton';
import { useRowChange } from '../../../shared/useRowChange';
import { NewBankAccount } from './NewBankAccount';

/** The party's bank accounts, which bank files use for vendor payments and reimbursements. */
export function BankAccounts({ party }: { party: Party }) {
  const { t } = useTranslation();
  const accounts = useQuery(partyQueries.bankAccounts(party.id));
  const adding = useDialogFor<null>();
  const deactivate = useRowChange(partyChanges.updatePartyBankAccount, {
    onDone: () => showSuccessToast(t('party.detail.notificationBankDeactivated')),
  });
  return (
    <PageCard
      title={t('party.detail.bankAccountsTitle')}
      end={
        <Button
          leftSection={<IconPlus size={16} stroke={1.6} />}
          disabled={!party.active}
          onClick={() => adding.open(null)}
        >
          {t('party.detail.addAccountButton')}
        </Button>
      }
    >
      <Text c="dimmed" mb="sm">
        {t('party.detail.bankAccountsDescription')}
      </Text>
      <Loaded query={accounts} failedTitle={t('party.detail.bankLoadError')}>
        {(all) =>
          all.length === 0 ? (
            <Alert color="orange" icon={<IconAlertTriangle size={20} stroke={1.6} />}>
              {t('party.detail.bankEmptyState')}
            </Alert>
          ) : (
            <DataTable
              minWidth={640}
              rows={all}
              columns={[
                {
                  head: t('common.field.beneficiary'),
                  phone: [1, 'start'],
                  cell: ({ beneficiary_name, is_default }) => (
                    <span>
                      <bdi>{beneficiary_name}</bdi>{' '}
                      {is_default && <Badge color="blue">{t('common.option.default')}</Badge>}
                    </span>
                  ),
                },
                {
                  head: t('common.field.bank'),
                  phone: [2, 'start'],
                  cell: ({ bank_name, branch_name }) =>
                    `${bank_name}${branch_name ? ` / ${branch_name}` : ''}`,
                },
                {
                  head: t('common.field.account'),
                  phone: [3, 'start'],
                  cell: (account) => <Code>{account.account_number}</Code>,
                },
                {
                  head: t('common.field.routing'),
                  phone: [3, 'next'],
                  cell: (account) => <Code>{account.routing_number}</Code>,
                },
                {
                  head: '',
                  phone: [1, 'end'],
                  end: true,
                  cell: ({ id, account_number }) => (
                    <NamedButton
                      variant="subtle"
                      color="red"
                      about={account_number}
                      disabled={!party.active || deactivate.isPending}
                      loading={deactivate.pending?.id === id}
                      onClick={() => deactivate.press({ partyId: party.id, id, active: false })}
                    >
                      {t('party.detail.deactivateButton')}
                    </NamedButton>
                  ),
                },
              ]}
            />
          )
        }
      </Loaded>
      <NewBankAccount key={adding.key} party={party} opened={adding.opened} onClose={adding.onClose} />
    </PageCard>
  );
}
