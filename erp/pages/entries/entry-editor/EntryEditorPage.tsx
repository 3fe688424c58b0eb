import { Alert, Button } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Link, useParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageLoader } from '../../../../common/office/PageLoader';
import { entryQueries } from '../../../api/entries';
import { useTranslation } from '../../../frame/useTranslation';
import { isEditable } from '../shared/isEditable';
import { EntryForm } from './EntryForm';

/** Where money spent, received or moved is entered; with a number in the address, one of these is changed. */
export default function EntryEditorPage() {
  const { entryId } = useParams();
  const id = entryId ? Number(entryId) : Number.NaN;
  return Number.isFinite(id) ? <ChangedEntry key={id} id={id} /> : <EntryForm key="new" entry={null} />;
}

function ChangedEntry({ id }: { id: number }) {
  const { t } = useTranslation();
  return (
    <Loaded
      query={useQuery(entryQueries.detail(id))}
      failedTitle={t('entries.detail.failedToLoad')}
      skeleton={<PageLoader />}
    >
      {(entry) =>
        isEditable(entry) ? (
          <EntryForm entry={entry} />
        ) : (
          <Alert color="yellow" title={t('entries.create.editTitle')} className="erp-page">
            {t(entry.status === 'posted' ? 'entries.create.loanNotEdited' : 'entries.create.draftNotEdited')}
            <Button component={Link} to={`/entries/${id}`} display="block" w="fit-content" mt="sm">
              {t('common.actions.view')}
            </Button>
          </Alert>
        )
      }
    </Loaded>
  );
}
