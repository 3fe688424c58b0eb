import { Button, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSentChange } from '../../../../../common/office/calls/useSentChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { slugifyColumnKey } from '../../../../../common/office/values/slugs';
import { manageWorkflowColumn } from '../../../../api/orderWorkflows';
import { columnKeys } from './columnKeys';
import { isStatusLocked } from './columnRules';
import { type ColumnPartProps, SettingsPart } from './SettingsPart';

/** Gives a column a status of its own, which the orders in it take, or takes that away again. */
export function ColumnStatusForm({ workflow, column, onFailure }: ColumnPartProps) {
  const { t } = useTranslation();
  const { column_key: key, label_bn, maps_to_status_code: status, can_clear_status } = column;
  const [typed, setTyped] = useState<string>();
  const code = typed ?? status ?? slugifyColumnKey(label_bn, key);
  const isLocked = isStatusLocked(column);
  const { mutate, isPending } = useSentChange(
    () =>
      manageWorkflowColumn(
        workflow,
        key,
        status ? { action: 'clear' } : { action: 'assign', status_code: code.trim() },
      ),
    {
      touches: columnKeys(workflow),
      onFailure,
      onDone() {
        setTyped(undefined);
        showSuccessToast(t(status ? 'orders.columnStatusCleared' : 'orders.columnStatusAssigned'));
      },
    },
  );

  function assign(event: FormEvent) {
    event.preventDefault();
    // The return key gives the column a status, and never takes one away.
    if (!status) mutate();
  }

  return (
    <SettingsPart
      title={t('orders.columnAssignStatusTitle')}
      hint={t(status ? 'orders.columnAssignStatusMappedHint' : 'orders.columnAssignStatusHint')}
    >
      <form onSubmit={assign}>
        <TextInput
          label={t('orders.columnStatusCode')}
          dir="ltr"
          spellCheck={false}
          autoCapitalize="none"
          value={code}
          readOnly={Boolean(status) && isLocked}
          onChange={(event) => setTyped(event.currentTarget.value)}
        />
        <Button
          type={status ? 'button' : 'submit'}
          onClick={status ? () => mutate() : undefined}
          mt="sm"
          loading={isPending}
          disabled={status ? can_clear_status === false || isLocked : !code.trim()}
        >
          {t(status ? 'orders.columnClearStatus' : 'orders.columnAssignStatus')}
        </Button>
      </form>
      {isLocked && (
        <Text size="sm" c="orange">
          {t('orders.columnStatusLockedHint', { count: column.referencing_order_count ?? 0 })}
        </Text>
      )}
    </SettingsPart>
  );
}
