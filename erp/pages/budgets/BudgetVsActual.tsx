import { Badge, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { DataTable } from '../../../common/office/table/DataTable';
import { type BudgetVsActualRow, budgetQueries } from '../../api/treasury/budgets';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { amountColumn } from '../../shared/figures/amountColumn';
import { maxDecimals } from '../../shared/figures/decimals';
import { MoneyText } from '../../shared/MoneyText';
import classes from './BudgetVsActual.module.css';
import { spentShares } from './spentShares';

export function BudgetVsActual({ periodId }: { periodId: number }) {
  const { t } = useTranslation();
  return (
    <Loaded query={useQuery(budgetQueries.vsActual(periodId))} failedTitle={t('budgets.errorTitle.variance')}>
      {(rows) => (
        <DataTable
          empty={<EmptyState title={t('budgets.empty.title')}>{t('budgets.empty.description')}</EmptyState>}
          className={classes.table}
          minWidth={760}
          rows={rows.map((row) => ({ ...row, id: row.budget_line_id }))}
          columns={[
            {
              head: t('common.field.category'),
              phone: [1, 'start'],
              width: '32%',
              cell: (row) => <Category row={row} />,
            },
            amountColumn(t('budgets.vsTable.budgeted'), rows, ({ budgeted }) => budgeted, [
              2,
              'start',
              'named',
            ]),
            amountColumn(t('budgets.vsTable.actual'), rows, ({ actual }) => actual, [2, 'end', 'named']),
            amountColumn(t('budgets.vsTable.committed'), rows, ({ committed }) => committed, [
              3,
              'start',
              'named',
            ]),
            {
              head: t('budgets.vsTable.available'),
              phone: [1, 'end'],
              end: true,
              cell: ({ available }) => (
                <Text span fw={600} size="sm">
                  <MoneyText
                    value={available}
                    decimals={maxDecimals(rows, (row) => row.available)}
                    tone={Number(available) < 0 ? 'negative' : 'neutral'}
                  />
                </Text>
              ),
            },
            {
              head: t('common.field.status'),
              phone: [3, 'end'],
              cell: ({ over_budget }) =>
                over_budget && <Badge color="orange">{t('common.field.overBudget')}</Badge>,
            },
          ]}
        />
      )}
    </Loaded>
  );
}

/** The category's name above a bar with the amounts spent, ordered and, in red, over budget. */
function Category({ row }: { row: BudgetVsActualRow }) {
  const { spent, ordered, over } = spentShares(row);
  return (
    <div className={classes.category} data-over={row.over_budget || undefined}>
      <Text fw={600} size="sm">
        <bdi>{row.category_name || row.category_id}</bdi>
      </Text>
      <div className={classes.bar} aria-hidden>
        <span style={{ width: `${spent}%` }} />
        <span className={classes.ordered} style={{ width: `${ordered}%` }} />
        {over > 0 && <span className={classes.over} style={{ width: `${over}%` }} />}
      </div>
    </div>
  );
}
