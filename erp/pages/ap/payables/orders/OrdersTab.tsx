import { Button, Card, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { ListBar } from '../../../../../common/office/table/ListBar';
import { ListTable } from '../../../../../common/office/table/ListTable';
import { useColumns } from '../../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../../common/office/table/useWholeList';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { useDialogFor } from '../../../../../common/office/useDialogFor';
import {
  type BudgetCheck,
  purchaseOrderChanges,
  purchaseOrderQueries,
} from '../../../../api/purchases/purchaseOrders';
import { useTranslation } from '../../../../frame/useTranslation';
import { MainActions } from '../../../../shared/MainActions';
import { PartyNamesError } from '../../../../shared/parties/PartyNamesError';
import { PLAIN_LIST } from '../../../../shared/plainList';
import { RowChange } from '../../../../shared/RowChange';
import { useRowChange } from '../../../../shared/useRowChange';
import { billName } from '../../shared/billLabels';
import { BudgetDialog } from './BudgetDialog';
import { NewOrder } from './NewOrder';
import { ORDER_COLUMNS } from './orderColumns';

export function OrdersTab() {
  const { t } = useTranslation();
  const [isAdding, adding] = useDisclosure();
  const budget = useDialogFor<BudgetCheck>();
  const address = useListAddress(PLAIN_LIST);
  const columns = useColumns('purchase-orders', ORDER_COLUMNS);
  const list = useWholeList(address, purchaseOrderQueries.list());
  const notifyConfirmed = () => showSuccessToast(t('ap.purchaseOrders.notifications.confirmed'));
  const confirming = useRowChange(purchaseOrderChanges.confirmPurchaseOrder, {
    onDone({ budget_check }) {
      if (budget_check && !budget_check.ok) budget.open(budget_check);
      else notifyConfirmed();
    },
  });
  return (
    <>
      <Card padding={0}>
        <ListBar
          list={list}
          end={
            <MainActions>
              <Button
                variant="filled"
                leftSection={<IconPlus size={16} stroke={1.6} />}
                onClick={adding.open}
              >
                {t('ap.purchaseOrders.newButton')}
              </Button>
            </MainActions>
          }
        >
          <Text c="dimmed" style={{ flexBasis: 'auto' }}>
            {t('ap.purchaseOrders.budgetHint')}
          </Text>
        </ListBar>
        <PartyNamesError />
        <RowChange value={confirming}>
          <ListTable
            list={list}
            columns={columns}
            rowName={billName}
            texts={{
              many: t('ap.tabs.pos'),
              empty: t('ap.purchaseOrders.emptyTitle'),
              failed: t('ap.purchaseOrders.errorTitle'),
            }}
            emptyAction={<Text c="dimmed">{t('ap.purchaseOrders.emptyDescription')}</Text>}
          />
        </RowChange>
      </Card>
      <NewOrder
        opened={isAdding}
        onClose={adding.close}
        onCreated={({ status, budget_check }) => {
          if (budget_check && !budget_check.ok) budget.open(budget_check);
          if (status === 'confirmed') notifyConfirmed();
          else showSuccessToast(t('ap.purchaseOrders.notifications.draftCreated'));
        }}
      />
      {budget.row && <BudgetDialog check={budget.row} opened={budget.opened} onClose={budget.onClose} />}
    </>
  );
}
