import { Button, Card, Stack } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { Link, useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { ListTable } from '../../../../common/office/table/ListTable';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { useToday } from '../../../../common/values/useToday';
import { useTranslation } from '../../../frame/useTranslation';
import { maxDecimals } from '../../../shared/figures/decimals';
import { useFromList } from '../shared/listPath';
import { EntriesHead } from './EntriesHead';
import classes from './EntriesPage.module.css';
import { EntryFilters } from './EntryFilters';
import { ENTRY_COLUMNS, Page } from './entryColumns';
import { type EntryView, filterOf, PAGE_SIZES } from './listFilter';
import { SavedFilters } from './SavedFilters';
import { Totals } from './Totals';
import { useEntryPages } from './useEntryPages';
import { VersionHistory } from './VersionHistory';

const START: EntryView = {
  quick: 'month',
  date_from: '',
  date_to: '',
  category_id: 0,
  amount_min: '',
  amount_max: '',
  ordering: '',
  page_size: 50,
};

/** The cash book: what was spent, received and moved. */
export default function EntriesPage() {
  const { t, i18n } = useTranslation();
  const navigate = useNavigate();
  const state = useFromList();
  const address = useListAddress(START, PAGE_SIZES);
  const columns = useColumns('entries', ENTRY_COLUMNS);
  const filter = filterOf(address.view, i18n.language, useToday());
  const { list, query } = useEntryPages(address, filter);
  const [historyOf, setHistoryOf] = useState<number | null>(null);
  const decimals = maxDecimals(list.rows, ({ amount }) => amount);

  return (
    <Stack>
      <EntriesHead view={address.view} />
      <EntryFilters address={address} />
      <SavedFilters address={address} />
      <Card padding={0} className={classes.list}>
        {list.state !== 'loading' && list.state !== 'failed' && list.rows.length > 0 && (
          <Totals rows={list.rows} hasMore={query.hasNextPage} />
        )}
        <Page value={{ decimals, showHistory: setHistoryOf }}>
          <ListTable
            list={list}
            columns={columns}
            rowName={({ id }) => `#${id}`}
            onOpen={({ id }) => void navigate(`/entries/${id}`, { state })}
            texts={{
              many: t('entries.list.title'),
              failed: t('entries.list.errorTitle'),
              empty: `${t('entries.list.emptyTitle')}. ${t('entries.list.emptyDescription')}`,
            }}
            emptyAction={
              <Button component={Link} to="/entries/new" leftSection={<IconPlus size={16} stroke={1.6} />}>
                {t('common.actions.newEntry')}
              </Button>
            }
            foot={
              <>
                {query.isFetchNextPageError && <FailureAlert error={query.error} />}
                {query.hasNextPage && (
                  <Button
                    fullWidth
                    variant="subtle"
                    loading={query.isFetchingNextPage}
                    onClick={() => void query.fetchNextPage()}
                  >
                    {t('common.actions.loadMore')}
                  </Button>
                )}
              </>
            }
          />
        </Page>
      </Card>
      <VersionHistory entryId={historyOf} onClose={() => setHistoryOf(null)} />
    </Stack>
  );
}
