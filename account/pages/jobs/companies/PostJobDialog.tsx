import { Button, Modal, Select, SimpleGrid, Stack, Textarea, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { readNumber } from '../../../../common/values/readNumber';
import { createCompanyJob } from '../../../api/jobCompanies';
import { listJobCategories, type NewPosting } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';
import { type Loaded, useLoaded } from '../../../shared/useLoaded';
import { MODE_CHOICES, SHIFT_CHOICES } from '../shared/jobTexts';

type Salary = 'salary_min' | 'salary_max';
/** Salaries are kept as typed; empty means none. */
type TypedPosting = Omit<NewPosting, Salary> & Record<Salary, string>;

const EMPTY: TypedPosting = {
  title: '',
  description: '',
  requirements: '',
  location: '',
  work_mode: 'physical',
  shift: 'day',
  salary_min: '',
  salary_max: '',
  deadline: null,
  category: null,
};

function amountIn(typed: string) {
  const { digits } = readNumber(typed);
  return digits ? Number(digits) : null;
}

interface PostJobDialogProps {
  slug: string;
  opened: boolean;
  onClose(): void;
  /** Also called after a failure, since the request may have been processed. */
  onSettled: Loaded<unknown>['reload'];
}

export function PostJobDialog({ slug, opened, onClose, onSettled }: PostJobDialogProps) {
  const t = useTexts();
  const categories = useLoaded(listJobCategories);
  const [posting, setPosting] = usePersistedState(`posting ${slug}`, EMPTY);
  const { busy, failure, run } = useActions({ reload: onSettled, opened });
  const set = (changes: Partial<TypedPosting>) => setPosting((now) => ({ ...now, ...changes }));
  const text = (name: 'title' | 'description' | 'requirements' | 'location' | Salary) => ({
    value: posting[name],
    onChange: (event: { currentTarget: { value: string } }) => set({ [name]: event.currentTarget.value }),
  });
  const isUnread = (name: Salary) => readNumber(posting[name]).fault !== undefined;
  /** The focused field shows no error yet: "15," may become "15,000". */
  const [typing, setTyping] = useState<Salary | null>(null);
  const salary = (name: Salary) => ({
    ...text(name),
    inputMode: 'decimal' as const,
    error: typing !== name && isUnread(name) && t('jobs.salaryUnread'),
    onFocus: () => setTyping(name),
    onBlur: () => setTyping(null),
  });
  const isReady = posting.title.trim() !== '' && !isUnread('salary_min') && !isUnread('salary_max');
  function post(event: FormEvent) {
    event.preventDefault();
    void run('post', async (once) => {
      const salaries = { salary_min: amountIn(posting.salary_min), salary_max: amountIn(posting.salary_max) };
      await once(createCompanyJob, { slug, posting: { ...posting, ...salaries } });
      onClose();
      setPosting(EMPTY);
    });
  }

  return (
    <Modal centered size="lg" opened={opened} onClose={onClose} title={t('jobs.postJob')}>
      {/* As a form, because only its check notices a deadline that is incomplete or doesn't exist. */}
      <Stack component="form" onSubmit={post}>
        <TextInput required data-autofocus label={t('jobs.colTitle')} {...text('title')} />
        <Textarea autosize minRows={3} label={t('jobs.fieldSummary')} {...text('description')} />
        <Textarea autosize minRows={2} label={t('jobs.requirements')} {...text('requirements')} />
        <SimpleGrid cols={2}>
          <TextInput label={t('jobs.colLocation')} {...text('location')} />
          <TextInput
            type="date"
            label={t('jobs.deadline')}
            value={posting.deadline ?? ''}
            onChange={(event) => set({ deadline: event.currentTarget.value || null })}
          />
        </SimpleGrid>
        <Select
          clearable
          label={t('jobs.colCategory')}
          data={(categories.data ?? []).map(({ id, name }) => ({ value: String(id), label: name }))}
          value={posting.category === null ? null : String(posting.category)}
          onChange={(id) => set({ category: id === null ? null : Number(id) })}
        />
        <SimpleGrid cols={2}>
          <Select
            label={t('jobs.colMode')}
            data={MODE_CHOICES}
            value={posting.work_mode}
            onChange={(mode) => set({ work_mode: mode ?? 'physical' })}
          />
          <Select
            label={t('jobs.colShift')}
            data={SHIFT_CHOICES}
            value={posting.shift}
            onChange={(shift) => set({ shift: shift ?? 'day' })}
          />
          <TextInput label={t('jobs.salaryMin')} {...salary('salary_min')} />
          <TextInput label={t('jobs.salaryMax')} {...salary('salary_max')} />
        </SimpleGrid>
        <FailureAlert title={t('jobs.postJobError')} error={failure} />
        <Button type="submit" variant="filled" disabled={!isReady} loading={busy !== null}>
          {t('jobs.postJob')}
        </Button>
      </Stack>
    </Modal>
  );
}
