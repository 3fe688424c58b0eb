import { SegmentedControl, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { SupplierBillsPanel } from './bills/SupplierBillsPanel';
import { NewOrderModal } from './orders/NewOrderModal';
import { PurchaseOrdersPanel } from './orders/PurchaseOrdersPanel';
import classes from './purchasing.module.css';
import { SuppliersPanel } from './suppliers/SuppliersPanel';

type View = 'orders' | 'bills' | 'suppliers';

/** Purchase orders, supplier bills and suppliers. */
export default function PurchasingTab() {
  const { t } = useTranslation();
  const [view, setView] = useState<View>('orders');
  const [isOrderOpen, newOrderModal] = useDisclosure();

  return (
    <div>
      <div className={classes.views}>
        <SegmentedControl
          aria-label={t('inventory.tabs.purchasing')}
          data={[
            { value: 'orders' as const, label: t('inventory.purchasing.orders') },
            { value: 'bills' as const, label: t('inventory.bills.title') },
            { value: 'suppliers' as const, label: t('inventory.purchasing.suppliers') },
          ]}
          value={view}
          onChange={setView}
        />
        <Text size="sm" c="dimmed">
          {t('inventory.purchasing.hint')}
        </Text>
      </div>
      <div hidden={view !== 'orders'}>
        <PurchaseOrdersPanel onNew={newOrderModal.open} />
      </div>
      {view === 'bills' && <SupplierBillsPanel />}
      {view === 'suppliers' && <SuppliersPanel />}
      <NewOrderModal
        opened={isOrderOpen}
        onClose={newOrderModal.close}
        onSuppliers={() => {
          newOrderModal.close();
          setView('suppliers');
        }}
      />
    </div>
  );
}
