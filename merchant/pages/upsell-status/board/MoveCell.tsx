import { Loader, Menu, NativeSelect } from '@mantine/core';
import { useQueries, useQuery, useQueryClient } from '@tanstack/react-query';
import { use } from 'react';
import { useTranslation } from 'react-i18next';
import { failureText } from '../../../../common/failures/failureText';
import { getChoices } from '../../../../common/office/form/getChoices';
import { RowMenu } from '../../../../common/office/table/RowMenu';
import { incompleteSubbucketLabel, workflowColumnLabel } from '../../../api/orders/orderLabels';
import { getBoardPosition, type Order } from '../../../api/orders/orders';
import { subbucketQueries, workflowQueries } from '../../../api/orders/orderWorkflows';
import type { UpsellRow } from '../../../api/sales/upsellStatus';
import classes from './MoveCell.module.css';
import { rowMoveTargets } from './rowMoveTargets';
import { UpsellRowActions } from './UpsellRowActions';

const MOVE_QUERIES = [
  workflowQueries.columns('raw'),
  workflowQueries.columns('approved'),
  workflowQueries.transitions(),
] as const;

/** Moves the contact's order to another column, or an incomplete one to another sub-bucket. */
export function MoveCell({ row }: { row: UpsellRow }) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const { isMoving } = use(UpsellRowActions);
  function prepare() {
    const [raw, approved, transitions] = MOVE_QUERIES;
    void queryClient.prefetchQuery(raw);
    void queryClient.prefetchQuery(approved);
    void queryClient.prefetchQuery(transitions);
  }
  return (
    <>
      {row.order.workflow_column_key === 'incomplete' && <SubbucketSelect order={row.order} />}
      <RowMenu
        width={220}
        className={classes.button}
        disabled={isMoving}
        label={t('orders.moveTo')}
        onApproach={prepare}
      >
        {() => <MoveTargets row={row} />}
      </RowMenu>
    </>
  );
}

function SubbucketSelect({ order }: { order: Order }) {
  const { t } = useTranslation();
  const { isMoving, move, onMove } = use(UpsellRowActions);
  const subbuckets = getChoices(useQuery(subbucketQueries.all()));
  const position = move?.id === order.id ? move.edited : getBoardPosition(order);
  const current = position.incomplete_subbucket ?? '';
  // An inactive subbucket is only offered if the order is in it.
  const options = subbuckets.all
    .filter(({ active, code }) => active || code === current)
    .map((subbucket) => ({ value: subbucket.code, label: incompleteSubbucketLabel(subbucket, t) }));

  function choose(code: string) {
    if (!code || code === current) return;
    onMove({ id: order.id, opened: position, edited: { ...position, incomplete_subbucket: code } });
  }

  return (
    <NativeSelect
      size="xs"
      aria-label={t('orders.changeSubbucket')}
      data={current ? options : [{ value: '', label: '—' }, ...options]}
      value={current}
      disabled={isMoving}
      onChange={(event) => choose(event.currentTarget.value)}
    />
  );
}

function MoveTargets({ row: { order, is_approved } }: { row: UpsellRow }) {
  const { t } = useTranslation();
  const { bucket, onMove, onApprove } = use(UpsellRowActions);
  const [raw, approved, transitions] = useQueries({ queries: MOVE_QUERIES });
  const error = raw.error ?? approved.error ?? transitions.error;
  if (error) return <Menu.Label c="red">{failureText(error)}</Menu.Label>;
  if (!raw.data || !approved.data || !transitions.data) return <Loader size="xs" m="xs" />;

  const targets = rowMoveTargets(order, [...raw.data.columns, ...approved.data.columns], transitions.data);
  return (
    <>
      {bucket === 'ordered' && !is_approved && (
        <>
          <Menu.Item c="green" fw={600} onClick={() => onApprove([order.id])}>
            {t('upsellStatus.approve')}
          </Menu.Item>
          <Menu.Divider />
        </>
      )}
      {targets.map((column) => (
        <Menu.Item
          key={column.column_key}
          onClick={() =>
            onMove({
              id: order.id,
              opened: getBoardPosition(order),
              edited: {
                workflow_code: column.workflow_code ?? 'raw',
                workflow_column_key: column.column_key,
              },
            })
          }
        >
          {workflowColumnLabel(column, t)}
        </Menu.Item>
      ))}
      {targets.length === 0 && <Menu.Item disabled>{t('orders.bulkMoveNoTargets')}</Menu.Item>}
    </>
  );
}
