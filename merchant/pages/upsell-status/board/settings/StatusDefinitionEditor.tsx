import { ActionIcon, Alert, Badge, Button, Group, NativeSelect, Stack, Text, Title } from '@mantine/core';
import IconArrowDown from '@tabler/icons-react/icons/IconArrowDown';
import IconArrowUp from '@tabler/icons-react/icons/IconArrowUp';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../../common/office/toasts';
import type { DataQueue } from '../../../../api/sales/dataQueues';
import {
  type BucketDefinition,
  bucketChanges,
  statusDefinitionLabel,
} from '../../../../api/sales/statusDefinitions';
import { BucketTextForm } from '../../../../shared/salesBoards/settings/BucketTextForm';
import { SettingsBox } from '../../../../shared/salesBoards/settings/SettingsBox';
import type { StatusDefinitions } from '../../../../shared/salesBoards/useStatusDefinitions';
import { TransferRules } from './TransferRules';

interface StatusDefinitionEditorProps {
  bucket: BucketDefinition;
  buckets: StatusDefinitions;
  queues: readonly DataQueue[];
}

/** Settings of a bucket. Built-in ones keep their code, and can't be emptied or hidden. */
export function StatusDefinitionEditor({ bucket, buckets, queues }: StatusDefinitionEditorProps) {
  const { t } = useTranslation();
  const { code, is_system: isSystem } = bucket;
  const { active, update, isUpdating } = buckets;
  const index = active.findIndex((one) => one.code === code);
  return (
    <>
      <Group gap="sm">
        <Title order={3} dir="auto">
          {statusDefinitionLabel(bucket, t)}
        </Title>
        <Badge color={isSystem ? 'gray' : 'teal'}>
          {t(isSystem ? 'common.system' : 'upsellStatus.customStatus')}
        </Badge>
      </Group>
      <SettingsBox title={t('upsellStatus.statusRenameTitle')}>
        <BucketTextForm
          label={t('upsellStatus.statusLabel')}
          value={bucket.label_bn}
          isSaving={isUpdating}
          onSave={(label_bn) => update(code, { label_bn })}
        />
      </SettingsBox>
      {!isSystem && (
        <SettingsBox title={t('upsellStatus.statusCodeTitle')}>
          <BucketTextForm
            isCode
            label={t('upsellStatus.statusCode')}
            value={code}
            isSaving={isUpdating}
            onSave={(next) => update(code, { code: next })}
          />
        </SettingsBox>
      )}
      <SettingsBox title={t('upsellStatus.statusOrder')}>
        <Group gap="sm">
          <ActionIcon
            variant="default"
            aria-label={t('upsellStatus.moveUp')}
            title={t('upsellStatus.moveUp')}
            disabled={index <= 0 || buckets.isMoving}
            onClick={() => buckets.move(code, -1)}
          >
            <IconArrowUp size={18} stroke={1.6} />
          </ActionIcon>
          <ActionIcon
            variant="default"
            aria-label={t('upsellStatus.moveDown')}
            title={t('upsellStatus.moveDown')}
            disabled={index === active.length - 1 || buckets.isMoving}
            onClick={() => buckets.move(code, 1)}
          >
            <IconArrowDown size={18} stroke={1.6} />
          </ActionIcon>
        </Group>
      </SettingsBox>
      {!isSystem && (
        <MoveAllContacts from={code} targets={active.filter((one) => !one.is_system && one.code !== code)} />
      )}
      <TransferRules from={code} buckets={active} queues={queues} />
      {!isSystem && (
        <Alert color="orange" title={t('upsellStatus.dangerZone')}>
          <Stack gap="sm" align="flex-start">
            {t('upsellStatus.hideStatusHint')}
            <Button
              color="orange"
              loading={buckets.isRemoving}
              // Remounts the button for each bucket, so that a double click can't also hide the next one.
              key={code}
              onClick={() => buckets.hide(code)}
            >
              {t('upsellStatus.statusHide')}
            </Button>
          </Stack>
        </Alert>
      )}
    </>
  );
}

function MoveAllContacts({ from, targets }: { from: string; targets: readonly BucketDefinition[] }) {
  const { t } = useTranslation();
  const [to, setTo] = useState('');
  const transfer = useChange(bucketChanges.transfer, {
    onDone({ moved }) {
      showSuccessToast(t('upsellStatus.statusTransferred', { count: moved }));
      setTo('');
    },
  });
  if (targets.length === 0) return null;
  return (
    <SettingsBox title={t('upsellStatus.dataTransferTitle')}>
      <Text size="sm" c="dimmed">
        {t('upsellStatus.moveAllContactsHint')}
      </Text>
      <Group gap="sm" align="flex-end" mt="xs">
        <NativeSelect
          flex={1}
          miw={180}
          label={t('upsellStatus.dataTransferTo')}
          value={to}
          onChange={(event) => setTo(event.currentTarget.value)}
          data={[
            { value: '', label: t('upsellStatus.dataTransferToPlaceholder') },
            ...targets.map((bucket) => ({ value: bucket.code, label: statusDefinitionLabel(bucket, t) })),
          ]}
        />
        <Button
          disabled={!to}
          loading={transfer.isPending}
          onClick={() => transfer.press({ module: 'upselling', from, to })}
        >
          {t('upsellStatus.moveAllContactsAction')}
        </Button>
      </Group>
      <FailureAlert error={transfer.error} />
    </SettingsBox>
  );
}
