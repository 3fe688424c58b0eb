import { Button, Group, Table, Text, TextInput } from '@mantine/core';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import {
  type ImportPreviewRow,
  importQueries,
  type PreviewFilter,
  type SmartImportJob,
} from '../../api/sales/smartImport';
import { CodeBadge } from './CodeBadge';
import { IMPORT_PREVIEW_FIELDS, importRowStatusColor, importRowStatusLabelKey } from './importDisplay';
import { originalValue } from './importRules';
import classes from './imports.module.css';
import { WizardFooter } from './WizardFooter';

interface PreviewStepProps {
  job: SmartImportJob;
  filter: PreviewFilter;
  onBack: () => void;
  onNext?: () => void;
}

/** The first rows, with their values in the file and the values that will be imported. */
export function PreviewStep({ job, filter, onBack, onNext }: PreviewStepProps) {
  const { t } = useTranslation();
  const [search, setSearch] = useState('');
  const text = search.trim().toLowerCase();
  const hasText = ({ normalized_data, raw_data }: ImportPreviewRow) =>
    (JSON.stringify(normalized_data) + JSON.stringify(raw_data)).toLowerCase().includes(text);
  return (
    <>
      <Loaded query={useQuery(importQueries.rows(job.id, filter))}>
        {({ rows, total }) => {
          const shown = rows.filter(hasText);
          return (
            <>
              <Group justify="space-between" mb="sm">
                <TextInput
                  type="search"
                  w={{ base: '100%', sm: 280 }}
                  leftSection={<IconSearch size={16} stroke={1.6} />}
                  placeholder={t('smartImport.searchRows')}
                  aria-label={t('smartImport.searchRows')}
                  value={search}
                  onChange={(event) => setSearch(event.currentTarget.value)}
                />
                <Text size="sm" c="dimmed">
                  {t('smartImport.previewCount', { shown: shown.length, total })}
                </Text>
              </Group>
              <div className={classes.rows}>
                {shown.length > 0 ? (
                  <PreviewTable rows={shown} job={job} />
                ) : (
                  <Text p="md" c="dimmed">
                    {t('smartImport.previewEmpty')}
                  </Text>
                )}
              </div>
            </>
          );
        }}
      </Loaded>
      <WizardFooter onBack={onBack}>
        {onNext && (
          <Button variant="filled" onClick={onNext}>
            {t('smartImport.continueDuplicates')}
          </Button>
        )}
      </WizardFooter>
    </>
  );
}

function PreviewTable({ rows, job }: { rows: readonly ImportPreviewRow[]; job: SmartImportJob }) {
  const { t } = useTranslation();
  return (
    <Table fz="sm" verticalSpacing="xs" layout="fixed">
      <Table.Thead>
        <Table.Tr c="dimmed">
          <Table.Th w={56}>#</Table.Th>
          <Table.Th w={110}>{t('smartImport.mappingStatus')}</Table.Th>
          <Table.Th>{t('smartImport.original')}</Table.Th>
          <Table.Th>{t('smartImport.normalized')}</Table.Th>
          <Table.Th w="20%">{t('smartImport.problems')}</Table.Th>
        </Table.Tr>
      </Table.Thead>
      <Table.Tbody>
        {rows.map((row) => (
          <PreviewRow key={row.row_number} row={row} job={job} />
        ))}
      </Table.Tbody>
    </Table>
  );
}

function PreviewRow({ row, job }: { row: ImportPreviewRow; job: SmartImportJob }) {
  const problems = row.problems.map(({ problem }) => problem).join('; ');
  const values = IMPORT_PREVIEW_FIELDS.map(({ key, labelKey }) => ({
    key,
    labelKey,
    original: originalValue(row, job.mapping, key),
    normalized: String(row.normalized_data[key] ?? ''),
  }));
  return (
    <Table.Tr style={{ verticalAlign: 'top' }}>
      <Table.Td>{row.row_number}</Table.Td>
      <Table.Td>
        <CodeBadge labelKey={importRowStatusLabelKey(row.status)} color={importRowStatusColor(row.status)} />
      </Table.Td>
      <Table.Td>
        <div className={classes.values}>
          {values.map(({ key, labelKey, original, normalized }) => (
            <Value key={key} labelKey={labelKey} isShown={Boolean(original || normalized)}>
              <Text span inherit c="dimmed" td={original ? 'line-through' : undefined}>
                <bdi>{original || '—'}</bdi>
              </Text>
            </Value>
          ))}
        </div>
      </Table.Td>
      <Table.Td>
        <div className={classes.values}>
          {values.map(({ key, labelKey, normalized }) => (
            <Value key={key} labelKey={labelKey} isShown={normalized !== ''}>
              <Text span inherit fw={600}>
                <bdi>{normalized}</bdi>
              </Text>
            </Value>
          ))}
        </div>
      </Table.Td>
      <Table.Td c={problems ? 'orange' : 'dimmed'} data-none={!problems || undefined}>
        {problems || '—'}
      </Table.Td>
    </Table.Tr>
  );
}

interface ValueProps {
  labelKey: (typeof IMPORT_PREVIEW_FIELDS)[number]['labelKey'];
  /** If false, the space stays empty. */
  isShown: boolean;
  children: React.ReactNode;
}

function Value({ labelKey, isShown, children }: ValueProps) {
  const { t } = useTranslation();
  return (
    <div>
      {isShown && (
        <>
          <Text span inherit c="dimmed">
            {t(labelKey)}:
          </Text>{' '}
          {children}
        </>
      )}
    </div>
  );
}
