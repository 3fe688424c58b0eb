import { Button, Loader, Text, Title } from '@mantine/core';
import IconScan from '@tabler/icons-react/icons/IconScan';
import { useQuery } from '@tanstack/react-query';
import { Suspense, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { lazily } from '../../../common/lazily';
import { ScrollStrip } from '../../../common/office/ScrollStrip';
import { PartBoundary } from '../../../common/PageBoundary';
import { type StockRow, stockQueries } from '../../api/stock/inventory';
import { useAuthStore } from '../../frame/session';
import tabClasses from '../../shared/table/boardTabs.module.css';
import { useInventoryText } from '../../shared/useInventoryText';
import { AddStockTab } from './add/AddStockTab';
import { NO_GOODS } from './add/StockInForm';
import { BulkStockTab } from './bulk/BulkStockTab';
import { StockRowDialog } from './dialogs/StockRowDialog';
import { StockHistoryTab } from './history/StockHistoryTab';
import classes from './inventory.module.css';
import { KitsTab } from './kits/KitsTab';
import { LotsTab } from './lots/LotsTab';
import { StockWarnings } from './StockWarnings';
import { InventoryScanModal } from './scan/InventoryScanModal';
import type { RowDialogKind } from './shared/rowDialog';
import { ALL_LEVELS } from './stock/StockLevels';
import { StockTab } from './stock/StockTab';
import { ValuationTab } from './valuation/ValuationTab';
import { WarehousesTab } from './warehouses/WarehousesTab';

const PurchasingTab = lazily(() => import('./purchasing/PurchasingTab'));

const TABS = [
  'stock',
  'add',
  'bulk',
  'history',
  'purchasing',
  'kits',
  'lots',
  'warehouses',
  'valuation',
] as const;
type Tab = (typeof TABS)[number];
const CHANGES_STOCK: readonly Tab[] = ['add', 'bulk'];

/** Everything about stock: what lies where, and every tool that changes it. */
export default function InventoryPage() {
  const { t } = useTranslation();
  const { wh } = useInventoryText();
  const canAdjust = useAuthStore(({ permissions }) => permissions.has('feature.adjust_stock'));
  const [tab, setTab] = useState<Tab>('stock');
  const [isScanning, setIsScanning] = useState(false);
  const [dialog, setDialog] = useState({
    opened: false,
    about: null as { kind: RowDialogKind; row: StockRow } | null,
  });
  // These outlive their tabs.
  const [levels, setLevels] = useState(ALL_LEVELS);
  const [goods, setGoods] = useState(NO_GOODS);
  const [cogsQty, setCogsQty] = useState('1.0000');
  const first = useQuery(stockQueries.levels()).data?.[0];

  const contents: Record<Tab, () => React.ReactNode> = {
    stock: () => (
      <StockTab
        canAdjust={canAdjust}
        view={levels}
        onView={setLevels}
        cogsQty={cogsQty}
        onCogsQty={setCogsQty}
        onOpen={(kind, row) => setDialog({ opened: true, about: { kind, row } })}
      />
    ),
    add: () => <AddStockTab typed={goods} onTyped={setGoods} />,
    bulk: () => <BulkStockTab />,
    history: () => <StockHistoryTab />,
    purchasing: () => <PurchasingTab />,
    kits: () => <KitsTab />,
    lots: () => <LotsTab />,
    warehouses: () => <WarehousesTab />,
    valuation: () => <ValuationTab />,
  };

  return (
    <div className="crm-page">
      <header className={classes.head}>
        <div>
          <Title order={1}>{t('inventory.title')}</Title>
          <Text c="dimmed" size="sm">
            {t('inventory.subtitle')}{' '}
            {first && (
              <span className={classes.place}>
                {t('inventory.warehouse')}: {first.warehouse_code} · {wh(first.warehouse_name_bn)}
              </span>
            )}
          </Text>
        </div>
        <div className={classes.scan}>
          <Button
            variant={tab === 'stock' ? 'filled' : 'default'}
            leftSection={<IconScan size={16} stroke={1.6} />}
            onClick={() => setIsScanning(true)}
          >
            {t('inventory.scan.button')}
          </Button>
        </div>
      </header>
      <StockWarnings />
      <nav className={classes.tabs} aria-label={t('inventory.title')}>
        <ScrollStrip tolerance={4} current={tab}>
          {TABS.filter((name) => canAdjust || !CHANGES_STOCK.includes(name)).map((name) => (
            <button
              key={name}
              type="button"
              className={tabClasses.tab}
              aria-current={name === tab || undefined}
              onClick={() => setTab(name)}
            >
              {t(`inventory.tabs.${name}`)}
            </button>
          ))}
        </ScrollStrip>
      </nav>
      <PartBoundary key={tab}>
        <Suspense fallback={<Loader size="sm" />}>{contents[tab]()}</Suspense>
      </PartBoundary>
      <InventoryScanModal opened={isScanning} onClose={() => setIsScanning(false)} canWrite={canAdjust} />
      <StockRowDialog {...dialog} onClose={() => setDialog((last) => ({ ...last, opened: false }))} />
    </div>
  );
}
