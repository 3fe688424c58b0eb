import { Avatar, Button, Group, Text } from '@mantine/core';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import type { ReconcilableAccount } from '../../../api/treasury/bank';
import { EmptyState } from '../../../shared/EmptyState';
import { formatImportTime } from '../shared/formatImportTime';
import type { BankTabProps } from '../shared/useBankAddress';
import { ToleranceDialog } from './ToleranceDialog';

/** The accounts that can be reconciled, with the date of their last import. */
export function AccountsTab({ accounts, isLoaded, go }: BankTabProps) {
  const editing = useDialogFor<ReconcilableAccount>();
  if (!isLoaded) return null;
  return (
    <PageCard>
      <Text c="dimmed" mb="sm">
        COA bank / mobile_money accounts (typically 1100, 1150). Cash 1000 is not reconciled here — use CIN
        cash count.
      </Text>
      <DataTable
        empty={
          <EmptyState title="No reconcilable accounts">
            Create bank or mobile money accounts in the Chart of Accounts.
          </EmptyState>
        }
        rows={accounts}
        minWidth={900}
        columns={[
          { head: 'Code', phone: [2, 'start'], cell: ({ code }) => <Ltr>{code}</Ltr> },
          {
            head: 'Name',
            phone: [1, 'start'],
            cell: ({ code, name }) => (
              <Group gap="xs" wrap="nowrap">
                <Avatar size={28} aria-hidden>
                  {code.charAt(0).toUpperCase() || '?'}
                </Avatar>
                <b>{name}</b>
              </Group>
            ),
          },
          { head: 'Kind', phone: [2, 'next'], cell: ({ kind }) => kind },
          { head: 'Currency', phone: [1, 'end'], cell: ({ currency_code }) => currency_code ?? '—' },
          {
            head: 'Tolerance',
            phone: [2, 'end', 'named'],
            cell: ({ date_tolerance_days }) => date_tolerance_days,
            end: true,
          },
          {
            head: 'Last Imported',
            phone: [3, 'start', 'named'],
            cell: ({ last_imported_at: time }) => (time ? <Ltr>{formatImportTime(time)}</Ltr> : '—'),
          },
          {
            head: 'Actions',
            phone: [4, 'start'],
            cell: (account) => (
              <Group gap="xs" wrap="nowrap">
                <Button size="xs" onClick={() => go({ account: account.account_id, tab: 'workspace' })}>
                  Workspace
                </Button>
                <Button size="xs" variant="subtle" onClick={() => editing.open(account)}>
                  Tolerance
                </Button>
              </Group>
            ),
            pinned: true,
          },
        ]}
      />
      {editing.opened && <ToleranceDialog account={editing.row} onClose={editing.onClose} />}
    </PageCard>
  );
}
