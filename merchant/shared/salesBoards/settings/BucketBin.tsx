import { Button, Group, Modal, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type BoardModule, statusDefinitionLabel } from '../../../api/sales/statusDefinitions';
import type { StatusDefinitions } from '../useStatusDefinitions';

interface BucketBinProps {
  module: BoardModule;
  buckets: StatusDefinitions;
  /** Requires a second click on the same bucket to delete it permanently. */
  asksFirst?: boolean;
}

/** The recycle bin for buckets, where they can be restored or deleted permanently. */
export function BucketBin({ module, buckets, asksFirst = false }: BucketBinProps) {
  const { t } = useTranslation();
  const [opened, { open, close }] = useDisclosure();
  const [armed, setArmed] = useState<string | null>(null);
  const { inactive, isRemoving, isUpdating } = buckets;
  const isBusy = isRemoving || isUpdating;

  function remove(code: string) {
    if (asksFirst && armed !== code) setArmed(code);
    else {
      setArmed(null);
      buckets.removeForGood(code);
    }
  }

  return (
    <>
      <Button onClick={open}>
        {t('upsellStatus.recycleBinTitle')} ({inactive.length})
      </Button>
      <Modal opened={opened} onClose={close} title={t('upsellStatus.recycleBinTitle')} size={560}>
        <Stack>
          <Text c="dimmed">
            {t(inactive.length > 0 ? 'upsellStatus.recycleBinHint' : 'upsellStatus.recycleBinEmpty')}
          </Text>
          {inactive.map((bucket) => (
            <Group key={bucket.code} gap="sm">
              <Text fw={600} flex={1} dir="auto">
                {statusDefinitionLabel(bucket, t, module)}
              </Text>
              <Button disabled={isBusy} onClick={() => buckets.update(bucket.code, { active: true })}>
                {t('common.restore')}
              </Button>
              <Button
                color="red"
                variant={armed === bucket.code ? 'filled' : 'light'}
                disabled={isBusy}
                // Remounts the button for the second step, so that a double click can't confirm the deletion.
                key={String(armed === bucket.code)}
                onClick={() => remove(bucket.code)}
              >
                {t(armed === bucket.code ? 'upsellStatus.permanentDeleteConfirm' : 'common.delete')}
              </Button>
            </Group>
          ))}
        </Stack>
      </Modal>
    </>
  );
}
