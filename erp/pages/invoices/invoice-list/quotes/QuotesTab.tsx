import { Button, Card, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { ListBar } from '../../../../../common/office/table/ListBar';
import { ListTable } from '../../../../../common/office/table/ListTable';
import { useColumns } from '../../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../../common/office/table/useWholeList';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { quoteChanges, quoteQueries } from '../../../../api/sales/quotes';
import { useTranslation } from '../../../../frame/useTranslation';
import { MainActions } from '../../../../shared/MainActions';
import { PartyNamesError } from '../../../../shared/parties/PartyNamesError';
import { PLAIN_LIST } from '../../../../shared/plainList';
import { RowChange } from '../../../../shared/RowChange';
import { useRowChange } from '../../../../shared/useRowChange';
import { NewQuote } from './NewQuote';
import { QUOTE_COLUMNS, quoteName } from './quoteColumns';

export function QuotesTab() {
  const { t } = useTranslation();
  const [isAdding, adding] = useDisclosure();
  const address = useListAddress(PLAIN_LIST);
  const columns = useColumns('quotes', QUOTE_COLUMNS);
  const list = useWholeList(address, quoteQueries.list());
  const converting = useRowChange(quoteChanges.convertQuote, {
    onDone: ({ id }) => showSuccessToast(t('ar.quotesTab.notification.converted', { id })),
  });
  return (
    <Card padding={0}>
      <ListBar
        list={list}
        end={
          <MainActions>
            <Button variant="filled" leftSection={<IconPlus size={16} stroke={1.6} />} onClick={adding.open}>
              {t('ar.quotesTab.newQuote')}
            </Button>
          </MainActions>
        }
      />
      <PartyNamesError />
      <RowChange value={converting}>
        <ListTable
          list={list}
          columns={columns}
          rowName={quoteName}
          texts={{
            many: t('ar.tabs.quotes'),
            empty: t('ar.quotesTab.emptyTitle'),
            failed: t('ar.quotesTab.errorTitle'),
          }}
          emptyAction={<Text c="dimmed">{t('ar.quotesTab.emptyDescription')}</Text>}
        />
      </RowChange>
      <NewQuote opened={isAdding} onClose={adding.close} />
    </Card>
  );
}
