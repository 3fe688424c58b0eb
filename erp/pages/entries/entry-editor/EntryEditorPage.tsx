import { Alert, Button, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Link, useParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageHead } from '../../../../common/office/PageHead';
import { PageLoader } from '../../../../common/office/PageLoader';
import { type Entry, entryQueries } from '../../../api/books/entries';
import { useTranslation } from '../../../frame/useTranslation';
import { isEditable } from '../shared/isEditable';
import { EditedEntry } from './EditedEntry';
import { type EntryValues, rebaseDraft } from './entryDraft';
import { NewEntries } from './NewEntries';

/** The form for expenses, income and transfers. With an id in the URL, it edits an existing entry. */
export default function EntryEditorPage() {
  const { entryId } = useParams();
  const id = entryId ? Number(entryId) : Number.NaN;
  return Number.isFinite(id) ? <ChangedEntry key={id} id={id} /> : <NewEntries />;
}

function ChangedEntry({ id }: { id: number }) {
  const { t } = useTranslation();
  const [retries, setRetries] = useState<{ opened: Entry; values: EntryValues }[]>([]);
  const typed = retries.at(-1);
  const entry = useQuery({ ...entryQueries.detail(id), refetchOnMount: 'always' });
  // Doesn't use cached data, as other users may have changed the entry since.
  if (!entry.isFetchedAfterMount) return <PageLoader />;

  async function startAnew(opened: Entry, values: EntryValues) {
    const { isSuccess } = await entry.refetch();
    if (isSuccess) setRetries([...retries, { opened, values }]);
  }

  const isForm = entry.data !== undefined && isEditable(entry.data);
  return (
    <Stack className="erp-page">
      {/* The form has its own heading. */}
      {!isForm && <PageHead title={t('entries.create.editTitle')} />}
      <Loaded query={entry} failedTitle={t('entries.detail.failedToLoad')} skeleton={<PageLoader />}>
        {(entry) =>
          isEditable(entry) ? (
            <EditedEntry
              key={retries.length}
              entry={entry}
              draft={typed && rebaseDraft(entry, typed)}
              onStartAnew={startAnew}
            />
          ) : (
            <Alert color="yellow">
              {t(
                entry.status === 'posted' ? 'entries.create.loanNotEdited' : 'entries.create.draftNotEdited',
              )}
              <Button component={Link} to={`/entries/${id}`} display="block" w="fit-content" mt="sm">
                {t('common.actions.view')}
              </Button>
            </Alert>
          )
        }
      </Loaded>
    </Stack>
  );
}
