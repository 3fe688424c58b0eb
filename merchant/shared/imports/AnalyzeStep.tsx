import { Button, Card, Group, Select, SimpleGrid, Text } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../common/office/calls/useChange';
import { NumberField } from '../../../common/office/NumberField';
import { readNumber } from '../../../common/values/readNumber';
import { importChanges, isImportFinished, type SmartImportJob } from '../../api/sales/smartImport';
import { ImportTile } from './ImportTile';
import { countOf } from './importRules';
import { WizardFooter } from './WizardFooter';

/** The position of the table in the file, to correct it if it was detected wrongly. */
export function AnalyzeStep({ job, onNext }: { job: SmartImportJob; onNext: () => void }) {
  const { t } = useTranslation();
  const choose = useChange(importChanges.chooseTable);
  const isFinished = isImportFinished(job.status);
  return (
    <>
      <Text c="dimmed">{t('smartImport.analyzeReady')}</Text>
      <SimpleGrid cols={{ base: 2, sm: 3 }} spacing="xs">
        <ImportTile label={t('smartImport.infoFile')} value={job.file_name} />
        <ImportTile label={t('smartImport.infoSheet')} value={job.selected_sheet ?? '—'} />
        <ImportTile label={t('smartImport.infoRows')} value={countOf(job.counts, 'detected_rows')} />
        <ImportTile label={t('smartImport.infoColumns')} value={job.detected_columns.length} />
        <ImportTile label={t('smartImport.infoHeaderRow')} value={job.header_row_index} />
        <ImportTile label={t('smartImport.infoType')} value={job.file_type} />
      </SimpleGrid>
      <Card padding="md">
        <Group align="flex-end">
          {job.sheet_names.length > 1 && (
            <Select
              label={t('smartImport.selectedSheet')}
              allowDeselect={false}
              data={job.sheet_names}
              value={job.selected_sheet}
              disabled={choose.isPending || isFinished}
              onChange={(sheet) => sheet && choose.press({ id: job.id, selected_sheet: sheet })}
            />
          )}
          <HeaderRow
            key={job.header_row_index}
            row={job.header_row_index}
            disabled={choose.isPending || isFinished}
            onChange={(row) => choose.press({ id: job.id, header_row_index: row })}
          />
        </Group>
      </Card>
      <WizardFooter error={choose.error}>
        <Button variant="filled" loading={choose.isPending} onClick={onNext}>
          {t('smartImport.continueMapping')}
        </Button>
      </WizardFooter>
    </>
  );
}

const FROM_ONE = { min: 1, decimals: 0 };

interface HeaderRowProps {
  row: number;
  disabled: boolean;
  onChange: (row: number) => void;
}

/** The file is only analysed again when the number is complete, not after every digit. */
function HeaderRow({ row, disabled, onChange }: HeaderRowProps) {
  const { t } = useTranslation();
  const [typed, setTyped] = useState(String(row));
  const tell = () => {
    const { digits } = readNumber(typed, FROM_ONE);
    if (digits && Number(digits) !== row) onChange(Number(digits));
  };
  return (
    <NumberField
      label={t('smartImport.headerRowNumber')}
      {...FROM_ONE}
      value={typed}
      onChange={setTyped}
      onBlur={tell}
      onKeyDown={(event) => event.key === 'Enter' && tell()}
      disabled={disabled}
    />
  );
}
