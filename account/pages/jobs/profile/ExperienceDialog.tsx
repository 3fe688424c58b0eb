import { Button, Modal, Select, Stack, Switch, TextInput } from '@mantine/core';
import type { FormEvent } from 'react';
import { isRefusal } from '../../../../common/calls/sendOnce';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { ExplainedError } from '../../../../common/failures/failureText';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { addExperience, type NewExperience } from '../../../api/jobProfile';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';
import type { Loaded } from '../../../shared/useLoaded';
import { MODE_CHOICES } from '../shared/jobTexts';

const EMPTY: NewExperience = { company_name: '', title: '', work_mode: 'physical', is_current: true };

interface ExperienceDialogProps {
  opened: boolean;
  onClose(): void;
  /** Also called after a failure, since the request may have been processed. */
  onSettled: Loaded<unknown>['reload'];
}

export function ExperienceDialog({ opened, onClose, onSettled }: ExperienceDialogProps) {
  const t = useTexts();
  const [experience, setExperience] = usePersistedState('experience', EMPTY);
  const { busy, failure, run } = useActions({ reload: onSettled, opened });
  const set = (changes: Partial<NewExperience>) => setExperience((now) => ({ ...now, ...changes }));
  function add(event: FormEvent) {
    event.preventDefault();
    void run('add', async (once) => {
      await once(addExperience, experience).catch((error: unknown) => {
        throw isRefusal(error) ? new ExplainedError(t('jobs.expAddError')) : error;
      });
      onClose();
      setExperience(EMPTY);
    });
  }
  return (
    <Modal centered opened={opened} onClose={onClose} title={t('jobs.addExperience')}>
      <Stack component="form" onSubmit={add}>
        <TextInput
          required
          data-autofocus
          label={t('jobs.colCompany')}
          value={experience.company_name}
          onChange={(event) => set({ company_name: event.currentTarget.value })}
        />
        <TextInput
          required
          label={t('jobs.colTitle')}
          value={experience.title}
          onChange={(event) => set({ title: event.currentTarget.value })}
        />
        <Select
          label={t('jobs.colMode')}
          data={MODE_CHOICES}
          value={experience.work_mode}
          onChange={(mode) => set({ work_mode: mode ?? 'physical' })}
        />
        <Switch
          label={t('jobs.expCurrent')}
          checked={experience.is_current}
          onChange={(event) => set({ is_current: event.currentTarget.checked })}
        />
        <FailureAlert error={failure} />
        <Button
          type="submit"
          variant="filled"
          disabled={!experience.company_name.trim() || !experience.title.trim()}
          loading={busy !== null}
        >
          {t('jobs.addExperience')}
        </Button>
      </Stack>
    </Modal>
  );
}
