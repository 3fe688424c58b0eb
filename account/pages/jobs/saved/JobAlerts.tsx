import { Button, Card, CloseButton, Group, Pill, Select, TextInput, Title } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { fingerprint } from '../../../../common/values/fingerprint';
import { createJobAlert, deleteJobAlert, listJobAlerts, listJobCategories } from '../../../api/jobs';
import { useTexts } from '../../../frame/i18n';
import { LoadState } from '../../../shared/LoadState';
import { useActions } from '../../../shared/useActions';
import { useLoaded } from '../../../shared/useLoaded';

/** Saved searches. */
export function JobAlerts() {
  const t = useTexts();
  const alerts = useLoaded(listJobAlerts);
  const categories = useLoaded(listJobCategories);
  const [keyword, setKeyword] = useState('');
  const [category, setCategory] = useState<string | null>(null);
  const { busy, failure, run } = useActions({ reload: alerts.reload });
  function add(event: FormEvent) {
    event.preventDefault();
    const alert = {
      ...(keyword.trim() && { keyword: keyword.trim() }),
      ...(category && { category: Number(category) }),
    };
    // Emptied at once, because the next keyword may be typed during the request.
    setKeyword('');
    // The alert is part of the name, so that the next one doesn't count as a correction after a lost response.
    void run(`add ${fingerprint(alert)}`, (once) => once(createJobAlert, alert)).then(
      (isAdded) => isAdded || setKeyword((next) => next || keyword),
    );
  }
  return (
    <Card withBorder>
      <Title order={2} size="h4" mb="sm">
        {t('jobs.alertsTitle')}
      </Title>
      <Group component="form" align="flex-end" onSubmit={add}>
        <TextInput
          flex={1}
          miw={200}
          label={t('jobs.alertKeywordPh')}
          value={keyword}
          onChange={(event) => setKeyword(event.currentTarget.value)}
        />
        <Select
          clearable
          label={t('jobs.allCategories')}
          placeholder={t('jobs.allCategories')}
          data={(categories.data ?? []).map(({ id, name }) => ({ value: String(id), label: name }))}
          value={category}
          onChange={setCategory}
        />
        <Button type="submit" disabled={!keyword.trim() && !category} loading={busy?.startsWith('add')}>
          {t('jobs.addAlert')}
        </Button>
      </Group>
      <FailureAlert error={failure} />
      <LoadState of={alerts} />
      <Group gap="xs" mt="sm">
        {alerts.data?.map((alert) => {
          const text = [alert.keyword, alert.category_name].filter(Boolean).join(' · ');
          return (
            <Pill key={alert.id} size="md">
              {text}
              <CloseButton
                size="xs"
                aria-label={`${t('jobs.unsave')}: ${text}`}
                onClick={() => run(`remove ${alert.id}`, () => deleteJobAlert(alert.id))}
              />
            </Pill>
          );
        })}
      </Group>
    </Card>
  );
}
