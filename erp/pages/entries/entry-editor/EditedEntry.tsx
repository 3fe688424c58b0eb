import { notifications } from '@mantine/notifications';
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { useChange } from '../../../../common/office/calls/useChange';
import {
  type Entry,
  EntryChangedError,
  type EntryEdit,
  entryChanges,
  isAsEdited,
} from '../../../api/books/entries';
import { useTranslation } from '../../../frame/useTranslation';
import { useListPath } from '../shared/listPath';
import { EntryForm } from './EntryForm';
import { buildEntryUpdateBody } from './entryBody';
import type { EntryDraft, EntryValues } from './entryDraft';
import { LenderDialog } from './LenderDialog';
import { asksForLender, readableRefusal } from './postingSteps';
import { useEntryForm } from './useEntryForm';

interface EditedEntryProps {
  entry: Entry;
  /** Initial values, if they differ from the saved entry. */
  draft: EntryDraft | undefined;
  /** Reloads the entry after another user has changed it. */
  onStartAnew(opened: Entry, typed: EntryValues): void;
}

/** Edits a posted entry. */
export function EditedEntry({ entry: opened, draft, onStartAnew }: EditedEntryProps) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const listPath = useListPath();
  // The form keeps the version that it was filled from, even after a refetch.
  const [entry] = useState(opened);
  /** An edit that the service only accepts with a lender. */
  const [unpaid, setUnpaid] = useState<EntryEdit | null>(null);

  const update = useChange(entryChanges.updateEntry, {
    isForm: true,
    onDone(found, edit) {
      // An earlier attempt without a response was saved after all: later changes are sent as a new edit.
      if (found && !isAsEdited(found, edit))
        return update.press({ ...edit, current_version: found.current_version });
      notifications.show({
        color: 'green',
        title: t('entries.create.notification.successTitle'),
        message: t('entries.create.notification.updatedMessage'),
      });
      navigate(listPath);
    },
    onFailure: (error, edit) => setUnpaid(asksForLender(error) ? edit : null),
  });
  const { error, isPending } = update;
  const form = useEntryForm(entry, () => ({ isLocked: isPending, failure: error }), draft);

  function save() {
    if (!form.check()) return;
    const { id, current_version } = entry;
    update.press({ id, current_version, ...buildEntryUpdateBody(form.values, entry, form.usesStock) });
  }

  return (
    <>
      <EntryForm
        form={form}
        failure={error}
        onRetry={error instanceof EntryChangedError ? () => onStartAnew(entry, form.values) : undefined}
        isBusy={isPending}
        onPress={save}
      />
      <LenderDialog
        opened={unpaid !== null}
        message={readableRefusal(error)}
        onClose={() => setUnpaid(null)}
        onChoose={(lender_party_id) => {
          setUnpaid(null);
          if (unpaid) update.press({ ...unpaid, lender_party_id });
        }}
      />
    </>
  );
}
