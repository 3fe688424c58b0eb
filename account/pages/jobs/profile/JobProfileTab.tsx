import {
  Badge,
  Button,
  Card,
  Group,
  NumberInput,
  SimpleGrid,
  Stack,
  Switch,
  TagsInput,
  Text,
  Textarea,
  TextInput,
  Title,
} from '@mantine/core';
import { useTimeout } from '@mantine/hooks';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { fingerprint } from '../../../../common/values/fingerprint';
import { getMyJobProfile, type JobProfile, updateMyJobProfile } from '../../../api/jobProfile';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';

export function JobProfileTab() {
  const loaded = useLoaded(getMyJobProfile);
  return loaded.data ? <ProfileForm opened={loaded.data} /> : <LoadState of={loaded} />;
}

const READING_TIME_MS = 2500;

const SHARING_OPTIONS = [
  ['preauth_cv', 'jobs.preauthCv'],
  ['preauth_nid', 'jobs.preauthNid'],
  ['preauth_docs', 'jobs.preauthDocs'],
] as const;

/** The fields that differ from `record`. Sending unchanged ones could undo a change made elsewhere meanwhile. */
const changedFields = (record: Partial<JobProfile>, typed: Partial<JobProfile>): Partial<JobProfile> =>
  Object.fromEntries(
    Object.entries(typed).filter(
      ([name, value]) => fingerprint(value) !== fingerprint(record[name as keyof JobProfile]),
    ),
  );

function ProfileForm({ opened }: { opened: JobProfile }) {
  const t = useTexts();
  const [stored, setStored] = useState(opened);
  const [typed, setTyped] = usePersistedState<Partial<JobProfile>>('job profile', {});
  const profile = { ...stored, ...typed };
  const [isSaved, setIsSaved] = useState(false);
  const hideSaved = useTimeout(() => setIsSaved(false), READING_TIME_MS);
  const { busy, failure, run } = useActions();
  const set = (changes: Partial<JobProfile>) => {
    setIsSaved(false);
    setTyped((now) => ({ ...now, ...changes }));
  };
  const text = (name: 'headline' | 'summary' | 'location' | 'education' | 'phone') => ({
    value: profile[name],
    onChange: (event: { currentTarget: { value: string } }) => set({ [name]: event.currentTarget.value }),
  });
  function save(event: FormEvent) {
    event.preventDefault();
    void run('save', async () => {
      setStored(await updateMyJobProfile(changedFields(stored, typed)));
      // Keeps what was typed during the request as unsaved edits.
      setTyped((now) => changedFields(typed, now));
      setIsSaved(true);
      hideSaved.start();
    });
  }

  return (
    <Card withBorder maw={720}>
      <Stack component="form" onSubmit={save}>
        <TextInput
          label={t('jobs.fieldHeadline')}
          placeholder={t('jobs.fieldHeadlinePh')}
          {...text('headline')}
        />
        <Textarea autosize minRows={3} label={t('jobs.fieldSummary')} {...text('summary')} />
        <TagsInput
          label={t('jobs.fieldSkills')}
          value={profile.skills}
          onChange={(skills) => set({ skills })}
        />
        <SimpleGrid cols={{ base: 1, xs: 2 }}>
          <NumberInput
            min={0}
            // Otherwise "2,5" would become 25.
            allowedDecimalSeparators={['.', ',']}
            label={t('jobs.fieldYears')}
            value={profile.years_experience ?? ''}
            onChange={(years) => set({ years_experience: years === '' ? null : Number(years) })}
            onBlur={() => typed.years_experience === null && set({ years_experience: 0 })}
          />
          <TextInput label={t('jobs.fieldLocation')} {...text('location')} />
        </SimpleGrid>
        <Textarea autosize minRows={2} label={t('jobs.fieldEducation')} {...text('education')} />
        <TextInput type="tel" label={t('jobs.fieldPhone')} {...text('phone')} />
        <Switch
          label={t('jobs.fieldOpenToWork')}
          checked={profile.open_to_work}
          onChange={(event) => set({ open_to_work: event.currentTarget.checked })}
        />
        {profile.nid_verified && <Badge color="green">{t('jobs.nidVerifiedBadge')}</Badge>}
        <div>
          <Title order={2} size="h5">
            {t('jobs.docShareTitle')}
          </Title>
          <Text size="sm" c="dimmed">
            {t('jobs.docShareHint')}
          </Text>
        </div>
        {SHARING_OPTIONS.map(([name, label]) => (
          <Switch
            key={name}
            label={t(label)}
            checked={profile[name]}
            onChange={(event) => set({ [name]: event.currentTarget.checked })}
          />
        ))}
        <FailureAlert error={failure} />
        <Group justify="flex-end">
          {isSaved && (
            <Text c="green" role="status">
              {t('jobs.saved')}
            </Text>
          )}
          <Button type="submit" variant="filled" loading={busy !== null}>
            {t('jobs.saveProfile')}
          </Button>
        </Group>
      </Stack>
    </Card>
  );
}
