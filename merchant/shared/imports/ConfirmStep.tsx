import { Alert, Button, Card, Group, SimpleGrid, TextInput } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { type PressableChange, useChange } from '../../../common/office/calls/useChange';
import { importChanges, isImportFinished, type SmartImportJob } from '../../api/sales/smartImport';
import { ImportTile } from './ImportTile';
import { countOf, profileMappings } from './importRules';
import { missingFields, readyRows } from './ReviewStep';
import { WizardFooter } from './WizardFooter';

interface ConfirmStepProps {
  job: SmartImportJob;
  cancel: PressableChange<{ id: number }>;
  onImport: (scope: 'valid' | 'all') => void;
  /** The error of the last import attempt. */
  error: unknown;
  onStartOver: () => void;
}

export function ConfirmStep({ job, cancel, onImport, error, onStartOver }: ConfirmStepProps) {
  const { t } = useTranslation();
  const count = (key: string) => countOf(job.counts, key);
  const ready = readyRows(job);
  const isMissing = missingFields(job).length > 0;
  return (
    <>
      <Alert title={t('smartImport.confirmTitle')}>
        {t('smartImport.confirmBodyShort', {
          ready,
          existing: count('existing_customers'),
          neu: count('new_customers'),
          duplicates: count('duplicate'),
          matchedProducts: count('matched_products'),
          unmatchedProducts: count('unmatched_products'),
        })}
      </Alert>
      <SimpleGrid cols={{ base: 2, sm: 3 }} spacing="xs">
        <ImportTile label={t('smartImport.readyToImport')} value={ready} color="teal" />
        <ImportTile label={t('smartImport.existingCustomers')} value={count('existing_customers')} />
        <ImportTile label={t('smartImport.newCustomers')} value={count('new_customers')} />
        <ImportTile label={t('smartImport.productsMatched')} value={count('matched_products')} color="teal" />
        <ImportTile
          label={t('smartImport.productsMissing')}
          value={count('unmatched_products')}
          color="orange"
        />
        <ImportTile label={t('smartImport.newProducts')} value={count('new_products')} />
        <ImportTile label={t('smartImport.duplicates')} value={count('duplicate')} color="orange" />
        <ImportTile label={t('smartImport.errors')} value={count('error')} color="red" />
        <ImportTile label={t('smartImport.warnings')} value={count('warning')} color="yellow" />
      </SimpleGrid>
      <SaveProfile job={job} />
      {isImportFinished(job.status) ? (
        <WizardFooter>
          <Button variant="filled" onClick={onStartOver}>
            {t('smartImport.startOver')}
          </Button>
        </WizardFooter>
      ) : (
        <WizardFooter error={error ?? cancel.error}>
          <Button loading={cancel.isPending} onClick={() => cancel.press({ id: job.id })}>
            {t('smartImport.cancel')}
          </Button>
          <Button disabled={isMissing || cancel.isPending} onClick={() => onImport('all')}>
            {t('smartImport.importAllEligible')}
          </Button>
          <Button
            variant="filled"
            color="teal"
            disabled={isMissing || ready === 0 || cancel.isPending}
            onClick={() => onImport('valid')}
          >
            {t('smartImport.importNow')}
          </Button>
        </WizardFooter>
      )}
    </>
  );
}

/** Saves the mapping as a profile for similar files. */
function SaveProfile({ job }: { job: SmartImportJob }) {
  const { t } = useTranslation();
  const [name, setName] = useState('');
  const save = useChange(importChanges.saveProfile, {
    isForm: true,
    onDone: (_, profile) =>
      notifications.show({ color: 'teal', title: t('smartImport.profileSaved'), message: profile.name }),
  });
  return (
    <Card padding="md">
      <Group
        component="form"
        align="flex-end"
        onSubmit={(event) => {
          event.preventDefault();
          if (name.trim()) save.press({ name: name.trim(), mappings: profileMappings(job.mapping) });
        }}
      >
        <TextInput
          flex="1 1 220px"
          label={t('smartImport.saveProfile')}
          placeholder={t('smartImport.profileNamePlaceholder')}
          value={name}
          onChange={(event) => setName(event.currentTarget.value)}
        />
        <Button type="submit" disabled={!name.trim()} loading={save.isPending}>
          {t('smartImport.saveMappingAsProfile')}
        </Button>
      </Group>
      <FailureAlert error={save.error} />
    </Card>
  );
}
