import { Button, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { slugifyColumnKey } from '../../../../../common/office/values/slugs';
import { columnChanges } from '../../../../api/orders/orderWorkflows';
import { isStatusLocked } from './columnRules';
import { type ColumnPartProps, SettingsPart } from './SettingsPart';

/** Assigns a status to a column, which its orders then get, or removes it. */
export function ColumnStatusForm({ workflow, column }: ColumnPartProps) {
  const { t } = useTranslation();
  const { column_key: key, label_bn, maps_to_status_code: status, can_clear_status } = column;
  const [typed, setTyped] = useState<string>();
  const code = typed ?? status ?? slugifyColumnKey(label_bn, key);
  const isLocked = isStatusLocked(column);
  const { press, isPending, error } = useChange(columnChanges.manage, {
    onDone(_, { action }) {
      setTyped(undefined);
      showSuccessToast(t(action === 'clear' ? 'orders.columnStatusCleared' : 'orders.columnStatusAssigned'));
    },
  });

  function assign(event: FormEvent) {
    event.preventDefault();
    // Enter only assigns a status, and never removes one.
    if (!status) press({ workflow, column: key, action: 'assign', status_code: code.trim() });
  }

  return (
    <SettingsPart
      error={error}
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
          onClick={status ? () => press({ workflow, column: key, action: 'clear' }) : undefined}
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
