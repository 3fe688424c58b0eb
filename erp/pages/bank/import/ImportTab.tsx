import { Button, FileButton, Group, Stack, Text } from '@mantine/core';
import { useRef, useState } from 'react';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { bankChanges, type StatementImportPreview } from '../../../api/bank';
import { BankAccountSelect } from '../shared/BankAccountSelect';
import type { BankTabProps } from '../shared/useBankAddress';
import { type ColumnMapping, columnMapOf, mappingOf } from './columnMapping';
import { StatementPreview } from './StatementPreview';

interface Read {
  answer: StatementImportPreview;
  /** Whose statement it was read as. */
  account_id: number;
  file: File;
}

/** Takes over a bank's file: it is read first, and imported when the columns are right. */
export function ImportTab(props: BankTabProps) {
  const { account, go } = props;
  const [read, setRead] = useState<Read | null>(null);
  /** Outlives the preview: the next file mostly comes from the same bank. */
  const [columns, setColumns] = useState<{ headers: string[]; mapping: ColumnMapping }>({
    headers: [],
    mapping: [],
  });
  const resetFile = useRef<() => void>(null);

  const preview = useChange(bankChanges.previewStatementImport, {
    onDone(answer, { account_id, file }) {
      setRead({ answer, account_id, file });
      setColumns({ headers: answer.headers, mapping: mappingOf(answer) });
      showSuccessToast(`Preview: ${answer.valid_count} valid, ${answer.bad_count} invalid`);
    },
  });
  const commit = useChange(bankChanges.commitStatementImport, {
    onDone({ id, account_id, line_count }) {
      showSuccessToast(`${line_count} lines imported`);
      go({ account: account_id, import: id, tab: 'workspace' });
    },
  });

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
          <FileButton
            accept=".csv,text/csv"
            resetRef={resetFile}
            onChange={(file) => {
              // The same file can then be chosen once more.
              resetFile.current?.();
              if (file) send(file);
            }}
          >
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
      {read && (
        <PageCard>
          <StatementPreview
            preview={read.answer}
            mapping={columns.mapping}
            onMap={(mapping) => setColumns({ ...columns, mapping })}
          />
          <FailureAlert error={commit.error} />
          <Group mt="md" gap="sm">
            <Button
              disabled={read.answer.valid_count < 1}
              loading={commit.isPending}
              onClick={() =>
                commit.press({
                  preview_id: read.answer.preview_id,
                  account_id: read.account_id,
                  file_name: read.file.name,
                  line_count: read.answer.valid_count,
                })
              }
            >
              Commit Import
            </Button>
            <Button variant="subtle" onClick={() => setRead(null)}>
              Cancel
            </Button>
          </Group>
        </PageCard>
      )}
    </Stack>
  );
}
