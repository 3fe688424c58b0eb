import { Button, SegmentedControl, Stack, Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { PageCard } from '../../../../common/office/PageCard';
import { useTranslation } from '../../../frame/useTranslation';
import { PartySelect } from '../../../shared/pickers/PartySelect';
import { ProjectSelect } from '../../../shared/pickers/ProjectSelect';
import classes from './EntryForm.module.css';
import { SplitCostDialog } from './SplitCostDialog';
import type { EntryFormState } from './useEntryForm';

/** Optional details: party, project, on whose behalf, and a note. */
export function DetailsCard({ form }: { form: EntryFormState }) {
  const { t } = useTranslation();
  const { values, set, entry } = form;
  const [isSplitting, setIsSplitting] = useState(false);
  return (
    <PageCard title={t('entries.create.additionalDetails')}>
      <Stack gap="md">
        <PartySelect
          label={t('entries.create.partyOptional')}
          placeholder={t('entries.create.partySearch')}
          data-field="party_id"
          value={values.party_id}
          onChange={(party_id) => set({ party_id })}
          error={form.errorOf('party_id')}
        />
        <ProjectSelect
          label={t('entries.create.projectOptional')}
          placeholder={t('entries.create.projectPlaceholder')}
          nothingFoundMessage={t('entries.create.nothingFoundProjects')}
          data-field="project_id"
          value={values.project_id}
          onChange={(project_id) => set({ project_id })}
          error={form.errorOf('project_id')}
        />
        {values.etype === 'expense' && <OnBehalf form={form} />}
        <TextInput
          label={t('common.field.description')}
          placeholder={t('entries.create.descriptionPlaceholder')}
          value={values.description}
          onChange={(event) => set({ description: event.currentTarget.value })}
        />
        {entry && (
          <TextInput
            label={t('entries.create.reasonLabel')}
            placeholder={t('entries.create.reasonPlaceholder')}
            value={values.reason}
            onChange={(event) => set({ reason: event.currentTarget.value })}
          />
        )}
        {entry?.etype === 'expense' && (
          <>
            <Button variant="outline" onClick={() => setIsSplitting(true)}>
              {t('entries.create.splitCostButton')}
            </Button>
            <SplitCostDialog entryId={entry.id} opened={isSplitting} onClose={() => setIsSplitting(false)} />
          </>
        )}
      </Stack>
    </PageCard>
  );
}

/** On whose behalf the expense was made. It can't be changed after posting. */
function OnBehalf({ form }: { form: EntryFormState }) {
  const { t } = useTranslation();
  const { values, set, entry } = form;
  const ofEntry =
    entry?.on_behalf_kind === 'party' ? entry.on_behalf_party_name : t('entries.create.onBehalfBusiness');
  return (
    <Stack gap="xs">
      <SegmentedControl
        fullWidth
        className={classes.choices}
        aria-label={t('common.field.onBehalfOf')}
        disabled={entry !== null}
        data={[
          { value: 'business', label: t('entries.create.onBehalfBusiness') },
          { value: 'party', label: t('entries.create.onBehalfParty') },
        ]}
        value={values.on_behalf_kind}
        onChange={(kind) => set({ on_behalf_kind: kind as 'business' | 'party' })}
      />
      <Text size="xs" c="dimmed">
        {entry
          ? [t('entries.create.onBehalfReadOnly'), ofEntry].filter(Boolean).join(' — ')
          : t('entries.create.onBehalfHint')}
      </Text>
      {values.on_behalf_kind === 'party' && (
        <PartySelect
          required
          disabled={entry !== null}
          label={t('common.field.onBehalfOfParty')}
          placeholder={t('entries.create.lenderPartyPlaceholder')}
          data-field="on_behalf_party_id"
          value={values.on_behalf_party_id}
          onChange={(on_behalf_party_id) => set({ on_behalf_party_id })}
          error={form.errorOf('on_behalf_party_id')}
        />
      )}
    </Stack>
  );
}
