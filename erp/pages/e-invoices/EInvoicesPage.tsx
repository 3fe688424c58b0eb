import { Button, Card, Select, Stack, Text } from '@mantine/core';
import { useFocusReturn } from '@mantine/hooks';
import { useState } from 'react';
import { Link } from 'react-router';
import { PageHead } from '../../../common/office/PageHead';
import { ListBar } from '../../../common/office/table/ListBar';
import { ListTable } from '../../../common/office/table/ListTable';
import { SearchField } from '../../../common/office/table/SearchField';
import { useColumns } from '../../../common/office/table/useColumns';
import { useListAddress } from '../../../common/office/table/useListAddress';
import { useWholeList } from '../../../common/office/table/useWholeList';
import { EINVOICE_STATUS_OPTIONS, type EInvoiceDocument, einvoiceQueries } from '../../api/sales/einvoices';
import { useTranslation } from '../../frame/useTranslation';
import { ClearDialog } from './ClearDialog';
import { DetailDialog } from './DetailDialog';
import { EINVOICE_COLUMNS, OpenDocument } from './einvoiceColumns';
import { filterEInvoices } from './filterEInvoices';

const START = { status: '', q: '', ordering: '', page_size: 50 };

/** The electronic invoices for the tax authority, with their status. */
export default function EInvoicesPage() {
  const { t } = useTranslation();
  const address = useListAddress(START);
  const columns = useColumns('e-invoices', EINVOICE_COLUMNS);
  const list = useWholeList(address, einvoiceQueries.list(), filterEInvoices);
  const [selected, setSelected] = useState<EInvoiceDocument | null>(null);
  const [isClearing, setClearing] = useState(false);
  // The second dialog would only return the focus to the first one.
  useFocusReturn({ opened: selected !== null });

  function open(document: EInvoiceDocument, isToClear: boolean) {
    setSelected(document);
    setClearing(isToClear);
  }

  return (
    <Stack>
      <PageHead title={t('ein.page.title')} note={t('ein.page.description')} />
      <Card padding={0}>
        <ListBar list={list}>
          <Select
            label={t('common.field.status')}
            data={EINVOICE_STATUS_OPTIONS}
            {...address.field('status')}
          />
          <SearchField
            label={t('common.field.search')}
            placeholder={t('ein.searchPlaceholder')}
            {...address.field('q')}
          />
        </ListBar>
        <OpenDocument value={open}>
          <ListTable
            list={list}
            columns={columns}
            rowName={({ id }) => `#${id}`}
            texts={{ many: t('ein.page.title'), empty: t('ein.emptyTitle'), failed: t('ein.errorTitle') }}
            emptyAction={
              <>
                <Text c="dimmed">{t('ein.emptyDescription')}</Text>
                <Button component={Link} to="/invoices">
                  {t('ar.page.title')}
                </Button>
              </>
            }
          />
        </OpenDocument>
      </Card>
      <DetailDialog document={isClearing ? null : selected} onClose={() => setSelected(null)} />
      <ClearDialog
        document={isClearing ? selected : null}
        // Returns to the document's details.
        onCancel={() => setClearing(false)}
        onCleared={() => {
          setSelected(null);
          setClearing(false);
        }}
      />
    </Stack>
  );
}
