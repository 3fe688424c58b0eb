import { Alert } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import IconCalendarEvent from '@tabler/icons-react/icons/IconCalendarEvent';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { stockQueries } from '../../api/stock/inventory';
import { itemCode } from '../../shared/stock/itemCode';
import classes from './inventory.module.css';

const MOST_SHOWN = 5;
const SOON = 30;

/** What runs out, and what goes off. */
export function StockWarnings() {
  const { t } = useTranslation();
  const low = useQuery(stockQueries.low()).data ?? [];
  const lots = useQuery(stockQueries.expiring(SOON)).data ?? [];
  if (low.length + lots.length === 0) return null;
  return (
    <div className={classes.warnings}>
      {low.length > 0 && (
        <Alert
          className={classes.low}
          classNames={{ body: classes.body }}
          color="orange"
          icon={<IconAlertTriangle size={18} stroke={1.6} />}
          title={t('inventory.lowStock.title', { count: low.length })}
        >
          {/* biome-ignore lint/a11y/noNoninteractiveTabindex: on the phone it scrolls, also by keyboard */}
          <ul tabIndex={0}>
            {low.slice(0, MOST_SHOWN).map((item) => (
              <li key={itemCode(item)}>
                {t('inventory.lowStock.row', {
                  sku: itemCode(item),
                  available: Number(item.available),
                  point: Number(item.reorder_point),
                })}
              </li>
            ))}
          </ul>
        </Alert>
      )}
      {lots.length > 0 && (
        <Alert
          className={classes.lots}
          color="orange"
          icon={<IconCalendarEvent size={18} stroke={1.6} />}
          title={t('inventory.lots.bannerTitle', { count: lots.length })}
        />
      )}
    </div>
  );
}
