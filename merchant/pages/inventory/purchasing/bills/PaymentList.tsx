import { Badge, Button } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { ListMessage } from '../../../../../common/office/table/ListMessage';
import { formatFixed2 } from '../../../../../common/office/values/amounts';
import {
  purchasingQueries,
  type SupplierPayment,
  supplierPaymentChanges,
} from '../../../../api/stock/purchasing';
import { useAuthStore } from '../../../../frame/session';
import { StockFailure } from '../../shared/StockFailure';
import classes from '../purchasing.module.css';
import { ShowMore } from '../shared/ShowMore';

interface PaymentListProps {
  filters: { supplier_id: number | null; offset: number };
  onOffset: (offset: number) => void;
}

export function PaymentList({ filters, onOffset }: PaymentListProps) {
  const { t } = useTranslation();
  const canBuy = useAuthStore(({ permissions }) => permissions.has('feature.purchase'));
  const payments = useQuery({ ...purchasingQueries.payments(filters), placeholderData: keepPreviousData });
  const revoke = useChange(supplierPaymentChanges.void);

  const action = ({ id, pay_no, voided }: SupplierPayment) =>
    voided ? (
      <Badge color="gray" miw="max-content">
        {t('inventory.bills.voided')}
      </Badge>
    ) : (
      <Button
        size="xs"
        variant="subtle"
        color="red"
        loading={revoke.pending?.id === id}
        disabled={revoke.isPending}
        onClick={() =>
          window.confirm(t('inventory.bills.confirmVoidPayment', { no: pay_no })) && revoke.press({ id })
        }
      >
        {t('inventory.bills.void')}
      </Button>
    );

  return (
    <>
      <div data-rows>
        <Loaded query={payments}>
          {(page) => (
            <>
              <DataTable<SupplierPayment>
                empty={<ListMessage kind="empty" text={t('inventory.bills.noPayments')} />}
                rows={page.results}
                minWidth={960}
                striped={false}
                rowProps={({ voided }) => (voided ? { opacity: 0.55 } : {})}
                columns={[
                  {
                    head: t('inventory.bills.payNo'),
                    phone: [2, 'start'],
                    cell: ({ pay_no }) => <Ltr>{pay_no}</Ltr>,
                  },
                  {
                    head: t('inventory.bills.paidOn'),
                    phone: [2, 'end'],
                    cell: ({ paid_on }) => <Ltr>{paid_on}</Ltr>,
                  },
                  {
                    head: t('inventory.purchasing.supplier'),
                    phone: [1, 'start'],
                    cell: ({ supplier_name }) => <bdi className={classes.name}>{supplier_name}</bdi>,
                  },
                  {
                    head: t('inventory.bills.method'),
                    phone: [3, 'start'],
                    cell: ({ method }) => t(`inventory.bills.methods.${method}`),
                  },
                  {
                    head: t('inventory.bills.reference'),
                    phone: [3, 'end'],
                    cell: ({ reference }) => (reference ? <bdi>{reference}</bdi> : '—'),
                  },
                  {
                    head: t('inventory.bills.paymentAmount'),
                    phone: [1, 'end'],
                    end: true,
                    cell: ({ amount }) => (
                      <span className={classes.name}>
                        <Ltr>{formatFixed2(amount)}</Ltr>
                      </span>
                    ),
                  },
                  {
                    head: t('inventory.bills.billsTab'),
                    phone: [4, 'start'],
                    cell: ({ bills }) => (bills.length > 0 ? <Ltr>{bills.join(', ')}</Ltr> : '—'),
                  },
                  ...(canBuy ? [{ head: '', phone: [4, 'end'] as const, end: true, cell: action }] : []),
                ]}
              />
              <ShowMore page={page} offset={filters.offset} onOffset={onOffset} />
            </>
          )}
        </Loaded>
      </div>
      <StockFailure error={revoke.error} />
    </>
  );
}
