import { Button, Card, FileButton, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconScan from '@tabler/icons-react/icons/IconScan';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { ListBar } from '../../../../../common/office/table/ListBar';
import { ListTable } from '../../../../../common/office/table/ListTable';
import { useColumns } from '../../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../../common/office/table/useWholeList';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { useDialogFor } from '../../../../../common/office/useDialogFor';
import {
  type Bill,
  type BillDuplicateWarning,
  billChanges,
  billQueries,
  duplicateWarningsOf,
} from '../../../../api/purchases/bills';
import { useTranslation } from '../../../../frame/useTranslation';
import { MainActions } from '../../../../shared/MainActions';
import { PartyNamesError } from '../../../../shared/parties/PartyNamesError';
import { PLAIN_LIST } from '../../../../shared/plainList';
import { billName } from '../../shared/billLabels';
import { BILL_COLUMNS } from './billColumns';
import { DuplicateDialog } from './DuplicateDialog';
import { NewBill } from './NewBill';

type CreatedBill = Bill & { duplicate_warnings?: BillDuplicateWarning[] };

export function BillsTab() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const [isAdding, adding] = useDisclosure();
  const duplicate = useDialogFor<CreatedBill>();
  const address = useListAddress(PLAIN_LIST);
  const columns = useColumns('vendor-bills', BILL_COLUMNS);
  const list = useWholeList(address, billQueries.list());
  const open = ({ id }: { id: number }) => void navigate(`/ap/bills/${id}`);

  /** If the bill may be a duplicate, shows the earlier ones before opening it. */
  function go(bill: CreatedBill, message: string) {
    if (duplicateWarningsOf(bill).length > 0) return duplicate.open(bill);
    showSuccessToast(message);
    open(bill);
  }

  const scanUpload = useChange(billChanges.uploadBillOcrDraft, {
    onDone: ({ bill }) => go(bill, t('ap.bills.notifications.ocrCreated')),
  });

  return (
    <>
      <Card padding={0}>
        <ListBar
          list={list}
          end={
            <MainActions>
              <FileButton accept="image/*,.pdf" onChange={(file) => file && scanUpload.press(file)}>
                {(button) => (
                  <Button
                    {...button}
                    leftSection={<IconScan size={16} stroke={1.6} />}
                    loading={scanUpload.isPending}
                  >
                    {t('ap.bills.ocrUpload')}
                  </Button>
                )}
              </FileButton>
              <Button
                variant="filled"
                leftSection={<IconPlus size={16} stroke={1.6} />}
                onClick={adding.open}
              >
                {t('ap.bills.newButton')}
              </Button>
            </MainActions>
          }
        />
        <PartyNamesError />
        <FailureAlert
          error={scanUpload.error}
          title={scanUpload.failed?.name}
          onRetry={() => scanUpload.failed && scanUpload.press(scanUpload.failed)}
        />
        <ListTable
          list={list}
          columns={columns}
          rowName={billName}
          onOpen={open}
          texts={{
            many: t('ap.tabs.bills'),
            empty: t('ap.bills.emptyTitle'),
            failed: t('ap.bills.errorTitle'),
          }}
          emptyAction={<Text c="dimmed">{t('ap.bills.emptyDescription')}</Text>}
        />
      </Card>
      <NewBill
        opened={isAdding}
        onClose={adding.close}
        onCreated={(bill) => go(bill, t('ap.bills.notifications.created', { id: bill.id }))}
      />
      {duplicate.row && (
        <DuplicateDialog
          bill={duplicate.row}
          warnings={duplicateWarningsOf(duplicate.row)}
          opened={duplicate.opened}
          onClose={duplicate.onClose}
        />
      )}
    </>
  );
}
