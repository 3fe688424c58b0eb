import { Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { formatQuantity, formatTaka } from '../../../../../common/office/values/amounts';
import { COMMISSION_STATUS_COLORS } from '../../../../api/staff/commissions';
import {
  INCENTIVE_TYPE_COLORS,
  INCENTIVE_TYPE_LABEL_KEYS,
  type IncentiveRow,
} from '../../../../api/staff/incentives';
import { formatDateBnOrDash } from '../../../../api/staff/wallet';
import { LongTable } from '../../../../shared/table/LongTable';

export function IncentiveTable({ rows }: { rows: readonly IncentiveRow[] }) {
  const { t } = useTranslation();
  const lastAction = ({
    last_action: code,
    last_action_by_name: name,
    last_action_at: at,
  }: Omit<IncentiveRow, 'id'>) => {
    if (!code) return '—';
    const text = t(`myActivities.action.${code}`, { defaultValue: code });
    return `${text}${name ? ` — ${name}` : ''} · ${formatDateBnOrDash(at)}`;
  };
  return (
    <LongTable
      minWidth={1080}
      // Rows of several sources may share an id.
      rows={rows.map((row) => ({ ...row, id: `${row.source}:${row.id}` }))}
      empty={t('myActivities.empty')}
      columns={[
        {
          head: t('myActivities.type'),
          phone: [3, 'start'],
          cell: ({ commission_type: type }) => (
            <Badge color={INCENTIVE_TYPE_COLORS[type] ?? 'gray'}>
              {INCENTIVE_TYPE_LABEL_KEYS[type] ? t(INCENTIVE_TYPE_LABEL_KEYS[type]) : type}
            </Badge>
          ),
        },
        {
          head: t('myActivities.order'),
          phone: [1, 'start'],
          cell: ({ invoice_no, order_id }) => <Ltr>{invoice_no || `#${order_id}`}</Ltr>,
        },
        {
          head: t('myActivities.item'),
          phone: [2, 'start'],
          cell: ({ item_name, qty }) => (
            <span>
              <bdi>{item_name || '—'}</bdi>
              {qty && ` ×${formatQuantity(qty)}`}
            </span>
          ),
        },
        {
          head: t('myActivities.rate'),
          phone: [4, 'start', 'named'],
          end: true,
          cell: ({ rate_amount, rate_pct }) => (
            <Ltr>
              {rate_amount ? formatTaka(rate_amount) : rate_pct ? `${formatQuantity(rate_pct)}%` : '—'}
            </Ltr>
          ),
        },
        {
          head: t('myActivities.gross'),
          phone: [4, 'next', 'named'],
          end: true,
          cell: ({ gross_commission }) => <Ltr>{formatTaka(gross_commission)}</Ltr>,
        },
        {
          head: t('myActivities.deduction'),
          phone: [4, 'end', 'named'],
          end: true,
          cell: ({ delivery_deduction: amount }) =>
            Number(amount) > 0 ? <Ltr>−{formatTaka(amount)}</Ltr> : '—',
        },
        {
          head: t('myActivities.net'),
          phone: [1, 'end'],
          end: true,
          cell: ({ net_commission }) => (
            <b>
              <Ltr>{formatTaka(net_commission)}</Ltr>
            </b>
          ),
        },
        {
          head: t('myActivities.statusLabel'),
          phone: [2, 'end'],
          cell: ({ status }) => (
            <Badge color={COMMISSION_STATUS_COLORS[status] ?? 'gray'}>
              {t(`myActivities.status.${status}`, { defaultValue: status })}
            </Badge>
          ),
        },
        {
          head: t('myActivities.earnedAt'),
          phone: [3, 'end'],
          cell: ({ computed_at }) => formatDateBnOrDash(computed_at),
        },
        { head: t('myActivities.lastAction'), phone: [5, 'start'], cell: lastAction },
      ]}
    />
  );
}
