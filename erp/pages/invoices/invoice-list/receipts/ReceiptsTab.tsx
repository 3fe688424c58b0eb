import { Button, Card, Group, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { errorText } from '../../../../../common/office/calls/errorText';
import { useChange } from '../../../../../common/office/calls/useChange';
import { ListTable } from '../../../../../common/office/table/ListTable';
import { useColumns } from '../../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../../common/office/table/useWholeList';
import { showErrorToast, showSuccessToast } from '../../../../../common/office/toasts';
import { receivableChanges, receivableQueries } from '../../../../api/receivables';
import { useTranslation } from '../../../../frame/useTranslation';
import { MainActions } from '../../../../shared/MainActions';
import { asTheyCome, START } from '../plainList';
import { RowChange } from '../RowChange';
import { NewReceipt } from './NewReceipt';
import { RECEIPT_COLUMNS, receiptName } from './receiptColumns';

export function ReceiptsTab() {
  const { t } = useTranslation();
  const [isAdding, adding] = useDisclosure();
  const address = useListAddress(START);
  const columns = useColumns('receipts', RECEIPT_COLUMNS);
  const list = useWholeList(address, receivableQueries.receipts(), asTheyCome);
  const voiding = useChange(receivableChanges.voidReceipt, {
    onDone: () => showSuccessToast(t('ar.receiptsTab.voided')),
    onFailure: (error) => showErrorToast(errorText(error)),
  });
  return (
    <>
      <Group justify="end" mb={{ sm: 'md' }}>
        <MainActions>
          <Button variant="filled" leftSection={<IconPlus size={16} stroke={1.6} />} onClick={adding.open}>
            {t('ar.receiptsTab.newReceipt')}
          </Button>
        </MainActions>
      </Group>
      <Card padding={0}>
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
    </>
  );
}
