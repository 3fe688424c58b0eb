import { Button, Group } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { checkQuery } from '../../../../common/office/calls/checkQuery';
import { useChange } from '../../../../common/office/calls/useChange';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import { showSuccessToast } from '../../../../common/office/toasts';
import { bankChanges, bankQueries, type StatementImportPreview } from '../../../api/treasury/bank';
import type { BankTabProps } from '../shared/useBankAddress';

export interface PreviewedStatement {
  answer: StatementImportPreview;
  /** The account for which the statement was read. */
  account_id: number;
  file: File;
}

interface CommitImportProps extends Pick<BankTabProps, 'go'> {
  statement: PreviewedStatement;
  onCancel(): void;
}

/** Imports the statement. Asks first if it was imported before, as an import can't be undone. */
export function CommitImport({ statement, go, onCancel }: CommitImportProps) {
  const { answer: response, account_id, file } = statement;
  const { preview_id, valid_count } = response;
  const statements = useQuery(bankQueries.statements(account_id));
  const isKnown = checkQuery(statements, (all) =>
    all.some(({ file_name, line_count }) => file_name === file.name && line_count === valid_count),
  );
  const commit = useChange(bankChanges.commitStatementImport, {
    onDone({ id, account_id: account, line_count }) {
      showSuccessToast(`${line_count} lines imported`);
      go({ account, import: id, tab: 'workspace' });
    },
  });
  const press = () => commit.press({ preview_id, account_id, file_name: file.name, line_count: valid_count });

  return (
    <>
      <FailureAlert error={statements.error} onRetry={() => statements.refetch()} />
      <FailureAlert error={commit.error} />
      <Group mt="md" gap="sm">
        <Button
          disabled={valid_count < 1 || isKnown === 'unknown'}
          loading={commit.isPending}
          onClick={() => {
            if (isKnown !== 'yes') return press();
            openConfirmDialog(
              <>
                “<bdi>{file.name}</bdi>” with {valid_count} lines has been imported into this account before.
                A second time, each of its lines would stand there twice.
              </>,
              press,
              { title: 'Import the same statement again?', confirm: 'Import again' },
            );
          }}
        >
          Commit Import
        </Button>
        <Button variant="subtle" onClick={onCancel}>
          Cancel
        </Button>
      </Group>
    </>
  );
}
