import { Button, Card, SegmentedControl, Select, Stack, Text } from '@mantine/core';
import IconCash from '@tabler/icons-react/icons/IconCash';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import {
  BILL_FILTERS,
  type BillFilter,
  purchasingQueries,
  type SupplierBill,
} from '../../../../api/stock/purchasing';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { StockFailure } from '../../shared/StockFailure';
import classes from '../purchasing.module.css';
import { SupplierSelect } from '../shared/SupplierSelect';
import { BillList } from './BillList';
import { MoneyDialog, type MoneyForm } from './MoneyDialog';
import { PayablesCard } from './PayablesCard';
import { PaymentList } from './PaymentList';

const START = { list: 'bills' as 'bills' | 'payments', filter: 'unpaid' as BillFilter, offset: 0 };

/** Supplier bills, payments and payables. */
export function SupplierBillsPanel() {
  const { t } = useTranslation();
  const [view, setView] = useState({ ...START, supplier: null as number | null });
  const [dialog, setDialog] = useState({
    opened: false,
    form: 'bill' as MoneyForm,
    bill: null as SupplierBill | null,
  });
  const suppliers = useQuery(purchasingQueries.suppliers());
  const { list, filter, supplier, offset } = view;
  const show = (changes: Partial<typeof view>) => setView({ ...view, offset: 0, ...changes });
  const open = (form: MoneyForm, bill: SupplierBill | null = null) => setDialog({ opened: true, form, bill });

  return (
    <Stack>
      <Text size="sm" c="dimmed" maw={900} className={classes.hint}>
        {t('inventory.bills.hint')}
      </Text>
      <PayablesCard onShowBills={(id) => show({ ...START, supplier: id })} />
      <Card padding={0} className={classes.list}>
        <div className={classes.bar}>
          <SegmentedControl
            aria-label={t('inventory.bills.title')}
            data={[
              { value: 'bills' as const, label: t('inventory.bills.billsTab') },
              { value: 'payments' as const, label: t('inventory.bills.paymentsTab') },
            ]}
            value={list}
            onChange={(chosen) => show({ list: chosen })}
          />
          {list === 'bills' && (
            <Select
              w={140}
              aria-label={t('inventory.purchasing.status')}
              allowDeselect={false}
              data={BILL_FILTERS.map((value) => ({ value, label: t(`inventory.bills.filter.${value}`) }))}
              value={filter}
              onChange={(chosen) => show({ filter: chosen ?? 'unpaid' })}
            />
          )}
          <SupplierSelect
            actsAtOnce
            clearable
            aria-label={t('inventory.purchasing.supplier')}
            placeholder={t('inventory.bills.allSuppliers')}
            loading={suppliers.isPending}
            suppliers={suppliers.data ?? []}
            value={supplier}
            onChange={(id) => show({ supplier: id })}
          />
          <ShowIfPermitted code="feature.purchase">
            <div className={classes.end}>
              <Button leftSection={<IconPlus size={16} stroke={1.6} />} onClick={() => open('bill')}>
                {t('inventory.bills.newBill')}
              </Button>
              <Button
                variant="filled"
                leftSection={<IconCash size={16} stroke={1.6} />}
                onClick={() => open('payment')}
              >
                {t('inventory.bills.recordPayment')}
              </Button>
            </div>
          </ShowIfPermitted>
        </div>
        {!suppliers.data && <StockFailure error={suppliers.error} onRetry={suppliers.refetch} />}
        {list === 'bills' ? (
          <BillList
            filters={{ filter, supplier_id: supplier, offset }}
            onOffset={(next) => show({ offset: next })}
            onOpen={open}
          />
        ) : (
          <PaymentList
            filters={{ supplier_id: supplier, offset }}
            onOffset={(next) => show({ offset: next })}
          />
        )}
      </Card>
      <MoneyDialog {...dialog} onClose={() => setDialog({ ...dialog, opened: false })} />
    </Stack>
  );
}
