import { useDebouncedValue } from '@mantine/hooks';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { newestOf } from '../../../../common/calls/retry';
import { ExplainedError } from '../../../../common/failures/failureText';
import { ApiError } from '../../../../common/office/calls/ApiError';
import type { Change } from '../../../../common/office/calls/defineChange';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Party, type PartyFields, partyChanges, partyQueries } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { PartyFieldset } from '../shared/PartyFieldset';
import { checkParty, NEW_PARTY, partyFields } from '../shared/partyForm';
import { NamesakeAlert } from './NamesakeAlert';
import { namesakes } from './namesakes';

interface NewPartyProps {
  opened: boolean;
  onClose(): void;
  onFailure(error: unknown): void;
}

/** Adds a party. If another one has the same name, the user has to confirm first. */
export function NewParty({ opened, onClose, onFailure }: NewPartyProps) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [agreedTo, setAgreedTo] = useState<string | null>(null);

  const create: Change<PartyFields, Party> = {
    ...partyChanges.createParty,
    // Searches again on submit, as the form's search may not have run for a name that was just typed.
    async run(party, options) {
      let { newest } = options ?? {};
      const lastAttempt = options?.lastPress?.unanswered?.input as PartyFields | undefined;
      // After a lost response, the party with the same name may be the new one itself.
      if (party.name !== agreedTo && party.name !== lastAttempt?.name) {
        const { results } = await queryClient.fetchQuery({
          ...partyQueries.list({ q: party.name }),
          staleTime: 10_000,
        });
        // Saves loading the same list again for the newest id.
        newest ??= newestOf(results);
        if (namesakes(results, party.name).length > 0) {
          throw new ExplainedError(t('party.form.duplicateTitle'));
        }
      }
      return partyChanges.createParty.run(party, { ...options, newest });
    },
  };

  /** Reopening the form requires a new confirmation, but the input is kept. */
  function close() {
    setAgreedTo(null);
    onClose();
  }

  const form = useRecordForm({
    record: NEW_PARTY,
    change: create,
    input: (_, values) => partyFields(values),
    check: checkParty,
    onSaved() {
      close();
      showSuccessToast(t('party.notification.created'));
    },
    onFailure(error) {
      onFailure(error);
      if (error instanceof ApiError && error.status === 403) close();
    },
  });

  const [name] = useDebouncedValue(form.values.name.trim(), 300);
  const found = useQuery({ ...partyQueries.list({ q: name }), enabled: opened && name.length > 1 });
  const sameName = namesakes(found.data?.results ?? [], name);
  const isAgreed = agreedTo === name;

  return (
    <FormDialog
      title={t('party.form.createTitle')}
      opened={opened}
      onClose={close}
      form={form}
      saveText={t('common.actions.create')}
      isIncomplete={sameName.length > 0 && !isAgreed}
    >
      <PartyFieldset form={form} isNew>
        {sameName.length > 0 && (
          <NamesakeAlert
            parties={sameName}
            isAgreed={isAgreed}
            onAgree={(agrees) => setAgreedTo(agrees ? name : null)}
          />
        )}
      </PartyFieldset>
    </FormDialog>
  );
}
