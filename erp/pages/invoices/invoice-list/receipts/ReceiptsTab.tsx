import { Button, Card, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { ListBar } from '../../../../../common/office/table/ListBar';
import { ListTable } from '../../../../../common/office/table/ListTable';
import { useColumns } from '../../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../../common/office/table/useWholeList';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { receiptChanges, receiptQueries } from '../../../../api/sales/receipts';
import { useTranslation } from '../../../../frame/useTranslation';
import { MainActions } from '../../../../shared/MainActions';
import { PartyNamesError } from '../../../../shared/parties/PartyNamesError';
import { PLAIN_LIST } from '../../../../shared/plainList';
import { RowChange } from '../../../../shared/RowChange';
import { useRowChange } from '../../../../shared/useRowChange';
import { NewReceipt } from './NewReceipt';
import { RECEIPT_COLUMNS, receiptName } from './receiptColumns';

export function ReceiptsTab() {
  const { t } = useTranslation();
  const [isAdding, adding] = useDisclosure();
  const address = useListAddress(PLAIN_LIST);
  const columns = useColumns('receipts', RECEIPT_COLUMNS);
  const list = useWholeList(address, receiptQueries.list());
  const voiding = useRowChange(receiptChanges.voidReceipt, {
    onDone: () => showSuccessToast(t('ar.receiptsTab.voided')),
  });
  return (
    <Card padding={0}>
      <ListBar
        list={list}
        end={
          <MainActions>
            <Button variant="filled" leftSection={<IconPlus size={16} stroke={1.6} />} onClick={adding.open}>
              {t('ar.receiptsTab.newReceipt')}
            </Button>
          </MainActions>
        }
      />
      <PartyNamesError />
      <RowChange value={voiding}>
        <ListTable
          list={list}
          columns={columns}
          rowName={receiptName}
          texts={{
            many: t('ar.tabs.receipts'),
            empty: t('ar.receiptsTab.emptyTitle'),
            failed: t('ar.receiptsTab.errorTitle'),
          }}
          emptyAction={<Text c="dimmed">{t('ar.receiptsTab.emptyDescription')}</Text>}
        />
      </RowChange>
      <NewReceipt opened={isAdding} onClose={adding.close} />
    </Card>
  );
}
