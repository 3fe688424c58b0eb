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
import { NewQuote } from './NewQuote';
import { QUOTE_COLUMNS, quoteName } from './quoteColumns';

export function QuotesTab() {
  const { t } = useTranslation();
  const [isAdding, adding] = useDisclosure();
  const address = useListAddress(START);
  const columns = useColumns('quotes', QUOTE_COLUMNS);
  const list = useWholeList(address, receivableQueries.quotes(), asTheyCome);
  const converting = useChange(receivableChanges.convertQuote, {
    onDone: ({ id }) => showSuccessToast(t('ar.quotesTab.notification.converted', { id })),
    onFailure: (error) => showErrorToast(errorText(error)),
  });
  return (
    <>
      <Group justify="end" mb={{ sm: 'md' }}>
        <MainActions>
          <Button variant="filled" leftSection={<IconPlus size={16} stroke={1.6} />} onClick={adding.open}>
            {t('ar.quotesTab.newQuote')}
          </Button>
        </MainActions>
      </Group>
      <Card padding={0}>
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
    </>
  );
}
