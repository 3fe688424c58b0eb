import { Avatar, Button, Group, Stack } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { toastFailure } from '../../../../common/office/toasts';
import { bankQueries, downloadBankStatement, type StatementImport } from '../../../api/treasury/bank';
import { EmptyState } from '../../../shared/EmptyState';
import { ScopeNote } from '../../../shared/ScopeNote';
import { StatusBadge } from '../../../shared/StatusBadge';
import { statusColor } from '../../../shared/statusTones';
import { BankAccountSelect } from '../shared/BankAccountSelect';
import { formatImportTime } from '../shared/formatImportTime';
import { Marked } from '../shared/Marked';
import type { BankTabProps } from '../shared/useBankAddress';

/** All imported statements. */
export function ArchiveTab(props: BankTabProps) {
  const { accounts, account, go } = props;
  const statements = useQuery({
    ...bankQueries.statements(account?.account_id),
    placeholderData: keepPreviousData,
  });
  const [isSaving, setIsSaving] = useState(false);
  const codeOf = (id: number) => accounts.find((one) => one.account_id === id)?.code ?? String(id);

  async function save(statement: StatementImport) {
    setIsSaving(true);
    try {
      await downloadBankStatement(statement);
    } catch (error) {
      toastFailure(error);
    }
    setIsSaving(false);
  }

  return (
    <Stack>
      <PageCard>
        <Group className="erp-filters">
          <BankAccountSelect {...props} />
        </Group>
      </PageCard>
      <ScopeNote color="blue">
        Download checks authentication and company_id — it is not a direct /media/ link.
      </ScopeNote>
      <PageCard>
        <Loaded query={statements} failedTitle="Failed to load import archive">
          {(all) => (
            <DataTable
              empty={
                <EmptyState title="No statement imports">
                  <p>Import a statement to build the archive.</p>
                  <Button onClick={() => go({ tab: 'import' })}>Import</Button>
                </EmptyState>
              }
              rows={all}
              minWidth={900}
              columns={[
                {
                  head: 'ID',
                  phone: [2, 'start'],
                  cell: ({ id, status }) => <Marked color={statusColor(status)}>{id}</Marked>,
                },
                {
                  head: 'Account',
                  phone: [2, 'next'],
                  cell: ({ account_id }) => (
                    <Group gap="xs" wrap="nowrap">
                      <Avatar size={28} aria-hidden>
                        {codeOf(account_id).charAt(0).toUpperCase() || '#'}
                      </Avatar>
                      {codeOf(account_id)}
                    </Group>
                  ),
                },
                {
                  head: 'File',
                  phone: [1, 'start'],
                  cell: ({ file_name }) => (file_name ? <bdi>{file_name}</bdi> : '—'),
                },
                {
                  head: 'Lines',
                  phone: [2, 'end', 'named'],
                  cell: ({ line_count }) => line_count,
                  end: true,
                },
                {
                  head: 'Status',
                  phone: [1, 'end'],
                  cell: ({ status }) => <StatusBadge status={status} />,
                },
                {
                  head: 'Imported',
                  phone: [3, 'start'],
                  cell: (one) => <Ltr>{formatImportTime(one.imported_at)}</Ltr>,
                },
                {
                  head: 'Actions',
                  phone: [4, 'start'],
                  cell: (one) => (
                    <Group gap="xs" wrap="nowrap">
                      <Button
                        size="xs"
                        disabled={!one.has_file}
                        loading={isSaving}
                        onClick={() => void save(one)}
                      >
                        Download
                      </Button>
                      <Button
                        size="xs"
                        variant="subtle"
                        onClick={() => go({ account: one.account_id, import: one.id, tab: 'workspace' })}
                      >
                        Workspace
                      </Button>
                    </Group>
                  ),
                  pinned: true,
                },
              ]}
            />
          )}
        </Loaded>
      </PageCard>
    </Stack>
  );
}
