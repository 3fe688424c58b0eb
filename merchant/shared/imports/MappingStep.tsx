import { Alert, Button, Card, Group, Stack, Text, TextInput } from '@mantine/core';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useQuery } from '@tanstack/react-query';
import { useId, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../common/office/calls/useChange';
import { FactLine } from '../../../common/office/FactLine';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import {
  type ColumnMapping,
  importChanges,
  importQueries,
  isImportFinished,
  type SmartImportJob,
} from '../../api/sales/smartImport';
import { ImportMappingCard } from './ImportMappingCard';
import { IGNORED_FIELD, mapColumn, mappingSummary, suggestProfile } from './importRules';
import classes from './imports.module.css';
import { WizardFooter } from './WizardFooter';

interface MappingStepProps {
  job: SmartImportJob;
  /** Whether a saved mapping may still be offered. */
  offersProfile: boolean;
  onProfileDecided: () => void;
  onBack: () => void;
  onNext: () => void;
}

export function MappingStep({ job, offersProfile, onProfileDecided, onBack, onNext }: MappingStepProps) {
  const { t, i18n } = useTranslation();
  const compact = useScreenUpTo('uprightTablet') ?? false;
  const formId = useId();
  const [search, setSearch] = useState('');
  const map = useChange(importChanges.map);
  const validate = useChange(importChanges.validate, { onDone: onNext });
  const isFinished = isImportFinished(job.status) || job.status === 'processing';
  // Shows the user's choice while it is being saved.
  const mapping = map.shown?.mapping ?? job.mapping;

  const fields = useMemo(
    () =>
      job.mappable_fields.map(({ key, label_bn, label_en }) => ({
        value: key,
        label: i18n.language.startsWith('bn') ? label_bn : label_en,
      })),
    [job.mappable_fields, i18n.language],
  );
  const fieldLabel = (key: string | null) =>
    key && key !== IGNORED_FIELD
      ? (fields.find(({ value }) => value === key)?.label ?? key)
      : t('smartImport.notMapped');

  return (
    <>
      {offersProfile && <ProfileOffer job={job} onDecided={onProfileDecided} />}
      <Group justify="space-between">
        <Text size="sm" c="dimmed" flex="1 1 300px">
          {t('smartImport.mappingHint')}
        </Text>
        <TextInput
          type="search"
          w={{ base: '100%', sm: 280 }}
          leftSection={<IconSearch size={16} stroke={1.6} />}
          placeholder={t('smartImport.searchMappings')}
          aria-label={t('smartImport.searchMappings')}
          value={search}
          onChange={(event) => setSearch(event.currentTarget.value)}
        />
      </Group>
      <form
        id={formId}
        className={classes.mappingAndSummary}
        onSubmit={(event) => {
          event.preventDefault();
          if (isFinished) onNext();
          else validate.press({ id: job.id });
        }}
      >
        <Stack component="ul" gap="xs" m={0} p={0} style={{ listStyle: 'none' }}>
          {mapping.filter(mentions(search)).map((column) => (
            <ImportMappingCard
              key={column.source_header}
              column={column}
              fields={fields}
              fieldLabel={fieldLabel}
              compact={compact}
              disabled={map.isPending || validate.isPending || isFinished}
              onChange={(header, field) =>
                // Delayed: all fields are disabled while saving, and Tab has to reach the next one before that.
                setTimeout(() => map.press({ id: job.id, mapping: mapColumn(mapping, header, field) }))
              }
            />
          ))}
        </Stack>
        <Summary mapping={mapping} />
      </form>
      <WizardFooter onBack={onBack} error={map.error ?? validate.error}>
        <Button
          type="submit"
          form={formId}
          variant="filled"
          loading={validate.isPending}
          disabled={map.isPending}
        >
          {t('smartImport.continueReview')}
        </Button>
      </WizardFooter>
    </>
  );
}

/** Whether a column's header, field or one of its sample values contains the text. */
function mentions(search: string) {
  const text = search.trim().toLowerCase();
  return ({ source_header, target_field, sample_values = [] }: ColumnMapping) =>
    [source_header, target_field ?? '', ...sample_values].some((one) => one.toLowerCase().includes(text));
}

function Summary({ mapping }: { mapping: readonly ColumnMapping[] }) {
  const { t } = useTranslation();
  const { total, auto, review, ignored, notMapped } = mappingSummary(mapping);
  return (
    <Card padding="md" className={classes.summary}>
      <Text fw={600}>{t('smartImport.properties')}</Text>
      <Text size="sm" c="dimmed" mb="xs">
        {t('smartImport.propertiesHint')}
      </Text>
      <FactLine label={t('smartImport.totalColumnsLabel')}>{total}</FactLine>
      <FactLine label={t('smartImport.autoMappedLabel')} color="teal">
        {auto}
      </FactLine>
      <FactLine label={t('smartImport.reviewCountLabel')} color={review > 0 ? 'orange' : undefined}>
        {review}
      </FactLine>
      <FactLine label={t('smartImport.ignoredCountLabel')}>{ignored}</FactLine>
      <FactLine label={t('smartImport.notMappedCountLabel')}>{notMapped}</FactLine>
    </Card>
  );
}

/** Offers a saved mapping that fits this file. */
function ProfileOffer({ job, onDecided }: { job: SmartImportJob; onDecided: () => void }) {
  const { t } = useTranslation();
  const { data: profiles } = useQuery(importQueries.profiles());
  const apply = useChange(importChanges.applyProfile, { onDone: onDecided });
  const profile = profiles && suggestProfile(profiles, job.detected_columns);
  if (!profile) return null;
  return (
    <Alert title={t('smartImport.profileMatchTitle')}>
      <Group justify="space-between">
        <Text size="sm">{t('smartImport.profileMatchBody', { name: profile.name })}</Text>
        <Group gap="xs">
          <Button onClick={onDecided} disabled={apply.isPending}>
            {t('smartImport.profileMatchNo')}
          </Button>
          <Button
            variant="light"
            loading={apply.isPending}
            onClick={() => apply.press({ id: job.id, profile_id: profile.id })}
          >
            {t('smartImport.profileMatchYes')}
          </Button>
        </Group>
      </Group>
      {apply.failure && (
        <Text size="sm" c="red" role="alert">
          {apply.failure}
        </Text>
      )}
    </Alert>
  );
}
