import { Switch, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { toastFailure } from '../../../../../common/office/toasts';
import type { DataQueue } from '../../../../api/sales/dataQueues';
import { type BucketDefinition, statusDefinitionLabel } from '../../../../api/sales/statusDefinitions';
import { upsellChanges, upsellQueries } from '../../../../api/sales/upsellStatus';
import { SettingsBox } from '../../../../shared/salesBoards/settings/SettingsBox';

interface TransferRulesProps {
  from: string;
  buckets: readonly BucketDefinition[];
  queues: readonly DataQueue[];
}

/** Rules for where the contacts of a bucket or data queue may be transferred. */
export function TransferRules({ from, buckets, queues }: TransferRulesProps) {
  const { t } = useTranslation();
  const rules = useQuery(upsellQueries.transitions(from));
  const { press, isPending } = useChange(upsellChanges.allowTransfer, {
    onFailure: toastFailure,
  });
  const targets = [
    ...buckets.map((bucket) => ({ code: bucket.code, label: statusDefinitionLabel(bucket, t) })),
    ...queues.map(({ code, label }) => ({ code, label, description: t('upsellStatus.dataQueueTarget') })),
  ].filter(({ code }) => code !== from);

  return (
    <SettingsBox title={t('upsellStatus.transferRulesTitle')} height={280}>
      <Text size="sm" c="dimmed">
        {t('upsellStatus.transferRulesHint')}
      </Text>
      <Loaded query={rules}>
        {(data) =>
          targets.map(({ code, ...named }) => (
            <Switch
              key={code}
              my="xs"
              {...named}
              checked={data.some((rule) => rule.to_status_code === code && rule.active)}
              disabled={isPending}
              onChange={(event) =>
                press({ from_code: from, to_code: code, enabled: event.currentTarget.checked })
              }
            />
          ))
        }
      </Loaded>
    </SettingsBox>
  );
}
