import { Menu, NativeSelect } from '@mantine/core';
import { RowMenu } from '../../../common/office/table/RowMenu';
import { incompleteSubbucketLabel, workflowColumnLabel } from '../../api/orderLabels';
import classes from './OrderMoveCell.module.css';
import type { OrderCellContext } from './renderUpsellStatusCell';

/** Moves an order to another column, or an incomplete one to another sub-bucket. */
export function OrderMoveCell(context: OrderCellContext) {
  const { t, isIncomplete, movePending } = context;
  return (
    <>
      {isIncomplete && <SubbucketSelect {...context} />}
      <RowMenu width={220} className={classes.button} disabled={movePending} label={t('orders.moveTo')}>
        {() => <MoveTargets {...context} />}
      </RowMenu>
    </>
  );
}

function SubbucketSelect({ order, subbuckets, allColumns, t, onMove, movePending }: OrderCellContext) {
  const current = order.incomplete_subbucket ?? '';
  // One that was switched off stays on offer only where it holds.
  const offered = subbuckets.filter(({ active, code }) => active || code === current);
  const options = offered.map((subbucket) => ({
    value: subbucket.code,
    label: incompleteSubbucketLabel(subbucket, t),
  }));

  function move(code: string) {
    if (!code || code === current) return;
    const column = allColumns.find(
      ({ workflow_code = 'raw', column_key }) => workflow_code === 'raw' && column_key === 'incomplete',
    );
    onMove({
      orderId: order.id,
      toWorkflow: column?.workflow_code ?? 'raw',
      toColumn: 'incomplete',
      incompleteSubbucket: code,
    });
  }

  return (
    <NativeSelect
      size="xs"
      mb={4}
      aria-label={t('orders.changeSubbucket')}
      data={current ? options : [{ value: '', label: '—' }, ...options]}
      value={current}
      disabled={movePending}
      onChange={(event) => move(event.currentTarget.value)}
    />
  );
}

function MoveTargets({ order, isApproved, bucket, rowMoveTargets, t, onApprove, onMove }: OrderCellContext) {
  return (
    <>
      {bucket === 'ordered' && !isApproved && (
        <>
          <Menu.Item c="green" fw={600} onClick={() => onApprove(order.id)}>
            {t('upsellStatus.approve')}
          </Menu.Item>
          <Menu.Divider />
        </>
      )}
      {rowMoveTargets.map((column) => (
        <Menu.Item
          key={`${column.workflow_code}:${column.column_key}`}
          onClick={() =>
            onMove({
              orderId: order.id,
              toWorkflow: column.workflow_code ?? 'raw',
              toColumn: column.column_key,
            })
          }
        >
          {workflowColumnLabel(column, t)}
        </Menu.Item>
      ))}
      {rowMoveTargets.length === 0 && !isApproved && (
        <Menu.Item disabled>{t('orders.bulkMoveNoTargets')}</Menu.Item>
      )}
    </>
  );
}
