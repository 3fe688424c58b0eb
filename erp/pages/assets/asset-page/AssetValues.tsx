import { Anchor, Divider, Group, Text, Title } from '@mantine/core';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import type { FixedAsset } from '../../../api/treasury/assets';
import { useTranslation } from '../../../frame/useTranslation';
import { maxDecimals } from '../../../shared/figures/decimals';
import { MoneyText } from '../../../shared/MoneyText';
import { StatusBadge } from '../../../shared/StatusBadge';
import classes from './asset.module.css';

/** Cost, accumulated depreciation and net book value. */
export function AssetValues({ asset }: { asset: FixedAsset }) {
  const { t } = useTranslation();
  const bookValue = asset.nbv ?? '0';
  const writtenOff = asset.accumulated_depreciation_live ?? asset.accum_depreciation;
  const decimals = maxDecimals([asset.cost, writtenOff, bookValue], (amount) => amount);
  const share = Number(asset.cost) > 0 ? Math.min(100, (Number(bookValue) / Number(asset.cost)) * 100) : 0;
  return (
    <PageCard>
      <Group gap="xs">
        <Title order={2} size="h3">
          <bdi>{asset.name}</bdi>
        </Title>
        <StatusBadge
          status={asset.status}
          label={t(`common.option.${asset.status as 'active'}`, { defaultValue: asset.status })}
        />
      </Group>
      <Text size="sm" c="dimmed">
        {asset.method} · {t('common.field.inService')} <Ltr>{asset.start_on}</Ltr>
      </Text>
      <Divider my="sm" />
      <div className={classes.row}>
        <Text c="dimmed">{t('common.field.cost')}</Text>
        <MoneyText value={asset.cost} decimals={decimals} />
      </div>
      <div className={classes.row}>
        <Text c="dimmed">{t('assets.detail.accumulatedDepreciation')}</Text>
        <MoneyText value={writtenOff} decimals={decimals} />
      </div>
      <div className={`${classes.row} ${classes.sum}`}>
        <Text fw={600}>{t('assets.detail.netBookValue')}</Text>
        <Text component="div" fz={26} fw={700}>
          <MoneyText value={bookValue} decimals={decimals} />
        </Text>
      </div>
      <div className={classes.bar} aria-hidden>
        <div style={{ width: `${share}%` }} />
      </div>
      {asset.vendor_bill_id !== null && (
        <Text size="sm">
          {t('assets.detail.sourceBill')}:{' '}
          <Anchor component={Link} to={`/ap/bills/${asset.vendor_bill_id}`} size="sm">
            <Ltr>#{asset.vendor_bill_id}</Ltr>
          </Anchor>
        </Text>
      )}
      {asset.disposal_je_id !== null && (
        <Text size="sm" c="dimmed">
          {t('assets.detail.disposalJe')}{' '}
          <Ltr>
            #{asset.disposal_je_id} · {asset.disposed_at}
          </Ltr>
        </Text>
      )}
    </PageCard>
  );
}
