import { Button, Menu } from '@mantine/core';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import { useTranslation } from 'react-i18next';
import { failureText } from '../../../../../common/failures/failureText';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';
import { BULK_ACTION_TARGET_STATUS, type BulkAction } from '../../../../api/orders/orderHub';
import classes from './bulk.module.css';
import type { BulkActions } from './useBulkActions';
import type { BulkSelection, MoveOptions } from './useMoveOptions';

interface StatusActionsProps {
  bulk: BulkActions;
  selection: BulkSelection;
  options: MoveOptions;
}

const COLORS: Partial<Record<BulkAction, string>> = { cancel: 'red', hold: 'violet' };

/** Status changes for the selected orders, in a menu or as buttons, depending on the company's settings. */
export function StatusActions({ bulk, selection, options }: StatusActionsProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const { workflow, orderIds } = selection;
  const { actions, shape, targets, statusLabel, failure } = options;
  const count = orderIds.length;

  const run: Record<BulkAction, () => void> = {
    update_status: () => bulk.openDialog('move'),
    confirm: () =>
      bulk.move({ to_workflow_code: 'approved', to_column_key: 'approved', reason: 'bulk confirm' }),
    cancel: bulk.cancel,
    hold: bulk.hold,
    book: () => bulk.openDialog('book'),
  };
  function labelOf(action: BulkAction) {
    const target = BULK_ACTION_TARGET_STATUS[action];
    if (target) return t('orders.bulkMoveToStatus', { count, label: statusLabel(target) });
    return t(action === 'book' ? 'orders.bulkBook' : 'orders.bulkUpdateStatus', { count });
  }

  if (failure) {
    return (
      <Button size={isPhone ? 'sm' : 'xs'} color="red" variant="light" onClick={failure.retry}>
        <span role="alert">{failureText(failure.error)}</span>&nbsp;{t('common.retry')}
      </Button>
    );
  }
  if (actions.length === 0) return null;
  if (shape === 'buttons') {
    return actions.map((action) => (
      <Button
        key={action}
        size={isPhone ? 'sm' : 'xs'}
        variant="light"
        color={COLORS[action]}
        disabled={bulk.busy}
        onClick={run[action]}
      >
        {labelOf(action)}
      </Button>
    ));
  }

  const listsTargets = shape === 'targets' && actions.includes('update_status');
  const entries = actions.filter((action) => !(listsTargets && action === 'update_status'));
  return (
    <Menu position="bottom-end" width={260}>
      <Menu.Target>
        <Button
          size={isPhone ? 'sm' : 'xs'}
          variant={isPhone ? 'filled' : 'light'}
          className={classes['main-action']}
          rightSection={<IconChevronDown size={16} stroke={1.6} />}
          disabled={bulk.busy}
          loading={bulk.busy && bulk.running !== 'assign'}
        >
          {t('orders.bulkActions')}
        </Button>
      </Menu.Target>
      <Menu.Dropdown className={classes.menu}>
        {listsTargets && targets.length === 0 && (
          <Menu.Item disabled>{t('orders.bulkMoveNoTargets')}</Menu.Item>
        )}
        {listsTargets &&
          targets.map(({ key, color, label }) => (
            <Menu.Item
              key={key}
              leftSection={<span className={classes.dot} style={{ background: color }} />}
              onClick={() => bulk.move({ to_workflow_code: workflow, to_column_key: key })}
            >
              {label}
            </Menu.Item>
          ))}
        {listsTargets && entries.length > 0 && <Menu.Divider />}
        {entries.map((action) => (
          <Menu.Item
            key={action}
            c={COLORS[action] && `var(--mantine-color-${COLORS[action]}-text)`}
            onClick={run[action]}
          >
            {labelOf(action)}
          </Menu.Item>
        ))}
      </Menu.Dropdown>
    </Menu>
  );
}
