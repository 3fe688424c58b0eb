import { Button, Card, Group, Text, TextInput, Title } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import {
  activateJobCategory,
  createJobCategory,
  deleteJobCategory,
  listStaffJobCategories,
} from '../../../api/jobModeration';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';

export function JobCategories() {
  const t = useTexts();
  const categories = useLoaded(listStaffJobCategories);
  const [name, setName] = useState('');
  const { busy, failure, run } = useActions({ reload: categories.reload });
  function add(event: FormEvent) {
    event.preventDefault();
    // Emptied at once, because the next name may be typed during the request.
    setName('');
    // The name is part of the action's, so that the next one doesn't count as a correction after a lost response.
    void run(`add ${name}`, (once) => once(createJobCategory, name.trim())).then(
      (isAdded) => isAdded || setName((next) => next || name),
    );
  }
  return (
    <Card withBorder>
      <Title order={2} size="h4" mb="xs">
        {t('jobs.modCategories')}
      </Title>
      <Group component="form" gap="xs" mb="sm" onSubmit={add}>
        <TextInput
          flex={1}
          miw={200}
          aria-label={t('jobs.modNewCatPh')}
          placeholder={t('jobs.modNewCatPh')}
          value={name}
          onChange={(event) => setName(event.currentTarget.value)}
        />
        <Button type="submit" disabled={!name.trim()} loading={busy?.startsWith('add')}>
          {t('jobs.modAddCat')}
        </Button>
      </Group>
      <FailureAlert error={failure} />
      <LoadState of={categories} />
      {categories.data?.map(({ id, name: title, slug, is_active }) => (
        <Group key={id} justify="space-between" mih={36}>
          <span>
            {title}{' '}
            <Text span c="dimmed">
              ({slug})
            </Text>
          </span>
          <Button
            size="compact-sm"
            variant="light"
            color={is_active ? 'red' : 'green'}
            disabled={busy !== null}
            loading={busy === String(id)}
            onClick={() =>
              run(String(id), () => (is_active ? deleteJobCategory(id) : activateJobCategory(id)))
            }
          >
            {t(is_active ? 'jobs.modDeactivate' : 'jobs.modActivate')}
          </Button>
        </Group>
      ))}
    </Card>
  );
}
