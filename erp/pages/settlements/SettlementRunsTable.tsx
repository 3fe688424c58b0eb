import { Button, Text } from '@mantine/core';
import type { CSSProperties } from 'react';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import type { SettlementRun } from '../../api/settlements';
import { useTranslation } from '../../frame/useTranslation';
import { MoneyText } from '../../shared/MoneyText';
import { StatusBadge } from '../../shared/StatusBadge';
import { useDialogFor } from '../../shared/useDialogFor';
import { PostSettlement } from './PostSettlement';
import { ReverseSettlement } from './ReverseSettlement';
import classes from './settlements.module.css';

const MARKS = { draft: 'blue', posted: 'teal', storno: 'red' };

interface SettlementRunsTableProps {
  runs: readonly SettlementRun[];
  /** The chosen month's first day. */
  month: string;
}

/** A party's months, the newest first. */
export function SettlementRunsTable({ runs, month }: SettlementRunsTableProps) {
  const { t } = useTranslation();
  const posting = useDialogFor<SettlementRun>();
  const reversing = useDialogFor<SettlementRun>();
  const amount = (name: 'business_amt' | 'self_amt' | 'home_amt') => ({
    end: true,
    cell: (run: SettlementRun) => <MoneyText value={run[name]} suffix="BDT" />,
  });
  return (
    <div className={classes.table}>
      <DataTable
        minWidth={720}
        rows={runs.toSorted((one, other) => other.month_of.localeCompare(one.month_of))}
        columns={[
          {
            head: t('common.field.month'),
            cell: (run) => (
              <div
                className={classes.month}
                data-chosen={run.month_of === month || undefined}
                style={{ '--mark': `var(--mantine-color-${MARKS[run.status]}-6)` } as CSSProperties}
              >
                <Ltr>{run.month_of.slice(0, 7)}</Ltr>
                {run.journal_entry && (
                  <Text size="xs" c="dimmed" ff="monospace">
                    <Ltr>{run.journal_entry}</Ltr>
                  </Text>
                )}
              </div>
            ),
          },
          { head: t('settlement.table.business'), ...amount('business_amt') },
          { head: t('settlement.table.owner'), ...amount('self_amt') },
          { head: t('settlement.table.home'), ...amount('home_amt') },
          {
            head: t('common.field.status'),
            cell: ({ status }) => <StatusBadge status={status} label={t(`settlement.status.${status}`)} />,
          },
          {
            head: t('common.field.actions'),
            end: true,
            pinned: true,
            cell: (run) => (
              <>
                {run.status === 'draft' && (
                  <Button size="xs" onClick={() => posting.open(run)}>
                    {t('common.actions.post')}
                  </Button>
                )}
                {run.status === 'posted' && (
                  <Button size="xs" c="var(--bv-danger)" onClick={() => reversing.open(run)}>
                    {t('common.actions.reverse')}
                  </Button>
                )}
              </>
            ),
          },
        ]}
      />
      {posting.row && (
        <PostSettlement
          key={posting.key}
          run={posting.row}
          opened={posting.opened}
          onClose={posting.onClose}
        />
      )}
      {reversing.row && (
        <ReverseSettlement
          key={reversing.key}
          run={reversing.row}
          opened={reversing.opened}
          onClose={reversing.onClose}
        />
      )}
    </div>
  );
}
