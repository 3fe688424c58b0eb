import { NativeSelect, Text, Textarea } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { orderStatusLabel } from '../../../api/orders/orderLabels';
import type { OrderStatus } from '../../../api/orders/orderWorkflows';

export interface ForcedStatus {
  /** Empty until one is chosen. */
  target: string;
  reason: string;
}

export const NO_FORCED_STATUS: ForcedStatus = { target: '', reason: '' };
export const canForceStatus = ({ target, reason }: ForcedStatus) => target !== '' && reason.trim() !== '';

interface ForceStatusFieldsProps {
  value: ForcedStatus;
  onChange: (value: ForcedStatus) => void;
  statuses: readonly OrderStatus[];
}

/** The status that is set regardless of the transition rules, and the reason. Final statuses are not offered. */
export function ForceStatusFields({ value, onChange, statuses }: ForceStatusFieldsProps) {
  const { t } = useTranslation();
  const targets = statuses
    .filter(({ category }) => !category.startsWith('terminal_'))
    .map((status) => ({ value: status.code, label: orderStatusLabel(status, t) }))
    .sort((one, other) => one.label.localeCompare(other.label));
  return (
    <>
      <NativeSelect
        data-autofocus
        required
        label={t('orders.adminOverride.to')}
        data={[{ value: '', label: t('orders.adminOverride.toPlaceholder') }, ...targets]}
        value={value.target}
        onChange={(event) => onChange({ ...value, target: event.currentTarget.value })}
      />
      <Textarea
        required
        autosize
        minRows={3}
        label={t('orders.adminOverride.reason')}
        placeholder={t('orders.adminOverride.reasonPlaceholder')}
        value={value.reason}
        onChange={(event) => onChange({ ...value, reason: event.currentTarget.value })}
      />
      <Text size="sm" c="var(--mantine-color-orange-text)">
        {t('orders.adminOverride.warning')}
      </Text>
    </>
  );
}
