import { Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { PRODUCT_STATUS_OPTIONS, productStatusColor } from '../../../api/stock/products';

/** Unknown statuses are shown as their code. */
export function ProductStatusBadge({ status }: { status: string }) {
  const { t } = useTranslation();
  const known = PRODUCT_STATUS_OPTIONS.find(({ value }) => value === status);
  return (
    <Badge color={productStatusColor(status)} miw="max-content">
      {known ? t(known.labelKey) : status}
    </Badge>
  );
}
