import { Button, Card, SegmentedControl, Select, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useCallback } from 'react';
import { useNavigate } from 'react-router';
import { ListBar } from '../../../../../common/office/table/ListBar';
import { ListTable } from '../../../../../common/office/table/ListTable';
import { useColumns } from '../../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../../common/office/table/useWholeList';
import { useToday } from '../../../../../common/values/useToday';
import { type Invoice, invoiceQueries } from '../../../../api/sales/invoices';
import { useTranslation } from '../../../../frame/useTranslation';
import { MainActions } from '../../../../shared/MainActions';
import { PartyNamesError } from '../../../../shared/parties/PartyNamesError';
import { invoiceDocTypeOptions } from '../../shared/docTypes';
import { AgingCards } from './AgingCards';
import { filterInvoices } from './filterInvoices';
import { INVOICE_COLUMNS, invoiceName } from './invoiceColumns';
import { NewInvoice } from './NewInvoice';

const START = { doc_type: '', view: 'all', ordering: '', page_size: 50 };

export function InvoicesTab() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const [isAdding, adding] = useDisclosure();
  const address = useListAddress(START);
  const columns = useColumns('invoices', INVOICE_COLUMNS);
  const today = useToday();
  const list = useWholeList(
    address,
    invoiceQueries.list(),
    useCallback(
      (invoices: readonly Invoice[], filter: typeof address.filter) =>
        filterInvoices(invoices, filter, today),
      [today],
    ),
  );
  const type = address.field('doc_type');
  return (
    <Stack>
      <AgingCards />
      <PartyNamesError />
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
                {t('ar.invoicesTab.newInvoice')}
              </Button>
            </MainActions>
          }
        >
          <Select
            aria-label={t('ar.invoicesTab.modal.documentType')}
            placeholder={t('ar.invoicesTab.allTypes')}
            clearable
            data={invoiceDocTypeOptions(t)}
            value={type.value || null}
            onChange={type.onChange}
          />
          <SegmentedControl
            data={[
              { value: 'all', label: t('ar.invoicesTab.viewAll') },
              { value: 'overdue', label: t('ar.invoicesTab.viewOverdue') },
            ]}
            {...address.field('view')}
          />
        </ListBar>
        <ListTable
          list={list}
          columns={columns}
          rowName={invoiceName}
          onOpen={({ id }) => void navigate(`/invoices/${id}`)}
          texts={{
            many: t('ar.tabs.invoices'),
            empty: t('ar.invoicesTab.emptyTitle'),
            failed: t('ar.invoicesTab.errorTitle'),
          }}
          emptyAction={<Text c="dimmed">{t('ar.invoicesTab.emptyDescription')}</Text>}
        />
      </Card>
      <NewInvoice opened={isAdding} onClose={adding.close} />
    </Stack>
  );
}
