import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import IconCalendarEvent from '@tabler/icons-react/icons/IconCalendarEvent';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { NoticeLine } from '../../../common/notices/NoticeLine';
import { type LowStockItem, stockQueries } from '../../api/stock/inventory';
import classes from './inventory.module.css';
import { itemCode } from './shared/itemCode';
import { StockFailure } from './shared/StockFailure';

const MAX_SHOWN = 5;
const EXPIRING_SOON_DAYS = 30;

/** Warnings about low stock and lots that expire soon. */
export function StockWarnings() {
  const { t } = useTranslation();
  const queries = {
    low: useQuery(stockQueries.low()),
    lots: useQuery(stockQueries.expiring(EXPIRING_SOON_DAYS)),
  };
  const low = queries.low.data ?? [];
  const lots = queries.lots.data ?? [];
  const failed = Object.values(queries).filter(({ isError }) => isError);
  return (
    <>
      <StockFailure
        error={failed[0]?.error}
        onRetry={() => Promise.all(failed.map(({ refetch }) => refetch()))}
      />
      {low.length + lots.length > 0 && (
        <div className={classes.warnings}>
          {low.length > 0 && <LowStock items={low} />}
          {lots.length > 0 && (
            <NoticeLine
              color="orange"
              icon={<IconCalendarEvent size={18} stroke={1.6} />}
              folded={
                <b>
                  <bdi>{t('inventory.lots.bannerTitle', { count: lots.length })}</bdi>
                </b>
              }
            />
          )}
        </div>
      )}
    </>
  );
}

/** Collapsed to one line, however many items there are. A click expands the list. */
function LowStock({ items }: { items: readonly LowStockItem[] }) {
  const { t } = useTranslation();
  const title = <bdi>{t('inventory.lowStock.title', { count: items.length })}</bdi>;
  const rows = items.slice(0, MAX_SHOWN).map((item) => ({
    key: itemCode(item),
    text: t('inventory.lowStock.row', {
      sku: itemCode(item),
      available: Number(item.available),
      point: Number(item.reorder_point),
    }),
  }));
  return (
    <NoticeLine
      color="orange"
      icon={<IconAlertTriangle size={18} stroke={1.6} />}
      title={title}
      folded={
        <>
          <b>{title}</b> {rows.map(({ text }) => text).join(' · ')}
        </>
      }
    >
      <ul className={classes.low}>
        {rows.map(({ key, text }) => (
          <li key={key}>
            <bdi>{text}</bdi>
          </li>
        ))}
      </ul>
    </NoticeLine>
  );
}
