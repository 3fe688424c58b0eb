import { Button, Modal, Stack, TextInput } from '@mantine/core';
import type { FormEvent } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { createJobCompany } from '../../../api/jobCompanies';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';
import type { Loaded } from '../../../shared/useLoaded';

const EMPTY = { name: '', location: '' };

interface NewCompanyDialogProps {
  opened: boolean;
  onClose(): void;
  /** Also called after a failure, since the request may have been processed. */
  onSettled: Loaded<unknown>['reload'];
}

export function NewCompanyDialog({ opened, onClose, onSettled }: NewCompanyDialogProps) {
  const t = useTexts();
  const [company, setCompany] = usePersistedState('job company', EMPTY);
  const { busy, failure, run } = useActions({ reload: onSettled, opened });
  function create(event: FormEvent) {
    event.preventDefault();
    void run('create', async (once) => {
      await once(createJobCompany, company);
      onClose();
      setCompany(EMPTY);
    });
  }
  return (
    <Modal centered opened={opened} onClose={onClose} title={t('jobs.newCompany')}>
      <Stack component="form" onSubmit={create}>
        <TextInput
          required
          data-autofocus
          label={t('jobs.colCompany')}
          value={company.name}
          onChange={({ currentTarget: { value } }) => setCompany((now) => ({ ...now, name: value }))}
        />
        <TextInput
          label={t('jobs.colLocation')}
          value={company.location}
          onChange={({ currentTarget: { value } }) => setCompany((now) => ({ ...now, location: value }))}
        />
        <FailureAlert title={t('jobs.companyCreateError')} error={failure} />
        <Button type="submit" variant="filled" disabled={!company.name.trim()} loading={busy !== null}>
          {t('jobs.newCompany')}
        </Button>
      </Stack>
    </Modal>
  );
}
