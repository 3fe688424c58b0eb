import { Badge, Button, Card, Group, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { formatBnDateTime } from '../../../../../common/office/values/dates';
import { COMMISSION_STATUS_COLORS, COMMISSION_STATUS_LABEL_KEYS } from '../../../../api/staff/commissions';
import {
  type CrossSellCommission,
  type CrossSellItem,
  crossSellChanges,
} from '../../../../api/staff/crossSell';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { Figure } from '../../../../shared/analytics/Figure';
import { useEmployees } from '../../../../shared/commissions/useEmployees';
import { FlaggedBadge } from '../crossSellColumns';

/** An item that an agent has added, with its commission. */
export function CommissionRow({ orderId, item }: { orderId: number; item: CrossSellItem }) {
  const { t } = useTranslation();
  const { nameOf } = useEmployees();
  const { item_name, created_by, created_at, is_price_override, commission } = item;
  return (
    <Card padding="sm">
      <Group justify="space-between">
        <b dir="auto">{item_name}</b>
        {is_price_override && <FlaggedBadge />}
      </Group>
      <Text size="sm" c="dimmed">
        {t('crossSell.columnEmployee')}: <bdi>{nameOf(created_by)}</bdi>
        {created_at && ` · ${formatBnDateTime(created_at)}`}
      </Text>
      {commission ? (
        <Commission orderId={orderId} commission={commission} />
      ) : (
        <Text c="dimmed">{t('crossSell.noCommission')}</Text>
      )}
    </Card>
  );
}

function Commission({ orderId, commission }: { orderId: number; commission: CrossSellCommission }) {
  const { t } = useTranslation();
  const { id, status, rate_pct, rate_amount } = commission;
  const step = useChange(crossSellChanges.setStatus, { isDone: (sent) => sent.status === status });
  const next = status === 'provisional' ? 'approved' : status === 'approved' ? 'paid' : null;
  const facts = [
    [t('crossSell.commissionRate'), rate_pct ? `${rate_pct}%` : rate_amount || '—'],
    [t('crossSell.commissionGross'), commission.gross_commission],
    [t('crossSell.commissionDeliveryDeduction'), commission.delivery_deduction],
  ];
  return (
    <>
      <Group gap="md" mt="xs">
        {facts.map(([label, value]) => (
          <span key={label}>
            {label}: <Figure value={value} />
          </span>
        ))}
        <span>
          {t('crossSell.commissionNet')}: <Figure strong value={commission.net_commission} />
        </span>
        <Group gap="xs" ms="auto">
          <Badge color={COMMISSION_STATUS_COLORS[status] ?? 'gray'}>
            {COMMISSION_STATUS_LABEL_KEYS[status] ? t(COMMISSION_STATUS_LABEL_KEYS[status]) : status}
          </Badge>
          {next && (
            <ShowIfPermitted code="action.order.manage_cross_sell_commissions">
              <Button
                size="compact-sm"
                variant="light"
                color="teal"
                loading={step.shown !== undefined}
                // Remounts the button for each step, so that a double click can't trigger the next one.
                key={next}
                onClick={() => step.press({ id, order_id: orderId, status: next })}
              >
                {t(next === 'approved' ? 'crossSell.approveCommission' : 'crossSell.markCommissionPaid')}
              </Button>
            </ShowIfPermitted>
          )}
        </Group>
      </Group>
      <FailureAlert error={step.error} />
    </>
  );
}
