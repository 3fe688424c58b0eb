import { Button, FileButton, Group, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { bankChanges } from '../../../api/treasury/bank';
import { BankAccountSelect } from '../shared/BankAccountSelect';
import type { BankTabProps } from '../shared/useBankAddress';
import { CommitImport, type PreviewedStatement } from './CommitImport';
import { type ColumnMapping, columnMapOf, mappingOf } from './columnMapping';
import { StatementPreview } from './StatementPreview';

/** Imports a bank's file after a preview, in which the user can correct the columns. */
export function ImportTab(props: BankTabProps) {
  const { account, accounts, go } = props;
  const [read, setRead] = useState<PreviewedStatement | null>(null);
  /** Kept for the next file, which is usually from the same bank. */
  const [columns, setColumns] = useState<{ headers: string[]; mapping: ColumnMapping }>({
    headers: [],
    mapping: [],
  });

  const preview = useChange(bankChanges.previewStatementImport, {
    onDone(response, { account_id, file }) {
      setRead({ answer: response, account_id, file });
      setColumns({ headers: response.headers, mapping: mappingOf(response) });
      showSuccessToast(`Preview: ${response.valid_count} valid, ${response.bad_count} invalid`);
    },
  });
  const owner = accounts.find(({ account_id }) => account_id === read?.account_id);

  const send = (file: File) =>
    account &&
    preview.press({
      account_id: account.account_id,
      file,
      column_map: columnMapOf(columns.headers, columns.mapping),
    });

  return (
    <Stack>
      <PageCard>
        <Group align="end">
          <BankAccountSelect {...props} />
          <FileButton accept=".csv,text/csv" onChange={(file) => file && send(file)}>
            {(button) => (
              <Button {...button} variant="filled" disabled={!account} loading={preview.isPending}>
                Upload / Preview CSV
              </Button>
            )}
          </FileButton>
          {read && (
            <Button loading={preview.isPending} onClick={() => send(read.file)}>
              Preview again with mapping
            </Button>
          )}
        </Group>
        <Text c="dimmed" mt="sm">
          CSV only (+ = bank outflow / credit, − = inflow / debit). Bengali header aliases are recognized
          automatically. Change the column mapping and preview again.
        </Text>
      </PageCard>
      <FailureAlert
        error={preview.error}
        onRetry={preview.failed && (() => preview.failed && preview.press(preview.failed))}
      />
      {read && owner && (
        <PageCard>
          <Text fw={600} size="lg" mb="sm">
            <bdi>{read.file.name}</bdi> → <bdi>{`${owner.code} — ${owner.name}`}</bdi>
          </Text>
          {owner !== account && (
            <Text c="orange" role="status" mb="sm">
              Another account is chosen above by now. These lines still go into {owner.code}; preview again to
              read them for the other one.
            </Text>
          )}
          <StatementPreview
            preview={read.answer}
            mapping={columns.mapping}
            onMap={(mapping) => setColumns({ ...columns, mapping })}
          />
          <CommitImport statement={read} go={go} onCancel={() => setRead(null)} />
        </PageCard>
      )}
    </Stack>
  );
}
