import { Button, Card, FileButton, SegmentedControl, SimpleGrid, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import { saveBlob } from '../../../common/office/saveBlob';
import type { ImportMode } from '../../api/sales/smartImport';
import { formatFileSize } from './importDisplay';
import { MAX_FILE_MB } from './importRules';
import classes from './imports.module.css';
import { WizardFooter } from './WizardFooter';

export interface Bucket {
  value: string;
  label: string;
}

interface UploadStepProps {
  buckets: readonly Bucket[];
  bucket: string;
  onBucket: (bucket: string) => void;
  mode: ImportMode;
  onMode: (mode: ImportMode) => void;
  file: File | null;
  onFile: (file: File) => void;
  onUpload: () => void;
  error: unknown;
}

export function UploadStep(props: UploadStepProps) {
  const { buckets, bucket, onBucket, mode, onMode, file, onFile, onUpload, error } = props;
  const { t } = useTranslation();
  const isTooLarge = file !== null && file.size > MAX_FILE_MB * 1024 ** 2;
  return (
    <form
      className={classes.body}
      onSubmit={(event) => {
        event.preventDefault();
        onUpload();
      }}
    >
      <SearchSelect
        label={t('upsellStatus.targetBucket')}
        required
        data={buckets}
        value={bucket || null}
        onChange={(value) => value && onBucket(value)}
      />
      <div>
        <Text size="sm" fw={500} mb={4} id="import-mode">
          {t('smartImport.mode')}
        </Text>
        <SegmentedControl
          fullWidth
          aria-labelledby="import-mode"
          value={mode}
          onChange={(value) => onMode(value as ImportMode)}
          data={[
            { value: 'smart', label: t('smartImport.modeSmartShort') },
            { value: 'strict', label: t('smartImport.modeStrictShort') },
          ]}
        />
      </div>
      <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="md">
        <Card padding="md">
          <Stack gap="xs">
            <Text fw={600}>{t('smartImport.uploadExcelCsv')}</Text>
            <Text size="sm" c="dimmed">
              {t('smartImport.supportedFormats')}
            </Text>
            <FileDrop file={file} onFile={onFile} />
            <Text size="xs" c="dimmed">
              {t('smartImport.uploadLimitsHint')}
            </Text>
          </Stack>
        </Card>
        <Card padding="md">
          <Stack gap="xs" align="flex-start">
            <Text fw={600}>{t('smartImport.recommendedTemplate')}</Text>
            <Text size="sm" c="dimmed">
              {t('smartImport.ownFormatHint')}
            </Text>
            <Button onClick={saveTemplate}>{t('smartImport.downloadRecommendedTemplate')}</Button>
          </Stack>
        </Card>
      </SimpleGrid>
      <WizardFooter error={isTooLarge ? t('smartImport.fileTooLargeClient', { maxMb: MAX_FILE_MB }) : error}>
        <Button type="submit" variant="filled" disabled={!file || isTooLarge || !bucket}>
          {t('smartImport.continueAnalyze')}
        </Button>
      </WizardFooter>
    </form>
  );
}

/** The sample file of the import. */
const TEMPLATE = `phone,full_name,address,district,area,customer_type,tags,order_ref,placed_at,product_sku,qty,unit_price,total_price
01711223344,নাসরিন আক্তার,বাসা ৭ রোড ৩,ঢাকা,ধানমন্ডি,regular,vip|repeat,INV-1001,2025-01-05,PRD-001,2,450,900
01811223344,ইমরান হোসেন,স্টেশন রোড,সিলেট,,regular,,INV-1002,2025-01-06,PRD-002,1,1200,1200
01911223344,শারমিন সুলতানা,কলেজ মোড়,,,,,INV-1003,2025-01-06,PRD-001,3,450,1350
`;

const saveTemplate = () =>
  saveBlob(new Blob([TEMPLATE], { type: 'text/csv;charset=utf-8' }), 'brimvale-recommended-order-import.csv');

function FileDrop({ file, onFile }: Pick<UploadStepProps, 'file' | 'onFile'>) {
  const { t } = useTranslation();
  const [isDraggedOver, setIsDraggedOver] = useState(false);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: dropping is a shortcut; the button inside does the same
    <div
      className={classes.drop}
      data-over={isDraggedOver || undefined}
      onDragOver={(event) => {
        event.preventDefault();
        setIsDraggedOver(true);
      }}
      onDragLeave={() => setIsDraggedOver(false)}
      onDrop={(event) => {
        event.preventDefault();
        setIsDraggedOver(false);
        const dropped = event.dataTransfer.files[0];
        if (dropped) onFile(dropped);
      }}
    >
      <Text size="sm" c="dimmed">
        {t('smartImport.dropHint')}
      </Text>
      <FileButton accept=".csv,.xlsx,.xls" onChange={(chosen) => chosen && onFile(chosen)}>
        {(button) => (
          <Button {...button} maw="100%">
            {file?.name ?? t('smartImport.pickFile')}
          </Button>
        )}
      </FileButton>
      {file && (
        <Text size="xs" c="dimmed" dir="ltr" className={classes.typed}>
          {formatFileSize(file.size)} · {file.type || t('smartImport.unknownType')}
        </Text>
      )}
    </div>
  );
}
