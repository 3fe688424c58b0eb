import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../../common/office/Ltr';
import type { CourierProvider, OrderRecord } from '../../../api/orders/customerIntelligence';
import classes from './intelligence.module.css';
import { courierFigures, networkFigures, type OrderFigures } from './readIntelligence';

const COLUMNS = [
  { labelKey: 'customerIntelligence.lineOrders', color: 'indigo' },
  { labelKey: 'customerIntelligence.lineDelivered', color: 'green' },
  { labelKey: 'customerIntelligence.lineCancelled', color: 'red' },
  { labelKey: 'customerIntelligence.lineSuccess', color: 'teal' },
] as const;

interface CourierTableProps {
  providers: readonly CourierProvider[];
  network: OrderRecord | null | undefined;
}

/** The outcomes of the customer's parcels, by courier and in the whole network. */
export function CourierTable({ providers, network }: CourierTableProps) {
  const { t } = useTranslation();
  return (
    <table className={classes.table}>
      <thead>
        <tr>
          <td />
          {COLUMNS.map(({ labelKey, color }) => (
            <th key={labelKey} scope="col" style={{ color: `var(--mantine-color-${color}-text)` }}>
              {t(labelKey)}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {providers.map((provider) => (
          <tr key={provider.key}>
            <th scope="row" dir="auto" title={provider.display}>
              {provider.display}
            </th>
            <Figures figures={courierFigures(provider)} />
          </tr>
        ))}
        {network && (
          <tr className={classes.network}>
            <th scope="row">{t('customerIntelligence.network')}</th>
            <Figures figures={networkFigures(network)} />
          </tr>
        )}
      </tbody>
    </table>
  );
}

const Figures = ({ figures }: { figures: OrderFigures }) =>
  (['orders', 'delivered', 'cancelled', 'success'] as const).map((name) => (
    <td key={name}>
      <Ltr>{figures[name]}</Ltr>
    </td>
  ));
