import { Button, Loader, Stack } from '@mantine/core';
import IconScan from '@tabler/icons-react/icons/IconScan';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Boundary } from '../../../common/loading/Boundary';
import { lazyWithRetry } from '../../../common/loading/lazyWithRetry';
import { PageHead } from '../../../common/office/PageHead';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { usePersistedState } from '../../../common/session/usePersistedState';
import { type StockRow, stockQueries } from '../../api/stock/inventory';
import { useAuthStore } from '../../frame/session';
import { PageTabs } from '../../shared/PageTabs';
import { AddStockTab } from './add/AddStockTab';
import { useOpeningStock } from './add/useOpeningStock';
import { useStockIn } from './add/useStockIn';
import { BulkStockTab } from './bulk/BulkStockTab';
import { useBulkStock } from './bulk/useBulkStock';
import { StockRowDialog } from './dialogs/StockRowDialog';
import { StockHistoryTab } from './history/StockHistoryTab';
import classes from './inventory.module.css';
import { KitsTab } from './kits/KitsTab';
import { LotsTab } from './lots/LotsTab';
import { StockWarnings } from './StockWarnings';
import { InventoryScanModal } from './scan/InventoryScanModal';
import type { RowDialogKind } from './shared/rowDialog';
import { useInventoryText } from './shared/useInventoryText';
import { EMPTY_SALE } from './stock/CogsLookup';
import { INITIAL_LEVELS_VIEW } from './stock/StockLevels';
import { StockTab } from './stock/StockTab';
import { ValuationTab } from './valuation/ValuationTab';
import { WarehousesTab } from './warehouses/WarehousesTab';

const PurchasingTab = lazyWithRetry(() => import('./purchasing/PurchasingTab'));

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

/** Stock levels, and all tools to change them. */
export default function InventoryPage() {
  const { t } = useTranslation();
  const { warehouseName } = useInventoryText();
  const canAdjust = useAuthStore(({ permissions }) => permissions.has('feature.adjust_stock'));
  // After a reload, what was typed or is not saved yet would be out of sight in another tab.
  const [tab, setTab] = usePersistedState<Tab>('inventory tab', 'stock');
  const [isScanning, setIsScanning] = useState(false);
  const dialog = useDialogFor<{ kind: RowDialogKind; row: StockRow }>();
  // Kept here, so that they survive switching tabs.
  const [levels, setLevels] = useState(INITIAL_LEVELS_VIEW);
  const goods = useStockIn();
  const opening = useOpeningStock();
  const bulk = useBulkStock();
  const [sale, setSale] = usePersistedState('cost of a sale', EMPTY_SALE);
  /** The purchasing tab stays mounted once it was opened, to keep unsaved orders and deliveries. */
  const [isPurchasing, setIsPurchasing] = useState(tab === 'purchasing');
  const first = useQuery(stockQueries.levels()).data?.[0];

  /** Action that empty lists offer. */
  const toAddStock = canAdjust ? () => setTab('add') : undefined;
  const contents: Record<Tab, () => React.ReactNode> = {
    stock: () => (
      <StockTab
        canAdjust={canAdjust}
        view={levels}
        onView={setLevels}
        sale={sale}
        onSale={setSale}
        onOpen={(kind, row) => dialog.open({ kind, row })}
      />
    ),
    add: () => <AddStockTab stockInForm={goods} openingStock={opening} />,
    bulk: () => <BulkStockTab {...bulk} />,
    history: () => <StockHistoryTab onAdd={toAddStock} />,
    purchasing: () => null,
    kits: () => <KitsTab />,
    lots: () => <LotsTab />,
    warehouses: () => <WarehousesTab />,
    valuation: () => <ValuationTab onAdd={toAddStock} />,
  };

  return (
    <Stack className="crm-page">
      <PageHead
        title={t('inventory.title')}
        note={
          <>
            {t('inventory.subtitle')}{' '}
            {first && (
              <span className={classes.place}>
                {t('inventory.warehouse')}: {first.warehouse_code} · {warehouseName(first.warehouse_name_bn)}
              </span>
            )}
          </>
        }
      >
        <div className={classes.scan} data-at-edge={tab === 'stock' || undefined}>
          <Button
            variant={tab === 'stock' && first ? 'filled' : 'default'}
            leftSection={<IconScan size={16} stroke={1.6} />}
            onClick={() => setIsScanning(true)}
          >
            {t('inventory.scan.button')}
          </Button>
        </div>
      </PageHead>
      <StockWarnings />
      <div className={classes.tabs} data-bar={tab === 'stock' || undefined}>
        <PageTabs
          label={t('inventory.title')}
          names={TABS.filter((name) => canAdjust || !CHANGES_STOCK.includes(name))}
          text={(name) => t(`inventory.tabs.${name}`)}
          value={tab}
          onChange={(name) => {
            setTab(name);
            if (name === 'purchasing') setIsPurchasing(true);
          }}
        />
      </div>
      <Boundary key={tab} waiting={<Loader size="sm" />}>
        {contents[tab]()}
      </Boundary>
      {isPurchasing && (
        <div hidden={tab !== 'purchasing'}>
          <Boundary waiting={<Loader size="sm" />}>
            <PurchasingTab />
          </Boundary>
        </div>
      )}
      <InventoryScanModal opened={isScanning} onClose={() => setIsScanning(false)} canWrite={canAdjust} />
      {dialog.row && (
        <StockRowDialog
          {...dialog.row}
          opened={dialog.opened}
          onClose={dialog.onClose}
          onOther={(kind) => dialog.row && dialog.open({ ...dialog.row, kind })}
        />
      )}
    </Stack>
  );
}
