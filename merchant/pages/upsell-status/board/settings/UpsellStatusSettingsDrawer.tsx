import { Switch, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { SideDrawer } from '../../../../../common/office/SideDrawer';
import { toastFailure } from '../../../../../common/office/toasts';
import { advancedSettingsChange, advancedSettingsQuery } from '../../../../api/orders/orderSettings';
import { dataQueueQueries } from '../../../../api/sales/dataQueues';
import { statusDefinitionLabel } from '../../../../api/sales/statusDefinitions';
import { BucketBin } from '../../../../shared/salesBoards/settings/BucketBin';
import { BucketButton } from '../../../../shared/salesBoards/settings/BucketButton';
import { BucketVisibility } from '../../../../shared/salesBoards/settings/BucketVisibility';
import { NewBucketForm } from '../../../../shared/salesBoards/settings/NewBucketForm';
import { SettingsBox } from '../../../../shared/salesBoards/settings/SettingsBox';
import { useStatusDefinitions } from '../../../../shared/salesBoards/useStatusDefinitions';
import { DataQueueEditor } from './DataQueueEditor';
import { StatusDefinitionEditor } from './StatusDefinitionEditor';
import classes from './UpsellStatusSettingsDrawer.module.css';

interface UpsellStatusSettingsDrawerProps {
  opened: boolean;
  onClose: () => void;
}

/** Settings for the board's buckets, and for the transfers between them. */
export function UpsellStatusSettingsDrawer({ opened, onClose }: UpsellStatusSettingsDrawerProps) {
  const { t } = useTranslation();
  return (
    <SideDrawer opened={opened} onClose={onClose} title={t('upsellStatus.statusSettings')} size="xl">
      <Settings />
    </SideDrawer>
  );
}

function Settings() {
  const { t } = useTranslation();
  const [chosen, setChosen] = useState<string | null>(null);
  const buckets = useStatusDefinitions('upselling', setChosen);
  const queues = useQuery(dataQueueQueries.all());
  const { active } = buckets;
  const allQueues = queues.data ?? [];

  const bucket = active.find(({ code }) => code === chosen);
  const queue = allQueues.find(({ code }) => code === chosen);
  // Falls back to the first one if none is selected, or if the selected one was removed.
  const shown = bucket ?? queue ?? active[0] ?? allQueues[0];

  return (
    <div className={classes.layout}>
      <div className={classes.side}>
        <FailureAlert error={buckets.query.error} onRetry={buckets.query.refetch} />
        <FailureAlert error={queues.error} onRetry={queues.refetch} />
        <DragSwitch />
        <NewBucketForm module="upselling" onCreated={setChosen} />
        <SettingsBox title={t('upsellStatus.statusListTitle')} height={180}>
          {active.map((one) => (
            <BucketButton
              key={one.code}
              label={statusDefinitionLabel(one, t)}
              isSystem={one.is_system}
              isChosen={one.code === shown?.code}
              onClick={() => setChosen(one.code)}
            />
          ))}
        </SettingsBox>
        <SettingsBox title={t('upsellStatus.dataQueueListTitle')} height={160}>
          {allQueues.map((one) => (
            <BucketButton
              key={one.code}
              label={one.label}
              isChosen={one.code === shown?.code}
              onClick={() => setChosen(one.code)}
            />
          ))}
        </SettingsBox>
        <BucketBin module="upselling" buckets={buckets} asksFirst />
        <BucketVisibility module="upselling" buckets={active} />
      </div>
      <div className={classes.editor}>
        {!shown && !buckets.query.isPending && <Text c="dimmed">{t('upsellStatus.noStatusSelected')}</Text>}
        {shown && 'label_bn' in shown && (
          <StatusDefinitionEditor key={shown.code} bucket={shown} buckets={buckets} queues={allQueues} />
        )}
        {shown && !('label_bn' in shown) && (
          <DataQueueEditor key={shown.code} queue={shown} buckets={active} queues={allQueues} />
        )}
      </div>
    </div>
  );
}

/** Applies to the whole company. */
function DragSwitch() {
  const { t } = useTranslation();
  const { data } = useQuery(advancedSettingsQuery());
  const change = useChange(advancedSettingsChange, {
    onFailure: toastFailure,
  });
  return (
    <SettingsBox title={t('upsellStatus.globalSettings')}>
      <Switch
        label={t('upsellStatus.allowDragToReorder')}
        checked={data ? data.toggles.upsell_status_drag_enabled !== false : false}
        disabled={!data || change.isPending}
        onChange={(event) =>
          change.press({ toggles: { upsell_status_drag_enabled: event.currentTarget.checked } })
        }
      />
    </SettingsBox>
  );
}
