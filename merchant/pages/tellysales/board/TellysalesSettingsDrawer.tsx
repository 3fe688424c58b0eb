import { ActionIcon, Button, Group, Stack } from '@mantine/core';
import IconArrowDown from '@tabler/icons-react/icons/IconArrowDown';
import IconArrowUp from '@tabler/icons-react/icons/IconArrowUp';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { SideDrawer } from '../../../../common/office/SideDrawer';
import { statusDefinitionLabel } from '../../../api/sales/statusDefinitions';
import { BucketBin } from '../../../shared/salesBoards/settings/BucketBin';
import { BucketButton } from '../../../shared/salesBoards/settings/BucketButton';
import { BucketTextForm } from '../../../shared/salesBoards/settings/BucketTextForm';
import { BucketVisibility } from '../../../shared/salesBoards/settings/BucketVisibility';
import { NewBucketForm } from '../../../shared/salesBoards/settings/NewBucketForm';
import { SettingsBox } from '../../../shared/salesBoards/settings/SettingsBox';
import { useStatusDefinitions } from '../../../shared/salesBoards/useStatusDefinitions';

/** Settings for the buckets of the telesales board. */
export function TellysalesSettingsDrawer({ opened, onClose }: { opened: boolean; onClose: () => void }) {
  const { t } = useTranslation();
  return (
    <SideDrawer opened={opened} onClose={onClose} title={t('tellysales.statusSettings')}>
      <Settings />
    </SideDrawer>
  );
}

function Settings() {
  const { t } = useTranslation();
  const [chosen, setChosen] = useState<string | null>(null);
  const buckets = useStatusDefinitions('tellysales', setChosen);
  const { active, isMoving, move } = buckets;
  const shown = active.find(({ code }) => code === chosen) ?? active[0];
  return (
    <Stack gap="lg">
      <FailureAlert error={buckets.query.error} onRetry={buckets.query.refetch} />
      <NewBucketForm module="tellysales" onCreated={setChosen} />
      <SettingsBox title={t('upsellStatus.statusListTitle')} height={220}>
        {active.map((bucket, index) => (
          <Group key={bucket.code} gap={4} wrap="nowrap">
            <BucketButton
              label={statusDefinitionLabel(bucket, t, 'tellysales')}
              isSystem={bucket.is_system}
              isChosen={bucket === shown}
              onClick={() => setChosen(bucket.code)}
            />
            <ActionIcon
              aria-label={`${t('upsellStatus.moveUp')}: ${bucket.label_bn}`}
              title={t('upsellStatus.moveUp')}
              disabled={index === 0 || isMoving}
              onClick={() => move(bucket.code, -1)}
            >
              <IconArrowUp size={18} stroke={1.6} />
            </ActionIcon>
            <ActionIcon
              aria-label={`${t('upsellStatus.moveDown')}: ${bucket.label_bn}`}
              title={t('upsellStatus.moveDown')}
              disabled={index === active.length - 1 || isMoving}
              onClick={() => move(bucket.code, 1)}
            >
              <IconArrowDown size={18} stroke={1.6} />
            </ActionIcon>
          </Group>
        ))}
      </SettingsBox>
      {shown && (
        <SettingsBox title={t('upsellStatus.statusRenameTitle')}>
          <BucketTextForm
            key={shown.code}
            label={t('upsellStatus.statusLabel')}
            value={shown.label_bn}
            isSaving={buckets.isUpdating}
            onSave={(label_bn) => buckets.update(shown.code, { label_bn })}
          />
          {!shown.is_system && (
            <Button
              mt="sm"
              color="red"
              variant="light"
              loading={buckets.isRemoving}
              // Remounts the button for each bucket, so that a double click can't also hide the next one.
              key={shown.code}
              onClick={() => buckets.hide(shown.code)}
            >
              {t('upsellStatus.statusHide')}
            </Button>
          )}
        </SettingsBox>
      )}
      <BucketBin module="tellysales" buckets={buckets} />
      <BucketVisibility module="tellysales" buckets={active} />
    </Stack>
  );
}
