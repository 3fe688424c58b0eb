import { Badge, Code, Group, TextInput, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { type DataQueue, dataQueueChanges } from '../../../../api/sales/dataQueues';
import type { BucketDefinition } from '../../../../api/sales/statusDefinitions';
import { SettingsBox } from '../../../../shared/salesBoards/settings/SettingsBox';
import { TransferRules } from './TransferRules';

interface DataQueueEditorProps {
  queue: DataQueue;
  buckets: readonly BucketDefinition[];
  queues: readonly DataQueue[];
}

export function DataQueueEditor({ queue, ...places }: DataQueueEditorProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { label: queue.label, sub_label: queue.sub_label ?? '' },
    change: dataQueueChanges.rename,
    input: (_, { label, sub_label }) => ({
      code: queue.code,
      opened: { label: queue.label, sub_label: queue.sub_label },
      edited: { label: label.trim(), sub_label: sub_label.trim() || null },
    }),
    onSaved: () => showSuccessToast(t('upsellStatus.statusUpdated')),
  });
  const { label, sub_label } = form.values;
  const isNew = label.trim() !== queue.label || sub_label.trim() !== (queue.sub_label ?? '');

  return (
    <>
      <Group gap="sm">
        <Title order={3} dir="auto">
          {queue.label}
        </Title>
        <Badge color="blue">{t('upsellStatus.dataQueueSource')}</Badge>
      </Group>
      <SettingsBox title={t('upsellStatus.statusRenameTitle')}>
        <FormFrame form={form} isIncomplete={!isNew || !label.trim()}>
          <TextInput label={t('upsellStatus.statusLabel')} {...form.field('label')} />
          <TextInput
            label={t('upsellStatus.dataQueueSubLabel')}
            placeholder={t('upsellStatus.dataQueueSubLabelPlaceholder')}
            {...form.field('sub_label')}
          />
        </FormFrame>
      </SettingsBox>
      <SettingsBox title={t('upsellStatus.statusCode')}>
        <Code dir="ltr">{queue.code}</Code>
      </SettingsBox>
      <TransferRules from={queue.code} {...places} />
    </>
  );
}
