import { Anchor } from '@mantine/core';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import type { FixedAsset } from '../../../api/treasury/assets';
import { useTranslation } from '../../../frame/useTranslation';
import { StatusBadge } from '../../../shared/StatusBadge';

export function AssetStatus({ status }: { status: string }) {
  const { t } = useTranslation();
  return (
    <StatusBadge status={status} label={t(`common.option.${status as 'active'}`, { defaultValue: status })} />
  );
}

/** The document with which the asset was bought. */
export function AssetSource({ asset }: { asset: FixedAsset }) {
  const { t } = useTranslation();
  if (asset.vendor_bill_id !== null) {
    return (
      <Anchor component={Link} to={`/ap/bills/${asset.vendor_bill_id}`} size="sm">
        {t('assets.table.bill')} <Ltr>#{asset.vendor_bill_id}</Ltr>
      </Anchor>
    );
  }
  if (asset.purchase_entry_id !== null) {
    return (
      <>
        {t('assets.table.entry')} <Ltr>#{asset.purchase_entry_id}</Ltr>
      </>
    );
  }
  if (asset.journal_entry_id === null) return '—';
  return (
    <>
      {t('assets.table.manual')} <Ltr>#{asset.journal_entry_id}</Ltr>
    </>
  );
}
