import { Button, Group, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { columnChanges } from '../../../../api/orders/orderWorkflows';
import { type ColumnPartProps, SettingsPart } from './SettingsPart';

export function ColumnNamesForm({ workflow, column }: ColumnPartProps) {
  const { t } = useTranslation();
  const stored = { bn: column.label_bn, en: column.label_en ?? '' };
  const [typed, setTyped] = useState<Partial<typeof stored>>({});
  const names = { ...stored, ...typed };
  const label_bn = names.bn.trim();
  const label_en = names.en.trim();
  const { press, isPending, error } = useChange(columnChanges.rename, {
    onDone() {
      setTyped({});
      showSuccessToast(t('settings.workflowColumnsRenamed'));
    },
  });

  function save(event: FormEvent) {
    event.preventDefault();
    press({
      workflow,
      column: column.column_key,
      opened: { label_bn: stored.bn, label_en: stored.en },
      edited: { label_bn, label_en },
    });
  }

  return (
    <SettingsPart error={error} title={t('settings.workflowColumnsRename')}>
      <form onSubmit={save}>
        <Group align="end" gap="sm" grow>
          <TextInput
            label={t('settings.workflowColumnsLabel')}
            value={names.bn}
            onChange={(event) => setTyped({ ...typed, bn: event.currentTarget.value })}
          />
          <TextInput
            label={t('settings.workflowColumnsLabelEn')}
            value={names.en}
            onChange={(event) => setTyped({ ...typed, en: event.currentTarget.value })}
          />
        </Group>
        <Button
          type="submit"
          variant="light"
          color="teal"
          mt="sm"
          loading={isPending}
          disabled={!label_bn || (label_bn === stored.bn && label_en === stored.en)}
        >
          {t('common.save')}
        </Button>
      </form>
    </SettingsPart>
  );
}
