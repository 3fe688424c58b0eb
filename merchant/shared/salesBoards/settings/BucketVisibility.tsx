import { Switch } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import {
  type BoardModule,
  type BucketDefinition,
  statusDefinitionLabel,
} from '../../../api/sales/statusDefinitions';
import { useHiddenCards } from '../useHiddenCards';
import { SettingsBox } from './SettingsBox';

/** Selects the buckets that have a tab in this browser. */
export function BucketVisibility({
  module,
  buckets,
}: {
  module: BoardModule;
  buckets: readonly BucketDefinition[];
}) {
  const { t } = useTranslation();
  const { hidden, toggle } = useHiddenCards(module);
  return (
    <SettingsBox title={t('upsellStatus.statusVisibility')} height={140}>
      {buckets.map((bucket) => (
        <Switch
          key={bucket.code}
          label={<bdi>{statusDefinitionLabel(bucket, t, module)}</bdi>}
          checked={!hidden.has(bucket.code)}
          onChange={() => toggle(bucket.code)}
        />
      ))}
    </SettingsBox>
  );
}
