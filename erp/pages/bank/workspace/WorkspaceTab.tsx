import { Button, Group, Select, Stack } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import IconWand from '@tabler/icons-react/icons/IconWand';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { bankChanges, bankQueries } from '../../../api/treasury/bank';
import { EmptyState } from '../../../shared/EmptyState';
import { MainActions } from '../../../shared/MainActions';
import { BankAccountSelect } from '../shared/BankAccountSelect';
import { ImportIdField } from '../shared/ImportIdField';
import type { BankTabProps } from '../shared/useBankAddress';
import { BookLines } from './BookLines';
import { StatementLines } from './StatementLines';
import classes from './workspace.module.css';

const STATES = [
  { value: 'unmatched', label: 'Unmatched' },
  { value: 'suggested', label: 'Suggested' },
  { value: 'matched', label: 'Matched' },
  { value: 'ignored', label: 'Ignored' },
];

/** Matches the lines of a statement with postings. */
export function WorkspaceTab(props: BankTabProps) {
  const { account, importId, isLoaded, go } = props;
  const [status, setStatus] = useState<string | null>(null);
  const autoMatch = useChange(bankChanges.autoMatchStatement, {
    onDone: ({ auto_matched, suggested, unmatched, auto_match_rate }) =>
      notifications.show({
        color: 'green',
        message: `Auto: ${auto_matched} · Suggested: ${suggested} · Unmatched: ${unmatched} (${Math.round(Number(auto_match_rate) * 100)}%)`,
      }),
  });
  return (
    <Stack>
      <PageCard>
        <Group className="erp-filters" align="end">
          <BankAccountSelect {...props} />
          <Select
            label="Status"
            placeholder="All"
            clearable
            w={160}
            data={STATES}
            value={status}
            onChange={setStatus}
          />
          <ImportIdField value={importId} onChange={(id) => go({ import: id })} />
          <Group ms="auto">
            <MainActions>
              <Button
                variant="filled"
                leftSection={<IconWand size={16} stroke={1.6} />}
                disabled={!account}
                loading={autoMatch.isPending}
                onClick={() =>
                  account &&
                  autoMatch.press({
                    account_id: account.account_id,
                    ...(importId !== null && { import_id: importId }),
                  })
                }
              >
                Run Auto-Match
              </Button>
            </MainActions>
          </Group>
        </Group>
        <FailureAlert error={autoMatch.error} />
      </PageCard>
      {account && (
        <div className={classes.cards}>
          <Statement
            key={account.account_id}
            accountId={account.account_id}
            status={status ?? ''}
            importId={importId}
            clearFilter={() => {
              setStatus(null);
              go({ import: null });
            }}
          />
          <BookLines accountId={account.account_id} />
        </div>
      )}
      {!account && isLoaded && (
        <PageCard title="Statement Lines (0)">
          <EmptyState title="No statement lines">Change filters or import a statement.</EmptyState>
        </PageCard>
      )}
    </Stack>
  );
}

interface StatementProps {
  accountId: number;
  status: string;
  importId: number | null;
  clearFilter(): void;
}

function Statement({ accountId, status, importId, clearFilter }: StatementProps) {
  const workspace = useQuery({
    ...bankQueries.workspace(accountId, { status, import_id: importId }),
    placeholderData: keepPreviousData,
  });
  return (
    <PageCard
      title={`Statement Lines (${workspace.data?.count ?? 0})`}
      end={
        <span className={classes.keys} dir="ltr">
          <kbd>↑</kbd> <kbd>↓</kbd> next open line · <kbd>Enter</kbd> match the best candidate
        </span>
      }
    >
      <Loaded query={workspace} failedTitle="Failed to load statement lines">
        {({ lines }) => (
          <StatementLines
            key={`${accountId} ${status} ${importId}`}
            accountId={accountId}
            lines={lines}
            isFiltered={status !== '' || importId !== null}
            clearFilter={clearFilter}
          />
        )}
      </Loaded>
    </PageCard>
  );
}
