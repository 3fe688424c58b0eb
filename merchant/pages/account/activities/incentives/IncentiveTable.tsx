import { Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../../common/office/Ltr';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { formatQuantity, formatTaka } from '../../../../../common/office/values/amounts';
import {
  COMMISSION_STATUS_COLORS,
  INCENTIVE_TYPE_COLORS,
  INCENTIVE_TYPE_LABEL_KEYS,
  type IncentiveRow,
} from '../../../../api/staff/commissions';
import { formatDateBnOrDash } from '../../../../api/staff/wallet';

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
    <DataTable
      minWidth={1080}
      // Rows of several sources may share an id.
      rows={rows.map((row) => ({ ...row, id: `${row.source}:${row.id}` }))}
      emptyText={t('myActivities.empty')}
      columns={[
        {
          head: t('myActivities.type'),
          cell: ({ commission_type: type }) => (
            <Badge color={INCENTIVE_TYPE_COLORS[type] ?? 'gray'}>
              {INCENTIVE_TYPE_LABEL_KEYS[type] ? t(INCENTIVE_TYPE_LABEL_KEYS[type]) : type}
            </Badge>
          ),
        },
        {
          head: t('myActivities.order'),
          cell: ({ invoice_no, order_id }) => <Ltr>{invoice_no || `#${order_id}`}</Ltr>,
        },
        {
          head: t('myActivities.item'),
          cell: ({ item_name, qty }) => (
            <span>
              <bdi>{item_name || '—'}</bdi>
              {qty && ` ×${formatQuantity(qty)}`}
            </span>
          ),
        },
        {
          head: t('myActivities.rate'),
          end: true,
          cell: ({ rate_amount, rate_pct }) => (
            <Ltr>
              {rate_amount ? formatTaka(rate_amount) : rate_pct ? `${formatQuantity(rate_pct)}%` : '—'}
            </Ltr>
          ),
        },
        {
          head: t('myActivities.gross'),
          end: true,
          cell: ({ gross_commission }) => <Ltr>{formatTaka(gross_commission)}</Ltr>,
        },
        {
          head: t('myActivities.deduction'),
          end: true,
          cell: ({ delivery_deduction: amount }) => (
            <Ltr>{Number(amount) > 0 ? `−${formatTaka(amount)}` : '—'}</Ltr>
          ),
        },
        {
          head: t('myActivities.net'),
          end: true,
          cell: ({ net_commission }) => (
            <b>
              <Ltr>{formatTaka(net_commission)}</Ltr>
            </b>
          ),
        },
        {
          head: t('myActivities.statusLabel'),
          cell: ({ status }) => (
            <Badge color={COMMISSION_STATUS_COLORS[status] ?? 'gray'}>
              {t(`myActivities.status.${status}`, { defaultValue: status })}
            </Badge>
          ),
        },
        { head: t('myActivities.earnedAt'), cell: ({ computed_at }) => formatDateBnOrDash(computed_at) },
        { head: t('myActivities.lastAction'), cell: lastAction },
      ]}
    />
  );
}
