import { Button, Modal, Stack, Text, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconGitMerge from '@tabler/icons-react/icons/IconGitMerge';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useLocation, useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { contactChanges } from '../../../api/sales/contacts';
import { parseRecordId } from '../../../shared/parseRecordId';

/** Merges a duplicate into this contact. */
export function MergeButton({ contactId }: { contactId: number }) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const { state } = useLocation();
  const [opened, dialog] = useDisclosure();
  const [mergeId, setMergeId] = useState('');
  const { press, isPending, error } = useChange(contactChanges.merge, {
    onDone({ id }) {
      dialog.close();
      setMergeId('');
      // Back still leads to the list.
      void navigate(`/contacts/${id}`, { replace: true, state });
    },
  });
  return (
    <>
      <Button leftSection={<IconGitMerge size={16} stroke={1.6} />} onClick={dialog.open}>
        {t('contacts.merge')}
      </Button>
      <Modal opened={opened} onClose={dialog.close} title={t('contacts.mergeTitle')}>
        <form
          onSubmit={(event) => {
            event.preventDefault();
            press({ id: contactId, mergeId: parseRecordId(mergeId) });
          }}
        >
          <Stack gap="sm">
            <Text size="sm">{t('contacts.mergeHint')}</Text>
            <TextInput
              data-autofocus
              dir="ltr"
              inputMode="numeric"
              label={t('contacts.mergeId')}
              value={mergeId}
              onChange={(event) => setMergeId(event.currentTarget.value)}
            />
            <FailureAlert error={error} />
            <Button
              type="submit"
              variant="filled"
              disabled={!parseRecordId(mergeId)}
              loading={isPending}
              style={{ alignSelf: 'end' }}
            >
              {t('contacts.confirmMerge')}
            </Button>
          </Stack>
        </form>
      </Modal>
    </>
  );
}
