import { Button, Text } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import type { CSSProperties } from 'react';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import { useDialogFor } from '../../../common/office/useDialogFor';
import type { SettlementRun } from '../../api/sales/settlements';
import { useTranslation } from '../../frame/useTranslation';
import { MoneyText } from '../../shared/MoneyText';
import { StatusBadge } from '../../shared/StatusBadge';
import { PostSettlement } from './PostSettlement';
import { ReverseSettlement } from './ReverseSettlement';
import classes from './settlements.module.css';

const MARKS = {
  draft: { color: 'blue', Icon: IconPencil },
  posted: { color: 'teal', Icon: IconCheck },
  storno: { color: 'red', Icon: IconArrowBackUp },
};

interface SettlementRunsTableProps {
  runs: readonly SettlementRun[];
  /** The first day of the selected month. */
  month: string;
}

/** The monthly settlements of a party, newest first. */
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
            phone: [1, 'start'],
            cell: (run) => <Month run={run} isChosen={run.month_of === month} />,
          },
          { head: t('settlement.table.business'), phone: [2, 'start', 'named'], ...amount('business_amt') },
          { head: t('settlement.table.owner'), phone: [2, 'end', 'named'], ...amount('self_amt') },
          { head: t('settlement.table.home'), phone: [3, 'start', 'named'], ...amount('home_amt') },
          {
            head: t('common.field.status'),
            phone: [1, 'end'],
            cell: ({ status }) => <StatusBadge status={status} label={t(`settlement.status.${status}`)} />,
          },
          {
            head: t('common.field.actions'),
            phone: [3, 'end'],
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

function Month({ run, isChosen }: { run: SettlementRun; isChosen: boolean }) {
  const { color, Icon } = MARKS[run.status];
  const mark = `var(--mantine-color-${color}-6)`;
  return (
    <div
      className={classes.month}
      data-chosen={isChosen || undefined}
      style={{ '--mark': mark } as CSSProperties}
    >
      <Icon size={16} stroke={1.6} color={mark} aria-hidden style={{ verticalAlign: -3 }} />{' '}
      <Ltr>{run.month_of.slice(0, 7)}</Ltr>
      {run.journal_entry && (
        <Text size="xs" c="dimmed" ff="monospace">
          <Ltr>{run.journal_entry}</Ltr>
        </Text>
      )}
    </div>
  );
}
