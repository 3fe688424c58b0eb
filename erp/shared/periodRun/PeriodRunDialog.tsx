import { Alert, Button, Group, Modal, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { type ReactNode, useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { failureText } from '../../../common/failures/failureText';
import { type FiscalPeriod, periodQueries } from '../../api/books/periods';
import { useTranslation } from '../../frame/useTranslation';
import { IdSelect } from '../pickers/IdSelect';
import { ReasonButton } from '../ReasonButton';

interface PeriodRunDialogProps {
  title: string;
  opened: boolean;
  onClose(): void;
  /** What the run posts. */
  description: string;
  texts: {
    period: string;
    placeholder: string;
    /** The label of a period in the list. */
    option(period: FiscalPeriod): string;
    /** Shown if the periods failed to load. `reason` is the error message. */
    failed: { title: string; text(reason: string): string };
    run: string;
  };
  /** Why the run can't be started with the selected period. */
  reason(periodId: number | null): string | false;
  run: { isPending: boolean; error: unknown };
  onRun(periodId: number | null): void;
  /** Further fields. */
  children?: ReactNode;
}

const isNotClosed = ({ status }: FiscalPeriod) => status !== 'closed';

/** Posts something for one fiscal period. The selected period is kept when the dialog is opened again. */
export function PeriodRunDialog({ texts, reason, run, onRun, ...dialog }: PeriodRunDialogProps) {
  const { t } = useTranslation();
  const [periodId, setPeriodId] = useState<number | null>(null);
  const periods = useQuery({ ...periodQueries.periods(), enabled: dialog.opened });
  const blocked = reason(periodId);
  return (
    <Modal title={dialog.title} opened={dialog.opened} onClose={dialog.onClose} size={520}>
      <form
        onSubmit={(event) => {
          event.preventDefault();
          if (!blocked) onRun(periodId);
        }}
      >
        <Stack>
          <Text>{dialog.description}</Text>
          {periods.error && (
            <Alert color="orange" title={texts.failed.title}>
              {texts.failed.text(failureText(periods.error))}
              <Button display="block" mt="sm" loading={periods.isFetching} onClick={() => periods.refetch()}>
                {t('office.retry')}
              </Button>
            </Alert>
          )}
          <IdSelect
            data-autofocus
            label={texts.period}
            placeholder={texts.placeholder}
            loading={periods.isFetching}
            value={periodId}
            onChange={setPeriodId}
            choices={(periods.data ?? [])
              .filter(isNotClosed)
              .map((period) => ({ id: period.id, label: texts.option(period) }))}
          />
          {dialog.children}
          <FailureAlert error={run.error} />
          <Group gap="sm" justify="end">
            <Button onClick={dialog.onClose}>{t('common.actions.cancel')}</Button>
            <ReasonButton type="submit" variant="filled" reason={blocked} loading={run.isPending}>
              {texts.run}
            </ReasonButton>
          </Group>
        </Stack>
      </form>
    </Modal>
  );
}
