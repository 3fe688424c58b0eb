import { Button, Modal, Stack, TextInput } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/FailureAlert';
import { ExplainedError } from '../../../../common/failureText';
import { createJobCompany } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';

interface NewCompanyDialogProps {
  opened: boolean;
  onClose(): void;
  /** Also after a failure: the answer may have got lost. */
  onTried(): Promise<void>;
}

export function NewCompanyDialog({ opened, onClose, onTried }: NewCompanyDialogProps) {
  const t = useTexts();
  const [company, setCompany] = useState({ name: '', location: '' });
  const { busy, failure, run } = useActions();
  const create = async () => {
    const isDone = await run('create', (wish) =>
      createJobCompany(company, wish).catch(() => {
        throw new ExplainedError(t('jobs.companyCreateError'));
      }),
    );
    void onTried();
    if (!isDone) return;
    onClose();
    setCompany({ name: '', location: '' });
  };
  return (
    <Modal centered opened={opened} onClose={onClose} title={t('jobs.newCompany')}>
      <Stack>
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
        <FailureAlert error={failure} />
        <Button variant="filled" disabled={!company.name.trim()} loading={busy !== null} onClick={create}>
          {t('jobs.newCompany')}
        </Button>
      </Stack>
    </Modal>
  );
}
