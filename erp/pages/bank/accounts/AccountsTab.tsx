import { Avatar, Button, Group, Text } from '@mantine/core';
import { useState } from 'react';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import type { ReconcilableAccount } from '../../../api/bank';
import { NothingYet } from '../../../shared/NothingYet';
import { formatImportTime } from '../shared/formatImportTime';
import type { BankTabProps } from '../shared/useBankAddress';
import { ToleranceDialog } from './ToleranceDialog';

/** The accounts that have statements, and when the last one came. */
export function AccountsTab({ accounts, isLoaded, go }: BankTabProps) {
  const [edited, setEdited] = useState<ReconcilableAccount | null>(null);
  if (!isLoaded) return null;
  return (
    <PageCard>
      <Text c="dimmed" mb="sm">
        COA bank / mobile_money accounts (typically 1100, 1150). Cash 1000 is not reconciled here — use CIN
        cash count.
      </Text>
      {accounts.length === 0 ? (
        <NothingYet title="No reconcilable accounts">
          Create bank or mobile money accounts in the Chart of Accounts.
        </NothingYet>
      ) : (
        <DataTable
          rows={accounts}
          minWidth={900}
          columns={[
            { head: 'Code', cell: ({ code }) => <Ltr>{code}</Ltr> },
            {
              head: 'Name',
              cell: ({ code, name }) => (
                <Group gap="xs" wrap="nowrap">
                  <Avatar size={28} aria-hidden>
                    {code.charAt(0).toUpperCase() || '?'}
                  </Avatar>
                  <b>{name}</b>
                </Group>
              ),
            },
            { head: 'Kind', cell: ({ kind }) => kind },
            { head: 'Currency', cell: ({ currency_code }) => currency_code ?? '—' },
            { head: 'Tolerance', cell: ({ date_tolerance_days }) => date_tolerance_days, end: true },
            { head: 'Last Imported', cell: (one) => <Ltr>{formatImportTime(one.last_imported_at)}</Ltr> },
            {
              head: 'Actions',
              cell: (account) => (
                <Group gap="xs" wrap="nowrap">
                  <Button size="xs" onClick={() => go({ account: account.account_id, tab: 'workspace' })}>
                    Workspace
                  </Button>
                  <Button size="xs" variant="subtle" onClick={() => setEdited(account)}>
                    Tolerance
                  </Button>
                </Group>
              ),
              pinned: true,
            },
          ]}
        />
      )}
      {edited && <ToleranceDialog account={edited} onClose={() => setEdited(null)} />}
    </PageCard>
  );
}
